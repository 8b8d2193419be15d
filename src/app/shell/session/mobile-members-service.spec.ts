import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { Subject, firstValueFrom, of, throwError } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import type { CurrentUser } from '@core/store/current-user';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { MembersService } from './members-service';
import { MobileMembersService } from './mobile-members-service';

const LEA = { userId: '2', firstName: 'LÉA', lastName: 'MARTIN-DUBOIS' } as MemberData;
const ANNE = { userId: '1', firstName: 'Anne', lastName: 'Dupont', isTitular: true } as MemberData;

describe('MobileMembersService', () => {
  const retrieveAllMembers = vi.fn();
  let service: MobileMembersService;

  const signIn = (member: MemberData) =>
    TestBed.inject(CurrentUserService).setUser({ ...member, dependentMembers: [LEA] } as CurrentUser);
  const names = async () => (await firstValueFrom(service.initSelectedMembers())).map(({ value }) => value.firstName);

  beforeEach(() => {
    sessionStorage.clear();
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular(),
        provideTranslateService(),
        { provide: MembersService, useValue: { retrieveAllMembers } },
      ],
    });
    service = TestBed.inject(MobileMembersService);
  });

  it('offers the family to a titular alone', async () => {
    retrieveAllMembers.mockReturnValue(of([ANNE, LEA]));
    expect(await names()).toEqual([]);
    signIn({ ...ANNE, isTitular: false });
    expect(await names()).toEqual(['Anne']);
    expect(retrieveAllMembers).not.toHaveBeenCalled();
    signIn(ANNE);
    expect(await names()).toEqual(['Anne', 'LÉA']);
  });

  it('goes on after a failed request, and forgets the family at sign-off', async () => {
    const refreshed = vi.fn();
    service.getMembersAreRefreshedSubscription().subscribe(refreshed);
    signIn(ANNE);
    retrieveAllMembers.mockReturnValue(throwError(() => 'offline'));
    await expect(names()).rejects.toBe('offline');
    service.setSelectedMembers([{ value: LEA, isChecked: true }]);
    expect(refreshed).toHaveBeenCalledOnce();
    TestBed.inject(MemberState).clearAll();
    expect(service.getSelectedMembers()).toEqual([]);
  });

  it('drops a family that arrives after the sign-off', () => {
    const answer = new Subject<MemberData[]>();
    retrieveAllMembers.mockReturnValue(answer);
    signIn(ANNE);
    const list = vi.fn();
    service.initSelectedMembers().subscribe(list);
    TestBed.inject(MemberState).clearAll();
    answer.next([ANNE, LEA]);
    expect(list).not.toHaveBeenCalled();
  });

  it.each([
    ['1', undefined, 'shared.me'],
    ['2', 'Anne', 'Léa Martin-Dubois'],
    ['3', 'PAUL martin', 'Paul Martin'],
    ['3', undefined, ''],
    ['', 'ANNE dupont', 'Anne Dupont'],
    [null, null, ''],
  ])('calls the member with number %j and name %j "%s"', (niss, name, expected) => {
    signIn(ANNE);
    expect(service.getConcernedAffiliateName(niss, name)).toBe(expected);
  });
});
