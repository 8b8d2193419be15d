/*
 * Checks the form for a refund account: how number and bank code are formatted and judged while
 * typing, what is sent on saving, and how a fixed account is explained. The gateway is a test
 * double whose recorded requests show what was sent. The real French texts are loaded because one
 * explanation is compared as a finished sentence.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { TranslateService, provideTranslateService } from '@ngx-translate/core';
import { addDays, subYears } from 'date-fns';
import { firstValueFrom } from 'rxjs';
import french from '../../../../../public/assets/translation/fr.json';
import { useGateway } from '@testing/test-gateway';
import type { BankAccount, MemberData } from '@core/model/member/member-data';
import type { Dto } from '@core/model/readers';
import type { PersonalDataModifyData } from '@ui/templates/personal-data-modify/personal-data-modify-data';
import { MobileBankAccountService } from './mobile-bank-account-service';

/**
 * Taken once, so that the opening dates of both accounts relate to the same moment: one a year
 * ago, the other a day ahead.
 */
const NOW = new Date();
const CURRENT: BankAccount = {
  iban: 'BE68539007547034',
  bic: 'GKCCBEBB',
  type: '99-1',
  canEdit: true,
  otherOwner: false,
  openDate: subYears(NOW, 1),
};
const NEXT: BankAccount = { ...CURRENT, iban: 'BE71096123456769', openDate: addDays(NOW, 1) };

describe('MobileBankAccountService', () => {
  const gateway = useGateway();
  let service: MobileBankAccountService;

  beforeEach(async () => {
    await gateway.connect();
    TestBed.configureTestingModule({ providers: [provideIonicAngular(), provideTranslateService({ lang: 'fr' })] });
    TestBed.inject(TranslateService).setTranslation('fr', french);
    service = TestBed.inject(MobileBankAccountService);
  });

  it('asks for the bank code of a foreign account only, and checks both', () => {
    const data: PersonalDataModifyData = { info: 'be68 53900754 7034' };
    // Changes the same `data` on each call, as typing does, so every expectation builds on the one
    // before.
    const check = (info: string) => {
      data.info = info;
      service.checkBankAccount(data, CURRENT);
      return [data.info, data.optional?.info, data.submitIsDisabled];
    };
    expect(check('be68 53900754 7034')).toEqual(['BE68 5390 0754 7034', undefined, false]);
    // The field for the code appears as soon as a foreign number is begun, even while that number
    // is still too short. One more digit enables the button, though the code is still null.
    expect(check('fr76300')).toEqual(['FR76 300', null, true]);
    expect(check('fr763000')).toEqual(['FR76 3000', null, false]);
    // The field exists because of the check before. The code has 9 characters, where a BIC has 8
    // or 11, so the button is disabled.
    data.optional!.info = 'agrifrpp8';
    service.checkBicSwift(data);
    expect([data.optional!.info, data.submitIsDisabled]).toEqual(['AGRI FR PP 8', true]);
    // Emptying the number keeps both the field and what was typed in it.
    expect(check('')).toEqual(['', 'AGRI FR PP 8', true]);
  });

  it('offers the bank code of the present account only for that account, and leaves a typed one alone', () => {
    const account = { ...CURRENT, iban: 'LU280019', bic: 'BCEELULL' };
    const data: PersonalDataModifyData = { info: 'LU28 0019' };
    service.initializeBic(data, account);
    // Copies the form but not the object in `optional`. The service remembers that very object as
    // showing the known code, and a deep copy would break this.
    const check = (info: string) => service.checkBankAccount<typeof data>({ ...data, info }, account).optional?.info;
    // The first number is the account's own and keeps the code; the second differs, which clears
    // the code and ends the offer.
    expect(['LU28 0019', 'LU28 0020'].map(check)).toEqual(['BCEE LU LL', null]);
    // The new account can be with the same bank.
    for (const typed of ['AGRI FR PP', 'BCEE LU LL']) {
      // The offer has ended by now, so even the present account's own code stays when typed again.
      data.optional!.info = typed;
      expect(check('LU60 0019')).toBe(typed);
    }
  });

  // Undefined at the end means that nothing is sent. A Belgian number sends an empty code whatever
  // was typed, and an unchanged foreign number is sent only with a different code. An existing
  // account gives PUT, none gives POST.
  it.each([
    ['', 'GKCCBEBB', CURRENT, undefined],
    ['be68 5390 0754 7034', '', CURRENT, undefined],
    ['be71 0961 2345 6769', 'GKCC BE BB', CURRENT, ['PUT', { iban: 'BE71096123456769', bic: '' }]],
    ['lu28 0019', 'bcee lu ll', undefined, ['POST', { iban: 'LU280019', bic: 'BCEELULL' }]],
    ['lu28 0019', 'gkcc be bb', { ...CURRENT, iban: 'LU280019' }, undefined],
    ['lu28 0019', '', { ...CURRENT, iban: 'LU280019' }, undefined],
    ['lu28 0019', 'bcee lu ll', { ...CURRENT, iban: 'LU280019' }, ['PUT', { iban: 'LU280019', bic: 'BCEELULL' }]],
    ['lu28 0019', undefined, undefined, ['POST', { iban: 'LU280019' }]],
  ])('for "%s" with the code "%s" sends what has changed', async (iban, bic, account, expected) => {
    await gateway.answer({ match: 'bankaccounts', body: {} });
    // The result is true even when no request was needed, so the requests have to be checked
    // separately.
    expect(await firstValueFrom(service.addOrChangeBankAccount(iban, bic, '85031500293', account))).toBe(true);
    const sent = (await gateway.requests()).map(({ method, body }) => [method, (body as Dto)['bankaccount']]);
    expect(sent).toEqual(expected ? [expected] : []);
  });

  // The last two cases share an account that can't be edited. Only the one with a successor for
  // tomorrow gets a note, which names the new number.
  it.each([
    ['can be changed', [CURRENT], undefined],
    ['does not exist', [], undefined],
    ["is somebody else's", [{ ...CURRENT, otherOwner: true }], 'BANK-ACCOUNTS.REFUND-ACCOUNTS.OTHER-OWNER'],
    ['opens tomorrow', [{ ...CURRENT, canEdit: false }, NEXT], /dès demain : BE71 0961 2345 6769$/],
    ['is held for another reason', [{ ...CURRENT, canEdit: false }], undefined],
  ])('explains why an account that %s stays as it is', (_, bankAccounts, expected) => {
    const note = service.getExplanationNote({ bankAccounts } as MemberData);
    expect(note).toEqual(expected && expect.stringMatching(expected));
  });
});
