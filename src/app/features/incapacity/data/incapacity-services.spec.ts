/*
 * Drives the services behind the incapacity overview, its limits and the choice of a country
 * against a simulated gateway. Each group signs in through useSignedInApp, and a test replaces
 * only the answers it cares about; the other expected ids come from the gateway's standing data.
 * Navigation is spied on, so that a route can be checked without opening a page. Times are counted
 * from today, which keeps the results stable as the calendar moves on.
 */
import { TestBed } from '@angular/core/testing';
import { NavController } from '@ionic/angular/standalone';
import { TranslateService } from '@ngx-translate/core';
import { addDays, format } from 'date-fns';
import { lastValueFrom } from 'rxjs';
import french from '../../../../../public/assets/translation/fr.json' with { type: 'json' };
import { ANNE, ODETTE, SOPHIE } from '@local/national-numbers';
import { DocumentOrderType } from '@core/model/demand/document-order-type';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { DateUtils } from '@core/rules/date-utils';
import { CurrentUserService } from '@core/store/current-user-service';
import { DemandsService } from '@core/store/demands-service';
import { MemberState } from '@core/store/member-state';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { eventually } from '@testing/eventually';
import { useSignedInApp } from '@testing/test-session';
import { TextPipe } from '@ui/components/text-pipe';
import { CertificateFormsService } from './certificate-forms-service';
import { CountriesService } from './countries-service';
import { IndemnitiesService } from './indemnities-service';
import { MobileCountriesService } from './mobile-countries-service';
import { MobileIndemnityService } from './mobile-indemnity-service';
import { TakeOverService } from './take-over-service';

const idsOf = (files: IndemnityDetails[]) => files.map(({ certificateId }) => certificateId);

function watchNavigation() {
  const navController = TestBed.inject(NavController);
  return {
    forward: vi.spyOn(navController, 'navigateForward').mockResolvedValue(true),
    root: vi.spyOn(navController, 'navigateRoot').mockResolvedValue(true),
  };
}

