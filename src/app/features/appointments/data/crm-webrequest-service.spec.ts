/*
 * Checks the body that the service posts to the gateway and how it judges the answer. The `send`
 * helper fixes title, description and federation, so the cases vary just the complaint flag and
 * the tag. An explicit tag wins over the one derived from the flag.
 */
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { CrmRequestTag } from '@core/model/demand/crm-request-tag';
import { WebRequestOrigin } from '@core/model/demand/web-request-origin';
import { useSignedInApp } from '@testing/test-session';
import { CrmWebrequestService } from './crm-webrequest-service';

describe('CrmWebrequestService', () => {
  const gateway = useSignedInApp();
  afterEach(() => vi.useRealTimers());

  const send = (isComplaint: boolean, tag?: CrmRequestTag) =>
    lastValueFrom(
      TestBed.inject(CrmWebrequestService).sendICrmWebRequest(
        'Sujet',
        'a < b',
        319,
        isComplaint,
        WebRequestOrigin.APP_MOBILE,
        tag,
      ),
    );

  it.each([
    [false, undefined, 'kelo-quest'],
    [true, undefined, 'kelo-plmut'],
    [true, CrmRequestTag.KELO_DATES_SEJOUR, 'kelo-sejinc'],
  ])('files a request (complaint: %s, tag: %s) under %s', async (isComplaint, tag, stickerRequestTag) => {
    // Month 0 is January, so the clock stands at 00:30 on 5 January, local time. In a zone ahead
    // of UTC, a date taken in UTC would still be the 4th. Faking `Date` alone leaves the real
    // timers running.
    vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 0, 5, 0, 30) });
    expect(await send(isComplaint, tag)).toBe(true);
    const [{ body }] = await gateway.requests(/web-requests/);
    expect(body).toEqual({
      stickerRequestTag,
      webRequest: {
        closeDate: '',
        dateCreated: '05/01/2026',
        description: 'a < b',
        isComplaint,
        isMedical: false,
        origin: 'App mobile',
        replyMode: '',
        siNumber: 0,
        status: 'OPEN',
        title: 'Sujet',
      },
      oa: 319,
    });
  });

  it('does not take an empty answer for a confirmation', async () => {
    await gateway.answer({ match: 'web-requests', body: '' });
    await expect(send(false)).rejects.toBe('ERROR');
  });
});
