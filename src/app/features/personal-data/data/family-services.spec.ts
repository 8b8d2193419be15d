/*
 * Tests the services behind a family's personal data against a test gateway and a cloud database
 * filled by each test. The tables cover the choice of complementary covers, the status of the last
 * medical file, warnings that are out of date and the route to changing a bank account. The last
 * group holds a request back at the gateway to check the order of changes to one communication
 * preference, and what happens to a waiting change when the session ends.
 */
import { TestBed } from '@angular/core/testing';
import { addDays, subYears } from 'date-fns';
import { firstValueFrom } from 'rxjs';
import { ANNE, HUGO, LEA } from '@local/national-numbers';
import { useCloudDatabase } from '@testing/test-gateway';
import { useSignedInApp } from '@testing/test-session';
import { CommunicationCategory } from '@core/model/member/communication-category';
import { CommunicationChannel } from '@core/model/member/communication-channel';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberData } from '@core/model/member/member-data';
import { belgianNow } from '@core/rules/belgian-time';
import { DateUtils } from '@core/rules/date-utils';
import { MemberState } from '@core/store/member-state';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { NoticeAlert } from '@ui/components/notice-alert';
import { DmgService } from './dmg-service';
import { ListRegularService } from './list-regular-service';
import { MobileBankAccountService } from './mobile-bank-account-service';
import { MobileCommunicationPreferencesService } from './mobile-communication-preferences-service';

