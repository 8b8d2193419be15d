/*
 * Checks the rules of a journey abroad with tables of cases: finding a country, the page that
 * follows, the cover shown, the days of a stay and the European card. Most cases call plain
 * functions on records made by `country`, so they share no changing state. Only those that compare
 * French texts build a translation service, through `inFrench`.
 */
import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import french from '../../../../../../public/assets/translation/fr.json' with { type: 'json' };
import type { Country } from '@core/model/member/country';
import type { MemberData } from '@core/model/member/member-data';
import { MemberMapper } from '@core/model/member/member-mapper';
import type { CurrentUser } from '@core/store/current-user';
import { countryToCoverAbroadData, coverOf } from './country-cover';
import { pageAfterCountry, searchCountries } from './country-list';
import { completeCard, getRowCallToActionData } from './european-card';
import { ADVICE_BY_COVER, prepareVacation } from './prepare-vacation';
import { initialStayDays, checkPeriodIsOver3Months, periodOf, stayNoticeText, withChosenDay } from './stay';
import { withBaseLetters } from './with-base-letters';

/** `cover` names what applies: "card convention halvex". */
function country(cover: string, name = 'Pays', code = 1): Country {
  // The flags are found by searching the text, so an empty `cover` means that nothing applies.
  return {
    code,
    name,
    coveredByEuropeanCard: cover.includes('card'),
    coveredByBilateralConvention: cover.includes('convention'),
    coveredByHalvex: cover.includes('halvex'),
    isPopular: 0,
  };
}

function inFrench(): TranslateService {
  // Call this once per test at most: `TestBed` refuses to be configured again after something has
  // been injected from it.
  TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
  const translateService = TestBed.inject(TranslateService);
  translateService.setTranslation('fr', french);
  return translateService;
}

describe('The list of countries', () => {
  const names = ['Portugal', 'Allemagne', 'Équateur', 'Italie', 'Algérie', 'Australie', 'Afrique du Sud'];

  // Matches may stand anywhere in a name, ignore case and accents, and come back in alphabetical
  // order. Spaces count: "italie " finds nothing, while a single space finds the one name that
  // contains a space.
  it.each([
    ['al', ['Algérie', 'Allemagne', 'Australie', 'Italie', 'Portugal']],
    ['EQUATEUR', ['Équateur']],
    ['itàlie', ['Italie']],
    ['italie ', []],
    [' ', ['Afrique du Sud']],
  ])('finds for "%s" %j', (text, found) => {
    const countries = names.map(name => country('', name));
    expect(searchCountries(countries, text).map(({ name }) => name)).toEqual(found);
  });

  // Without the bypass these rows lead to the details. With it, card and convention together ask
  // for an address, a convention alone leads to the form, and a country without cover reaches the
  // form only in the indemnity flow.
  it.each([
    ['card', false, true, 'country-details'],
    ['convention', false, false, 'country-details'],
    ['card convention', true, false, 'address-selection'],
    ['convention', true, false, 'form-vacation'],
    ['card', true, true, 'form-vacation'],
    ['', true, true, 'form-vacation'],
    ['', true, false, 'country-details'],
  ])('leads from "%s", bypass %s and indemnity flow %s, to %s', (cover, bypass, isIndemnityFlow, page) => {
    expect(pageAfterCountry(country(cover), { bypass, isIndemnityFlow }).split('/').at(-1)).toBe(page);
  });
});

describe('The cover of a country', () => {
  const traveller = { isInIncapacity: false, hasDependants: false, staysInBelgium: false, callHalvexLabel: 'Appeler' };
  // The names found are joined in the order of these keys, so the expected texts below must list
  // their sections in the same order.
  const SECTIONS = {
    prevention: 'indemnityBlock',
    convention: 'bilateralConventionBlock',
    cards: 'showOrderCeamList',
    halvex: 'halvexBlock',
    australia: 'australiaBlock',
    button: 'shouldShowCoverDetailButton',
    warning: 'dividerInformationBlock',
  } as const;

  // Halvex alone still brings the warning, and Australia has four cover rows but no button. A stay
  // in Belgium drops the cards and halvex although the country has both, and leaves only the
  // prevention.
  it.each([
    [country('card halvex'), {}, 'cards halvex button', 4],
    [country('card'), { isInIncapacity: true }, 'prevention cards button', undefined],
    [country('convention halvex'), {}, 'convention halvex button', 3],
    [country('card convention halvex'), {}, 'convention cards halvex button', 4],
    [country('card halvex', 'Australie', 14), {}, 'cards halvex australia', 4],
    [country('halvex'), {}, 'halvex warning', undefined],
    [country(''), {}, 'warning', undefined],
    [country('card halvex', 'Belgique'), { isInIncapacity: true, staysInBelgium: true }, 'prevention', undefined],
  ])('case %#', (destination, changes, sections, coverRows) => {
    const data = countryToCoverAbroadData(destination, { ...traveller, ...changes });
    const shown = Object.entries(SECTIONS).filter(([, field]) => data[field]);
    expect(shown.map(([name]) => name).join(' ')).toBe(sections);
    expect(data.coverBlockDetailData?.covers?.length).toBe(coverRows);
    expect(data.mainTitle === 'SHARED.NO-COVER-FROM-VELORA').toBe(sections.includes('warning'));
  });

  // Only a convention without the card leads to an order; as soon as the card applies, the stay
  // simply finishes. The label and the step are checked apart, because the step is read from
  // `ADVICE_BY_COVER`.
  it.each([
    ['card', 'SHARED.FINISH', 'home'],
    ['card convention', 'SHARED.FINISH', 'home'],
    ['convention', 'INDEMNITY-PREPARE-VACATION.BUTTON-ORDER', 'order'],
    ['', 'SHARED.FINISH', 'home'],
  ])('ends a declared stay under "%s" with %s, which leads to %s', (cover, label, step) => {
    expect(prepareVacation(country(cover), false).primaryButtonText).toBe(label);
    expect(ADVICE_BY_COVER[coverOf(country(cover))].primary.step).toBe(step);
    expect(prepareVacation(country(cover), true).secondaryButtonText).toBeUndefined();
  });
});

