import { TestBed } from '@angular/core/testing';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { subDays } from 'date-fns';
import french from '../../../../public/assets/translation/fr.json';
import { DateLabelUtils } from './date-label-utils';
import { BeautifyBenefitsMonthPipe } from './pipes/beautify-benefits-month-pipe';
import { CustomCurrencyPipe } from './pipes/custom-currency-pipe';
import { MinifyDecimalsPipe } from './pipes/minify-decimals-pipe';
import { PhoneNumberPipe } from './pipes/phone-number-pipe';
import { StructuredCommunicationPipe } from './pipes/structured-communication-pipe';
import { TitleCasePipe } from './pipes/title-case-pipe';

describe('display texts', () => {
  let translateService: TranslateService;

  beforeEach(() => {
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'fr' })] });
    translateService = TestBed.inject(TranslateService);
    translateService.setTranslation('fr', french);
  });

  describe('DateLabelUtils', () => {
    // The day after the spring clock change: yesterday had only 23 hours.
    const now = new Date(2024, 3, 1, 10);
    beforeEach(() => vi.useFakeTimers({ now }));
    afterEach(() => vi.useRealTimers());

    it.each([
      ['earlier today', new Date(2024, 3, 1, 0, 5), "Aujourd'hui - pour"],
      ['later today', new Date(2024, 3, 1, 23), '01/04/2024 - pour'],
      ['yesterday', new Date(2024, 2, 31), 'Il y a 1 jour - pour'],
      ['30 days ago', subDays(now, 30), 'Il y a 30 jours - pour'],
      ['31 days ago', subDays(now, 31), '01/03/2024 - pour'],
      ['never', null, ''],
      ['at an unreadable date', new Date('unreadable'), ''],
    ])('says when a refund was paid %s', (_when, date, expected) => {
      expect(DateLabelUtils.getDateInDays(translateService, date, 30)).toBe(expected);
    });

    it.each([
      [new Date(2024, 3, 1), "Jusqu'aujourd'hui - pour"],
      [new Date(2024, 3, 2, 20), "Jusqu'à demain - pour"],
      [new Date(2024, 3, 6), "Jusqu'au 6 avril 2024 - pour"],
    ])('says until when a period runs', (date, expected) => {
      expect(DateLabelUtils.getDateInDays(translateService, date, undefined, true)).toBe(expected);
    });

    it.each([
      ['08-2023', undefined, "Indemnités d'août"],
      ['', new Date(2024, 3, 30), "Indemnités d'avril"],
      [null, new Date(2024, 4, 1), 'Indemnités de mai'],
    ])('names the payment for %s', (month, date, expected) => {
      expect(DateLabelUtils.getIndemnityPaymentMonthName(translateService, month, date)).toBe(expected);
    });
  });

  it.each([
    [new Date(2024, 2, 5), '05/03/2024'],
    [new Date('unreadable'), ''],
    [null, ''],
  ])('writes %s as a short date', (date, expected) => {
    expect(DateLabelUtils.getShortDate(date)).toBe(expected);
  });

  it('months', () => {
    const pipe = TestBed.inject(BeautifyBenefitsMonthPipe);
    expect([pipe.transform('03-2024'), pipe.transform('03-2024', false), pipe.transform('13-2024')]).toEqual([
      'Mars 2024',
      'Mars',
      '13-2024',
    ]);
  });

  it.each([
    [12, '<h1>12 €</h1>'],
    [12.5, '<h1>12,</h1><h2>50</h2><h1> €</h1>'],
    [3.05, '<h1>3,</h1><h2>05</h2><h1> €</h1>'],
    [10.125, '<h1>10,</h1><h2>125</h2><h1> €</h1>'],
    [0, '<h1>0 €</h1>'],
    ['<img src=x>', '<h1>&lt;img src=x&gt; €</h1>'],
    [null, ''],
  ])('the amount %s with small cents', (amount, expected) => {
    expect(new MinifyDecimalsPipe().transform(amount)).toBe(expected);
  });

  it.each([
    [12.5, '12,50\u00a0€'],
    [1000, '1\u202f000\u00a0€'],
    ['7,1', '7,10\u00a0€'],
    [undefined, ''],
  ])('the amount %s', (amount, expected) => {
    expect(new CustomCurrencyPipe().transform(amount)).toBe(expected);
  });

  it.each([
    ['003221234567', '+32 2 123 45 67'],
    ['0032479123456', '+32 479 12 34 56'],
    ['+32479123456', '+32 479 12 34 56'],
    ['0479123456', '0479123456'],
    ['02 123 45 67', '02 123 45 67'],
    [null, ''],
  ])('the phone number %s', (phoneNumber, expected) => {
    expect(new PhoneNumberPipe().transform(phoneNumber)).toBe(expected);
  });

  it('the reference of a transfer, and back', () => {
    const pipe = new StructuredCommunicationPipe();
    expect(pipe.transform('123456789012')).toBe('+++123/4567/89012+++');
    expect(pipe.transform('+++123/4567/89012+++', true)).toBe('123456789012');
  });

  it.each([
    ['anne-sophie  MARTIN', 'Anne-Sophie  Martin'],
    ["d'ALEMBERT élise", "D'alembert Élise"],
    [undefined, ''],
  ])('the name %s', (name, expected) => {
    expect(new TitleCasePipe().transform(name)).toBe(expected);
  });
});
