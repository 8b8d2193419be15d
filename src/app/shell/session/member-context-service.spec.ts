import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { Logger } from '@core/logging/logger';
import type { MemberData } from '@core/model/member/member-data';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberContextService } from './member-context-service';

describe('MemberContextService', () => {
  const child = { userId: '2', firstName: 'LÉA' } as MemberData;
  const newborn = { userId: '3', firstName: '', lastName: 'DUPONT' } as MemberData;
  const user = { userId: '1', firstName: 'ANNE-SOPHIE', dependentMembers: [child, newborn] } as unknown as CurrentUser;

  function setUp(selected: MemberData | null) {
    const navigateRoot = vi.fn();
    sessionStorage.clear();
    TestBed.configureTestingModule({ providers: [{ provide: NavController, useValue: { navigateRoot } }] });
    TestBed.inject(CurrentUserService).setUser(user);
    TestBed.inject(CurrentUserService).setSelectedMember(selected);
    return { service: TestBed.inject(MemberContextService), navigateRoot };
  }

  afterEach(() => vi.restoreAllMocks());

  it.each([
    ['a dependant', child, { member: child, isSelf: false, firstName: 'Léa' }],
    ['a dependant without a first name', newborn, { member: newborn, isSelf: false, firstName: 'Dupont' }],
    ['the user', user, { member: user, isSelf: true, firstName: 'Anne-Sophie' }],
  ])('describes %s who is selected', (_, selected, expected) => {
    const { service, navigateRoot } = setUp(selected);
    expect(service.requireMember('Page - init()')).toEqual({ user, ...expected });
    expect(navigateRoot).not.toHaveBeenCalled();
  });

  it('falls back on the user without a selection, but sends a page that requires one to home', () => {
    const logError = vi.spyOn(Logger, 'error').mockImplementation(() => undefined);
    const { service, navigateRoot } = setUp(null);
    expect(service.memberContext()).toMatchObject({ member: user, isSelf: true });

    expect(service.requireMember('Page - init()')).toBeNull();
    expect(logError).toHaveBeenCalledWith('Page - init() - NO selectedMember');
    expect(navigateRoot).toHaveBeenCalledWith('/home');
  });
});