describe('A stay', () => {
  it('ends after it begins, also across the night in which the clocks change', () => {
    // With European summer time, 30 March 2098 lasts 23 hours. Taking 24 hours from midnight on
    // the 31st would give 23:00 on the 29th, so the latest start has to come from the calendar. An
    // end without a start is no period yet.
    const withEnd = withChosenDay(initialStayDays(), { date: new Date(2098, 2, 31), isStartDate: false });
    expect(withEnd.startDate.maxString).toBe('2098-03-30');
    expect(periodOf(withEnd)).toBeNull();

    // 27 October 2097 lasts 25 hours under the same rule: 00:10 plus 24 hours is 23:10 on the same
    // day, yet the earliest end must be the 28th. The ten minutes must also be gone from the
    // period.
    const whole = withChosenDay(withEnd, { date: new Date(2097, 9, 27, 0, 10), isStartDate: true });
    expect(whole.endDate).toMatchObject({ minString: '2097-10-28', maxString: '2099-12-31' });
    expect(periodOf(whole)).toEqual({ startDate: new Date(2097, 9, 27), endDate: new Date(2098, 2, 31) });
  });

  // The day three months later still counts as within. From 30 November that would be 30 February,
  // which a `Date` carries over to 2 March in 2027, so 3 March is the first day over.
  it.each([
    ['2027-01-15', '2027-04-15', false],
    ['2027-01-15', '2027-04-16', true],
    ['2026-11-30', '2027-03-02', false],
    ['2026-11-30', '2027-03-03', true],
  ])('from %s to %s is over three months: %s', (start, end, isOver) => {
    // The added time makes the text local; a date alone would be read as midnight UTC and could
    // fall on another local day.
    expect(checkPeriodIsOver3Months({ startDate: new Date(`${start}T00:00`), endDate: new Date(`${end}T00:00`) })).toBe(
      isOver,
    );
  });

  it('is declared without letting a value add markup', () => {
    const period = { startDate: new Date(2027, 0, 5), endDate: new Date(2027, 0, 9) };
    // The name's own signs must be escaped exactly once, while the line breaks of the notice stay
    // markup. A missing reason is written as a slash.
    const text = stayNoticeText(inFrench(), { niss: '1', country: country('', '<b>T & T'), period, reason: undefined });
    expect(text).toContain('<br/>Pays: &lt;b&gt;T &amp; T<br/>');
    expect(text).toMatch(/Motif du voyage: \/<br\/>$/);
  });
});

describe('A European card', () => {
  const holder = {
    userId: '1',
    firstName: 'ANNE-MARIE',
    lastName: 'PETIT',
    birthDate: new Date(1980, 0, 5),
    ceamExpirationDate: new Date(2030, 0, 1),
  } as CurrentUser;

  it('takes each missing field from its holder', () => {
    // The answer holds only a name and an end date, and both win over the holder's "PETIT" and
    // 2030. The number comes from `userId`, and fields that the holder cannot supply become empty
    // texts.
    const card = MemberMapper.getEuropeanCardDtoResponseToEuropeanCard({ name: 'GRAND', endDateCard: '2028-05-06' });
    expect(completeCard(card, holder)).toEqual({
      name: 'GRAND',
      firstName: 'ANNE-MARIE',
      birthDate: holder.birthDate,
      niss: '1',
      instituteNumber: '',
      institutionName: '',
      cardNumber: '',
      endDateCard: card.endDateCard,
    });
  });

  // A member alone gets a general title, and a family gets names in ordinary capitals with "(Moi)"
  // after the user's own. The order button appears only without a valid card.
  it.each([
    [true, 0, 'ORDER_DOCUMENTS.CEAM.TITULAR-SHOW-CEAM', undefined, undefined],
    [false, 0, 'EUROPEAN-CARD.TITLE', undefined, 'EUROPEAN-CARD.ORDER'],
    [true, 1, 'Anne-Marie Petit (Moi)', 'EUROPEAN-CARD.PACH-SHOW', undefined],
    [false, 1, 'Anne-Marie Petit (Moi)', 'EUROPEAN-CARD.NO-CARD', 'EUROPEAN-CARD.ORDER'],
  ])(
    'that is valid: %s, of a member with %i dependants, is listed as %s',
    (isValid, dependants, text, description, button) => {
      // Each dependant is the holder again, which is enough because only the count and the first
      // row are checked.
      const user = { ...holder, dependentMembers: Array<MemberData>(dependants).fill(holder) };
      const rows = getRowCallToActionData(user, () => isValid, inFrench());
      expect(rows).toHaveLength(1 + dependants);
      expect(rows[0]).toMatchObject({ text, description, button });
    },
  );

  it.each([
    ['Michał Wałęsa', 'Michal Walesa'],
    ['Çağla Şahin Yıldız', 'Çagla Sahin Yildiz'],
    ['Hélène Muñoz', 'Hélène Muñoz'],
    ['Le\u0301a 李', 'Léa ?'],
  ])('writes %s in a Latin-1 font as %s', (name, written) => {
    // The set holds the codes 0 to 255. Letters inside it stay, such as é at 233, and ł at 322
    // becomes l. An e with a separate accent is first joined into é, and a sign without a base
    // letter in the set becomes a question mark.
    expect(withBaseLetters(name, new Set(Array(256).keys()))).toBe(written);
  });
});