describe('The files of the overview', () => {
  const gateway = useSignedInApp(SOPHIE);
  const getFiles = () => lastValueFrom(TestBed.inject(TakeOverService).getFiles(SOPHIE));
  // The last four characters of an address are the certificate id. Repeated requests stay in the
  // list, so a second read of one file shows up as a second entry. The ids all have four digits,
  // so the textual order of sort() is also the numeric one.
  const asked = async () =>
    (await gateway.requests(/cifws\/\d/)).map(({ address }) => Number(address.slice(-4))).sort();

  it('are read four at a time, without the refused ones, and keep their order', async () => {
    // Two separate holds let the first file stay pending while the later ones finish.
    const first = await gateway.hold({ match: 'cifws/5001' });
    const others = await gateway.hold({ match: 'cifws/500[2-9]' });
    const files = getFiles();
    // With every answer held back, 5005 must not be requested yet: four reads are open.
    await eventually(async () => expect(await asked()).toEqual([5001, 5002, 5003, 5004]));
    await others.release();
    // The reads go on while 5001 is still pending, so the limit is a moving window and not batches
    // that wait for their slowest file. 5006 is the refused one and is never asked for.
    await eventually(async () => expect(await asked()).toEqual([5001, 5002, 5003, 5004, 5005, 5007, 5008]));
    await first.release();

    const { current, former, isIncomplete } = await files;
    // 5001 was answered last and still comes first. Leaving out a refused file does not make the
    // result incomplete.
    expect([idsOf(current), idsOf(former), isIncomplete]).toEqual([
      [5001, 5002, 5003, 5004, 5005],
      [5007, 5008],
      false,
    ]);
  });

  it('lose only the file that fails, is unknown or turns out to be refused', async () => {
    // Three ways to lose a file: an error, an answer without a cifw, and details whose own status
    // is a refusal although the list let the file through. The remaining files must still arrive,
    // now with isIncomplete true.
    await gateway.answer({ match: 'cifws/5001', status: 404, code: 'NOT_FOUND' });
    await gateway.answer({ match: 'cifws/5002', body: {} });
    await gateway.answer({ match: 'cifws/5007', body: { cifw: { certificateId: 5007, certificateStatus: 7 } } });

    const { current, former, isIncomplete } = await getFiles();
    expect([idsOf(current), idsOf(former), isIncomplete]).toEqual([[5003, 5004, 5005], [5008], true]);
  });

  it('are former ones only once they have ended, and say until when, or since or from when they run', async () => {
    // The real French texts are loaded because the rows hold translation keys, and the sentences
    // are what is checked.
    TestBed.inject(TranslateService).setTranslation('fr', french);
    TestBed.inject(TranslateService).use('fr');
    const day = (days: number) => format(addDays(new Date(), days), 'yyyy-MM-dd');
    // Both ends count, so this is a period of 365 days; the invalidity below begins on the day
    // after it.
    const year = { startDate: day(-500), endDate: day(-136) };
    // These replace 5001 to 5005 in turn: ended yesterday, last day today, begins tomorrow,
    // invalidity without an end, invalidity that ended yesterday.
    const files = [
      { incapacity: { startDate: day(-9), endDate: day(-1) } },
      { incapacity: { startDate: day(-9), endDate: day(0) } },
      { incapacity: { startDate: day(1), endDate: day(9) } },
      { reason: 1, incapacity: year, invalidity: { startDate: day(-135) } },
      { reason: 1, incapacity: year, invalidity: { startDate: day(-135), endDate: day(-1) } },
    ];
    for (const [index, file] of files.entries()) {
      const cifw = { certificateId: 5001 + index, certificateStatus: 1, ...file };
      await gateway.answer({ match: `cifws/${cifw.certificateId}`, body: { cifw } });
    }
    const { current, former } = await getFiles();
    const rows = TestBed.inject(MobileIndemnityService).createIncapacityRows(current);
    const texts = rows.map(row => TestBed.inject(TextPipe).transform(row.description, row.descriptionTranslateParams));
    const long = (days: number) => DateUtils.toLongDate(addDays(new Date(), days));
    // The rows are 5002, 5003 and 5004. The last one counts from the start of the invalidity, 135
    // days ago, and not from the incapacity 500 days ago.
    expect(texts).toEqual([`Jusqu'au ${long(0)}`, `À partir du ${long(1)}`, `Depuis le ${long(-135)}`]);
    // 5003 has not begun and is therefore not former; 5007 and 5008 keep their standing answers.
    expect(idsOf(former)).toEqual([5001, 5005, 5007, 5008]);
  });

  it('are read from the gateway again once the certificate forms have been opened', async () => {
    const { forward } = watchNavigation();
    const currentUserService = TestBed.inject(CurrentUserService);
    const readRefused = () => lastValueFrom(TestBed.inject(IndemnitiesService).getIndemnityDetails(SOPHIE, 5006));
    // Selecting a dependant first gives the later check a meaning: opening the forms must put the
    // selection back on the signed-in member.
    currentUserService.setSelectedMember(currentUserService.getUser()!.dependentMembers![0]);
    await readRefused();
    await TestBed.inject(CertificateFormsService).openCertificateForms('/indemnity/details');
    // Same member and file as before the forms were opened. An answer from the cache would leave
    // one request instead of the two expected below.
    await readRefused();

    expect(await asked()).toEqual([5006, 5006]);
    expect(currentUserService.getSelectedMember()?.userId).toBe(SOPHIE);
    expect(forward).toHaveBeenCalledWith('/e-forms/forms-list');
  });

  it('are handed to the details page, until a link asks for another or the member signs off', async () => {
    const { forward } = watchNavigation();
    const service = TestBed.inject(MobileIndemnityService);
    // Reads the id and the details side by side, so that details left over from another file would
    // be noticed.
    const kept = () => [service.getCertificateId(), service.getIndemnityDetails()?.certificateId];
    const { current } = await getFiles();

    // An empty id must not navigate.
    await service.goToIndemnityDetails('', current);
    expect(forward).not.toHaveBeenCalled();
    await service.goToIndemnityDetails('5002', current);
    expect(kept()).toEqual([5002, 5002]);
    // Setting another id, as a link does, drops the details of 5002 instead of showing them under
    // 5007.
    service.setCertificateId(5007);
    expect(kept()).toEqual([5007, undefined]);

    // Fills the id, the details and the list again, so that the empty values after clearAll can
    // only come from the clearing.
    await service.goToIndemnityDetails('5002', current);
    service.setIndemnitiesDetails(current);
    TestBed.inject(MemberState).clearAll();
    expect([...kept(), service.getIndemnitiesDetails()]).toEqual([null, undefined, []]);
  });
});

