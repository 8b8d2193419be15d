import { TestBed } from '@angular/core/testing';
import { MobileDataService } from '../device/mobile-data-service';
import type { NewCommunicationContent } from '../model/home-tile/communication';
import type { LifeEvent } from '../model/home-tile/life-event';
import type { MemberData } from '../model/member/member-data';
import type { CurrentUser } from './current-user';
import { CurrentUserService } from './current-user-service';

const LEA = { userId: '13050502169' } as MemberData;
const ANNE = {
  userId: '85031500293',
  dependentMembers: [LEA],
  accessToken: { data: 'access' },
  refreshToken: { data: 'refresh' },
  accessTokenDate: new Date('2026-03-05T10:15:00Z'),
} as CurrentUser;

/** Simulates a page load or a reload. */
function load(place: 'browser' | 'phone' = 'browser'): CurrentUserService {
  TestBed.resetTestingModule();
  vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(place === 'phone');
  return TestBed.inject(CurrentUserService);
}

describe('CurrentUserService', () => {
  beforeEach(() => sessionStorage.clear());

  describe('applyMemberInfo', () => {
    const OLD = { email: 'old@example.be', phone: '022345678' };
    const NEW = { email: 'new@example.be', phone: undefined };

    it('keeps the tokens of the user', () => {
      const service = load();
      service.setSelectedMember(ANNE);
      service.setUser({ ...ANNE, ...OLD, accessToken: { data: 'newer' } });
      service.applyMemberInfo(ANNE.userId, NEW);
      expect(service.getUser()).toEqual({ ...ANNE, ...NEW, accessToken: { data: 'newer' } });
      expect(service.getSelectedMember()).toMatchObject(NEW);
    });

    it.each([
      ['changes a selected dependant and not the user', LEA, LEA, LEA],
      ['does not select a dependant whose answer comes late', ANNE, LEA, ANNE],
      ['does not select the user when their answer comes late', LEA, ANNE, LEA],
      ['selects the member when nobody is selected', null, LEA, LEA],
    ])('%s', (_, selected, answered, expectedSelection) => {
      const service = load();
      service.setUser(ANNE);
      service.setSelectedMember(selected);
      service.applyMemberInfo(answered.userId, NEW);
      const changed = { ANNE: answered === ANNE ? NEW : {}, LEA: answered === LEA ? NEW : {} };
      expect(service.getUser()).toEqual({ ...ANNE, ...changed.ANNE, dependentMembers: [{ ...LEA, ...changed.LEA }] });
      expect(service.getSelectedMember()).toBe(service.getMemberByNiss(expectedSelection.userId));
    });

    it('stores nothing after the sign-off', () => {
      load().applyMemberInfo(ANNE.userId, ANNE);
      expect(sessionStorage).toHaveLength(0);
    });
  });

  it('finds the user again after a reload, on a phone without the tokens', () => {
    load('browser').setUser(ANNE);
    expect(load('browser').getUser()).toEqual(ANNE);
    const phone = load('phone');
    phone.setUser(ANNE);
    phone.setSelectedMember(ANNE);
    const reloaded = load('phone');
    for (const kept of [reloaded.getUser(), reloaded.getSelectedMember()]) {
      expect(kept).toEqual({ ...ANNE, accessToken: undefined, refreshToken: undefined });
    }
  });

  it('is emptied by `resetValues` alone, which keeps the new communication', () => {
    const service = load();
    const communication = { titlePage: 'Bienvenue' } as NewCommunicationContent;
    service.setUser(ANNE);
    service.setSelectedMember(LEA);
    service.setLifeEvents([{ eventId: 1 } as LifeEvent]);
    service.setLifeEvent({ eventId: 2 } as LifeEvent);
    expect(load().getLifeEvent()).toEqual({ eventId: 2 });
    service.setNewCommnunication(communication);
    service.setUser(null);
    service.setSelectedMember(null);
    expect([service.getUser(), service.getSelectedMember()]).toEqual([ANNE, LEA]);
    service.resetValues();
    for (const emptied of [service, load()]) {
      expect([emptied.getUser(), emptied.getSelectedMember(), emptied.getLifeEvents()]).toEqual([null, null, []]);
      expect(emptied.getLifeEvent()).toBeNull();
      expect(emptied.getNewCommnunication()).toEqual(communication);
    }
  });

  it.each([
    [undefined, false],
    ['0001-01-01', false],
    [new Date('0001-01-01T17:30:00Z'), false],
    ['0001-01-01T00:00:00', false],
    ['2024-03-05', true],
    [new Date('2024-01-01T00:00:00Z'), true],
  ])('takes terms of %s as accepted: %s', (date, isAccepted) => {
    expect(load().hasAcceptedCGU(date)).toBe(isAccepted);
  });

  it.each([
    ['429', '460', true, true],
    ['430', '460', false, true],
    ['410', '469', true, true],
    ['410', undefined, false, true],
    ['000', '460', false, true],
    ['000', '000', false, false],
    [undefined, undefined, false, false],
  ])('reads the insurance codes %s and %s', (ct1, ct2, isSelfEmployed, hasRights) => {
    const service = load();
    const user = { ...ANNE, ct1, ct2 };
    service.setUser(user);
    expect([service.currentUserIsSelfEmployed(), service.getAOStatusSelectedMember(user)]).toEqual([
      isSelfEmployed,
      hasRights,
    ]);
  });

  it('knows whether the screen shows the user or a dependant', () => {
    const service = load();
    expect(service.isAPachView()).toBe(false);
    service.setUser(ANNE);
    service.setSelectedMember(ANNE);
    expect(service.isAPachView()).toBe(false);
    service.setSelectedMember(LEA);
    expect(service.isAPachView()).toBe(true);
    expect([ANNE.userId, LEA.userId, '83110201794'].map(niss => service.getMemberByNiss(niss))).toEqual([
      ANNE,
      LEA,
      undefined,
    ]);
  });
});
