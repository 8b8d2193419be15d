/*
 * Checks how a list of files is marked current and what status is left on the signed-in member.
 * load() sets the gateway's answer, reads the list once and returns just the isCurrent flags, in
 * the gateway's order.
 */
import { TestBed } from '@angular/core/testing';
import { addDays } from 'date-fns';
import { lastValueFrom } from 'rxjs';
import { ANNE } from '@local/national-numbers';
import { CurrentUserService } from '@core/store/current-user-service';
import { useSignedInApp } from '@testing/test-session';
import { IndemnitiesService } from './indemnities-service';

/** A period from and to so many days from now. */
const period = (start?: number, end?: number) => {
  const [startDate, endDate] = [start, end].map(days => days && addDays(new Date(), days).toISOString());
  return { startDate, endDate };
};

describe('IndemnitiesService', () => {
  const gateway = useSignedInApp();

  async function load(answer: object): Promise<boolean[]> {
    await gateway.answer({ match: 'cifws', ...answer });
    const files = await lastValueFrom(TestBed.inject(IndemnitiesService).getIndemnities(ANNE));
    return files.map(({ isCurrent }) => isCurrent);
  }

  const status = () => TestBed.inject(CurrentUserService).getUser()?.indemnityStatus;

  it('tells which files are current, and notes why the member can not work', async () => {
    // In turn: over, not yet begun, without a start, an ended incapacity followed by an open
    // invalidity, and one going on now.
    const cifw = [
      { reason: '0', incapacity: period(-9, -1) },
      { reason: '0', incapacity: period(1, 9) },
      { reason: '0', incapacity: period(undefined, 9) },
      { reason: '1', incapacity: period(-9, -1), invalidity: period(-1) },
      { reason: '2', incapacity: period(-1, 1) },
    ];

    expect(await load({ body: { cifws: { cifw } } })).toEqual([false, false, false, true, true]);
    // Two files are current; the first of them, with reason 1, sets the status.
    expect(status()).toBe('invalidity');
  });

  it('notes that the member can work, but not when the request fails', async () => {
    await expect(load({ status: 503, code: 'BUSY', times: 1 })).rejects.toMatchObject({
      moreInformation: { httpCode: '503' },
    });
    // A failed read says nothing about the member, so no status is written.
    expect(status()).toBeUndefined();

    // An answer without files counts as an empty list, not as a failure.
    expect(await load({ body: {} })).toEqual([]);
    expect(status()).toBe('Pas En Incapacité');
  });
});
