import { TestBed } from '@angular/core/testing';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { type Observable, lastValueFrom } from 'rxjs';
import { FirebaseService } from '@core/database/firebase-service';
import { EFormSaveAction } from '@core/model/eforms/eform-save-action';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import { Channel } from '@core/model/sign-in/channel';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { TestGateway } from '@testing/test-gateway';
import { EFormsCoreService } from './e-forms-core-service';
import { getFirstSection } from './sections';

const { MOBILE, WEB } = Channel;
const MEMBER = '/gateway/v1/members/85031500293';

describe('EFormsCoreService', () => {
  let gateway: TestGateway;
  let service: EFormsCoreService;

  beforeAll(async () => (gateway = await TestGateway.start()));
  afterAll(() => gateway.close());

  beforeEach(async () => {
    await gateway.connect();
    service = TestBed.inject(EFormsCoreService);
    const user = { userId: '85031500293' } as CurrentUser;
    TestBed.inject(CurrentUserService).setUser(user);
    TestBed.inject(CurrentUserService).setSelectedMember(user);
  });

  it.each<[string, () => Observable<unknown>, unknown?]>([
    [`GET ${MEMBER}/eforms?menuType=keloThema&source=APPM`, () => service.getEForms(MOBILE)],
    [
      'GET /gateway-wal/v1/members/85031500293/eforms?menuType=keloThema&source=KLO2&them=CIT',
      () => service.getEForms(WEB, EFormsThematic.Certificate),
    ],
    [`GET ${MEMBER}/eforms/a%2Fb?source=APPM`, () => service.getPrefilledDocumentEForms(MOBILE, 'a/b')],
    [`GET ${MEMBER}/eforms/411?source=APPM&_drkey=a%26b`, () => service.getIncapacityPrefilledEForms(MOBILE, 'a&b')],
    [`GET ${MEMBER}/eformdocuments?action=x&source=APPM`, () => service.getDocumentsEFormsForUser(MOBILE, 'x')],
    [`GET ${MEMBER}/eformdocuments/d1?source=APPM`, () => service.getDocumentEForms(MOBILE, 'd1')],
    [`DELETE ${MEMBER}/eformdocuments/d1?source=APPM`, () => service.deleteDocumentEForms(MOBILE, 'd1')],
    [`PUT ${MEMBER}/eforms/7?source=APPM`, () => service.createDraftEForms(MOBILE, '7', { a: 1 }), { a: 1 }],
    [`PUT ${MEMBER}/eformdocuments/d1?source=APPM`, () => service.updateDocumentEForms(MOBILE, 'd1', [1]), [1]],
    [
      `POST ${MEMBER}/eformdocuments?source=APPM`,
      () => service.createDocumentEForms(MOBILE, '7', { a: 1 }, EFormSaveAction.Submit),
      { id: '7', form: { a: 1 }, status: 'submit' },
    ],
  ])('sends %s each time it is asked, and bears an answer of null', async (line, request, body = undefined) => {
    await gateway.answer({ match: 'eform', body: null });
    await lastValueFrom(request());
    await lastValueFrom(request());

    const seen = await gateway.requests();
    expect(seen.map(({ method, address }) => `${method} ${address}`)).toEqual([line, line]);
    expect(seen[0].body ?? undefined).toEqual(body);
  });

  it.each([
    [EFormsThematic.PreventionAndHealth, 319, ['eforms-not-refundable-benefits']],
    [EFormsThematic.PreventionAndHealth, 323, ['eforms-not-refundable-benefits-323']],
    [EFormsThematic.Certificate, 323, []],
  ])('reads the benefits of %s for federation %s from %j', (thematic, federation, collections) => {
    const read = vi.spyOn(TestBed.inject(FirebaseService), 'getCollectionOncePerRun');
    TestBed.inject(CurrentUserService).setUser({ federation } as CurrentUser);
    service.getNotRefoundableForms(thematic);
    expect(read.mock.calls.flat()).toEqual(collections);
  });

  it('keeps what was chosen out of the session storage, and forgets it at sign-off', () => {
    service.setCurrentForm('7', false, 'Ostéopathie', 'd1');
    service.setCurrentNotRefoundableForm({ id: 'b', label: 'Ostéopathie' });
    service.setCurrentSectionId('care');
    expect(JSON.stringify({ ...sessionStorage })).not.toContain('Ostéopathie');

    TestBed.inject(MemberState).clearAll();
    expect(service.getCurrentForm().idForm).toBeNull();
    expect(service.getCurrentNotRefoundableForm()).toBeNull();
    expect(service.getCurrentSectionId()).toBe('');
  });

  describe('sections', () => {
    const section = (id: string, rest: object = {}): FormlyFieldConfig => ({ props: { id }, ...rest });
    const separator = { wrappers: ['eFormsHorizontalSeparator'] };

    it('passes over hidden sections and decoration in both directions', () => {
      const container = {
        fieldGroup: [section('A', { hide: true }), section('B'), section('-', separator), section('C', { hide: 1 })],
      };
      service.setCurrentSectionId(getFirstSection(container.fieldGroup));
      expect([service.getCurrentSectionId(), service.hasPreviousSection(container)]).toEqual(['B', false]);

      service.showNextSection(container);
      expect([service.getCurrentSectionId(), service.isAtTheEnd(container)]).toEqual(['C', true]);
      service.showPreviousSection(container);
      expect(service.getCurrentSectionId()).toBe('B');
    });

    it('ends at a separator without an id, and has no neighbours past the end', () => {
      const container = { fieldGroup: [section('A'), separator, section('B')] };
      service.setCurrentSectionId('A');
      expect(service.isAtTheEnd(container)).toBe(true);

      service.showNextSection(container);
      expect([service.hasNextSection(container), service.hasPreviousSection(container)]).toEqual([false, false]);
    });
  });
});