describe('The limits of the overview', () => {
  const gateway = useSignedInApp(ODETTE);

  // In turn: both rows with a start date; a person without access, which leaves the BIM row alone
  // and without a date; and access that belongs to another member, which gives no row.
  it.each([
    [
      { persons: [{ niss: ODETTE, access: true }] },
      { hasBIM: true, periods: [{ beginDate: '2021-04-05T00:00:00' }] },
      ['MAF', 'BIM'],
      'Depuis le 05/04/2021',
    ],
    [{ persons: [{ niss: ODETTE, access: false }] }, { hasBIM: true }, ['BIM'], null],
    [{ persons: [{ niss: ANNE, access: true }] }, { hasBIM: false }, [], undefined],
  ])('for %j and %j are %j', async (maf, bim, rowIds, since) => {
    TestBed.inject(TranslateService).setTranslation('fr', french);
    TestBed.inject(TranslateService).use('fr');
    await gateway.answer({ match: '/maf', body: maf });
    await gateway.answer({ match: 'hasBim', body: bim });
    const rows = await lastValueFrom(TestBed.inject(TakeOverService).getLimitRows(ODETTE));
    expect(rows.map(({ rowId }) => rowId)).toEqual(rowIds);
    // Null means that the last row has no description, undefined that there is no row at all.
    expect(rows.at(-1)?.description).toBe(since);
  });
});

describe('The countries', () => {
  const gateway = useSignedInApp();

  it('are popular by rank, and in the order of the gateway within a rank', async () => {
    // The ids are the positions, so id 2 has rank 9 and ids 0 and 4 share rank 5. The higher rank
    // comes first, which gives 2, 0, 4; rank 0, no rank, and the added entry without a name are
    // left out.
    const country = [5, 0, 9, undefined, 5].map((isPopular, id) => ({ id, name: `Pays ${id}`, isPopular }));
    await gateway.answer({
      match: 'countries',
      body: { countries: { country: [...country, { id: 9, isPopular: 1 }] } },
    });
    const popular = await lastValueFrom(TestBed.inject(CountriesService).getPopularCountries());
    expect(popular.map(({ code }) => code)).toEqual([2, 0, 4]);
  });

  it('fail when the answer lacks them', async () => {
    const service = TestBed.inject(CountriesService);
    // Succeeds with the standing list, so the rejections that follow are due to the changed
    // answer. The list and the single country each fail with their own message.
    expect(await lastValueFrom(service.getCountry(14))).toMatchObject({ name: 'Australie' });
    await gateway.answer({ match: 'countries', body: { countries: {} } });
    await expect(lastValueFrom(service.getCountries())).rejects.toThrow('no list');
    await expect(lastValueFrom(service.getCountry(2))).rejects.toThrow(
      'CountriesService.getCountry returned no country',
    );
  });

  it('are named in the prepared question about a stay during an incapacity', async () => {
    const { forward } = watchNavigation();
    TestBed.inject(TranslateService).setTranslation('fr', french);
    TestBed.inject(TranslateService).use('fr');
    // Only the country is filled in; the dates of the stay remain XX in the text.
    await TestBed.inject(MobileCountriesService).goToContactPage('Équateur');
    expect(TestBed.inject(BaseContactPageService).getContactPageParams()?.formCrmData).toMatchObject({
      text: expect.stringContaining('pays suivant: Équateur. Du XX au XX.'),
      requestTag: 'kelo-sejinc',
    });
    expect(forward).toHaveBeenCalledWith('/contact');
  });

  it('lead an order of a card to the family, also while a stay is declared, and home without a member', async () => {
    const { forward, root } = watchNavigation();
    const countriesService = TestBed.inject(CountriesService);
    const user = TestBed.inject(CurrentUserService).getUser()!;
    // The document, member and country stay fixed, so the list of numbers and the user's
    // dependants decide the route.
    const order = (nissList: string[]) =>
      TestBed.inject(MobileCountriesService).navigateToNextPage(
        DocumentOrderType.CEAM,
        nissList,
        [user],
        countriesService.getBelgiumInformation(),
      );

    // An order without members ends at home before anything is stored, hence the null below.
    await order([]);
    expect(root).toHaveBeenCalledWith('/home');
    expect(TestBed.inject(DemandsService).getAddressSelectionData()).toBeNull();

    // Switched on beforehand to prove that an order switches it off again.
    countriesService.setIsIndemnityFlow(true);
    await order([ANNE]);
    // Without dependants the same order skips the choice of members and goes straight to the
    // address.
    user.dependentMembers = [];
    await order([ANNE]);
    expect(forward.mock.calls.flat()).toEqual(['/demands/members-selection', '/demands/address-selection']);
    expect(countriesService.getIsIndemnityFlow()).toBe(false);
  });
});