describe("The services of a family's personal data", () => {
  const gateway = useSignedInApp();
  useCloudDatabase(gateway);
  // A function, so that the service is taken from the `TestBed` inside the running test and not
  // while the tests are being declared.
  const dmgService = () => TestBed.inject(DmgService);

  it('offer no tap on the ISI+ card of somebody outside the account', async () => {
    // One card belongs to a family member and one to a number that is not in the account. The
    // second must still be listed, but without a row id and pictogram.
    await gateway.answer({ match: 'isipluscards', body: { cardsList: [{ niss: LEA }, { niss: '00000000097' }] } });
    const [{ rowsRegularData }] = await TestBed.inject(ListRegularService).getListRegularGroupItemOfIsiFamilyMembers();
    expect(rowsRegularData?.map(row => [row.rowId, !!row.rightPictogram])).toEqual([
      [LEA, true],
      [undefined, false],
    ]);
  });

  // An unknown age counts as 0, so 'from 3' is left out. A minimum includes its own age and a
  // limit does not: 3 passes 'from 3', while 18 fails 'under 18'. At 17 a titular misses the cover
  // for dependants despite being young enough.
  it.each([
    [{ age: null, isTitular: false }, ['all', 'under 18', 'dependant']],
    [{ age: 3, isTitular: false }, ['all', 'under 18', 'from 3', 'dependant']],
    [{ age: 17, isTitular: true }, ['all', 'under 18', 'from 3', 'titular']],
    [{ age: 18, isTitular: false }, ['all', 'from 3']],
    [{ age: 18, isTitular: false, federation: 323 }, ['323']],
  ])('keep the covers that apply to %o', async (member, expected) => {
    // Both collections are filled in each case, so the row with federation 323 proves that the
    // right one is read and not merely that the other is empty.
    await gateway.putCollection('DMG323', [{ title: '323' }]);
    await gateway.putCollection('DMG', [
      { title: 'all', ageLimit: 0, ageMin: 0, ageLimitPACH: 0 },
      { title: 'under 18', ageLimit: 18 },
      { title: 'from 3', ageMin: 3 },
      { title: 'dependant', ageLimitPACH: 18 },
      { title: 'titular', isForTitular: true },
    ]);
    const advantages = await firstValueFrom(dmgService().getSortedBasicCoveragesAdvantages(member as MemberData));
    expect(advantages.map(({ title }) => title)).toEqual(expected);
  });

  // Of two files with the same end the first is kept, hence position 1. A file without an end that
  // comes first is not replaced, and one that ends today is still in order. A child of 2 with an
  // expired file is `expired`, because the exception for small children applies only when there is
  // no file at all; at 3 it no longer applies.
  it.each([
    [['2020-01-01', '2999-01-01', '2999-01-01', ''], 40, '1', DmgStatus.inOrder],
    [['', '2020-01-01'], 40, '0', DmgStatus.inOrder],
    [[DateUtils.changeDateForISO8601DatetimeFormat(belgianNow())], 40, '0', DmgStatus.inOrder],
    [['2020-01-01'], 2, '0', DmgStatus.expired],
    [[], 2, undefined, DmgStatus.under3Years],
    [[], 3, undefined, DmgStatus.expired],
  ])('judge the files that end %o at the age of %s', async (ends, age, position, status) => {
    // The provider's name holds the position in the list, which shows afterwards which file was
    // picked.
    const globalMedicalFile = ends.map((endDate, index) => ({ endDate, providerName: String(index) }));
    await gateway.answer({ match: 'globalmedicalfiles', body: { globalMedicalFiles: { globalMedicalFile } } });
    const file = await firstValueFrom(dmgService().getLastValidDmg(HUGO));
    const member = { userId: HUGO, age } as MemberData;
    expect([file?.providerName, dmgService().statusOfLastDmg(file, member)]).toEqual([position, status]);
  });

  // A file that has already ended cannot end soon, so the warning is dropped. At 90 days it is
  // believed, and at 365 the file is past the 180 days within which a warning makes sense.
  it.each([
    [-1, undefined],
    [90, DmgStatus.soonExpired],
    [365, undefined],
  ])('believe the warning of a card while the last file ends in %i days: %s', (days, status) => {
    // The member's own file has no end date and counts as 0 days, so the outcome rests on the date
    // that is passed in.
    const member = { dmg: [{}] } as MemberData;
    expect(dmgService().unlessProlonged(DmgStatus.soonExpired, member, addDays(new Date(), days))).toBe(status);
  });

  // The last column is the header of the expected alert; undefined means that the contact page
  // must open instead.
  it.each([
    ['opens tomorrow', true, { openDate: addDays(new Date(), 1) }, 'PERSONAL-DATA.BANK-ACCOUNT-WAS-ADDED'],
    ['closes today', true, { closeDate: new Date() }, 'PERSONAL-DATA.MODIFY-BANK-ACCOUNT'],
    ["is a dependant's", false, { closeDate: new Date() }, undefined],
    ["is somebody else's", true, { otherOwner: true }, undefined],
  ])('give an alert or the contact page for an account that %s', async (_, isTitular, changes, alert) => {
    // Both ways out are replaced by stubs that resolve at once, so nothing opens and the calls can
    // be counted.
    const open = vi.spyOn(TestBed.inject(NoticeAlert), 'open').mockResolvedValue();
    const contact = vi.spyOn(TestBed.inject(BaseContactPageService), 'openContact').mockResolvedValue();
    // An editable account that has been open for a year. The row's changes are spread last, so
    // that they win over these values.
    const bankAccounts = [{ type: '99-1', canEdit: true, openDate: subYears(new Date(), 1), ...changes }];
    const member = { isTitular, bankAccounts } as MemberData;
    expect(await TestBed.inject(MobileBankAccountService).goToModifyBankAccount(member)).toBe(false);
    // Checks both ways out together: an alert excludes the contact page, and without an alert the
    // contact page opens exactly once. When no alert was opened, `lastCall` is undefined and so is
    // the header.
    expect([open.mock.lastCall?.[0].header, contact.mock.calls.length]).toEqual([alert, alert ? 0 : 1]);
  });

  describe('changing a preference twice', () => {
    const legal = CommunicationCategory.OfficialWithAction;
    const service = () => TestBed.inject(MobileCommunicationPreferencesService);

    // Starts both changes without awaiting them, and returns once the first request has reached
    // the gateway and is held there. The second change is then made while the first is still under
    // way.
    async function changeTwice() {
      const held = await gateway.hold({ match: 'PATCH', times: 1 });
      const changes = [CommunicationChannel.PAPER, CommunicationChannel.DIGITAL].map(value =>
        service().change(ANNE, legal, value),
      );
      await held.arrived();
      return { held, changes };
    }

    it('leaves the last choice, and a read waits for it', async () => {
      const { held } = await changeTwice();
      // The read starts while the first change is held, and is awaited only after the release.
      // Awaiting it earlier would block the test, since the read waits for the changes.
      const read = firstValueFrom(service().read(ANNE, [legal]));
      await held.release();
      expect(await read).toEqual([CommunicationChannel.DIGITAL]);
    });

    it('sends no waiting change after the sign-off', async () => {
      const { held, changes } = await changeTwice();
      // The session must end before the release; otherwise the second change could be sent while
      // the member is still signed in.
      TestBed.inject(MemberState).endSession();
      await held.release();
      // Waits for both changes to finish in whatever way, since a change that is cut off by the
      // sign-off may reject. Only then is the count of requests final.
      await Promise.allSettled(changes);
      expect(await gateway.requests(/PATCH/)).toHaveLength(1);
    });
  });
});
