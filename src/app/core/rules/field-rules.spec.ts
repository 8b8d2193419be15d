import { BankAccountBusinessService } from './bank-account-business-service';
import { IbanValidator } from './iban-validator';
import { NissValidator } from './niss-validator';
import { NumberUtils } from './number-utils';
import { PhoneBusinessService } from './phone-business-service';
import { ValidationRegex } from './validation-regex';

describe('national numbers', () => {
  it.each([
    ['85.07.30-033.28', true],
    ['85031500293', true],
    ['13050502169', true], // born since 2000
    ['85031500294', false],
    ['8503150029', false],
    ['850315002930', false],
    ['', false],
    [undefined, false],
  ])('%s: %s', (text, isValid) => {
    expect(NissValidator.isValid(text)).toBe(isValid);
  });

  it('tells a BIS number by its month', () => {
    expect(NissValidator.isBIS('85.23.15-002.39')).toBe(true);
    expect(NissValidator.isBIS('85031500293')).toBe(false);
    expect(() => NissValidator.isBIS('85031500294')).toThrow('Not a valid NISS');
  });
});

describe('account numbers', () => {
  it.each([
    ['be68 5390 0754 7034', true],
    ['GB82WEST12345698765432', true],
    ['iban\u00a0: be68\u00a05390\u00a00754\u00a07034', true],
    ['IBAN – BE68 5390 0754 7034', true],
    ['BE68539007547035', false],
    ['BE685390075470', false],
    ['BE68-5390-0754-7034', false],
    [null, false],
  ])('%s: %s', (text, isValid) => {
    expect(IbanValidator.isValid(text)).toBe(isValid);
  });

  const service = new BankAccountBusinessService();

  it('are written in groups', () => {
    expect(service.sliceBankAccount('be685390 07547034')).toBe('BE68 5390 0754 7034');
    expect(service.sliceBankAccount('IBAN BE68 5390')).toBe('BE68 5390');
    expect(service.sliceBankAccount('')).toBeNull();
  });

  it.each([
    ['geba', 'GEBA'],
    ['gebabebb', 'GEBA BE BB'],
    ['GEBA BE BB 36A', 'GEBA BE BB 36A'],
    ['GEBABEBB36AXYZW', 'GEBA BE BB 36A XYZW'],
    [undefined, null],
  ])('the bank code %s is written %s', (bic, expected) => {
    expect(service.sliceBicSwift(bic)).toBe(expected);
  });
});

describe('phone numbers', () => {
  it.each([
    ['0032479123456', '0032 479 12 34 56'],
    ['+32479123456', '+32 479 12 34 56'],
    ['+32 0470 12 34 56', '+32 047 01 23 45 6'], // no digit is lost: the text goes back into the field
    ['0479123456', '0479 12 34 56'],
    ['00324791234567', '003 24 79 12 34 56 7'],
    ['+33 612345678', '+33 61 23 45 67 8'],
    ['0422', '0422'],
  ])('%s is written %s', (phoneNumber, expected) => {
    expect(new PhoneBusinessService().slicePhoneNumber(phoneNumber)).toBe(expected);
  });

  it('a landline keeps its last character', () => {
    expect(new PhoneBusinessService().defaultPhoneMask('0422')).toBe('042 2');
  });
});

describe('ValidationRegex', () => {
  it.each([
    ['REGEX_EMAIL', 'anne.dupont@velora.example', 'anne@dupont@velora.example'],
    ['REGEX_PHONE', '+32479123456', '+32 479 12 34 56'],
    ['REGEX_INTERNATIONAL_IBAN', 'BE68539007547034', 'BE68 5390 0754 7034'],
    ['REGEX_BIC_SWIFT', 'GEBABEBB36A', 'GEBABEBB3'],
  ] as const)('%s accepts %s and refuses %s', (name, accepted, refused) => {
    const pattern = new RegExp(ValidationRegex[name]);
    expect([pattern.test(accepted), pattern.test(refused)]).toEqual([true, false]);
  });
});

describe('NumberUtils', () => {
  it.each([
    ['12,5', 12.5],
    [' 7 ', 7],
    ['1,000.5', null],
    ['  ', null],
    ['abc', null],
    [true, null],
    [null, null],
    [0, 0],
  ])('reads %s as %s', (value, expected) => {
    expect(NumberUtils.toNumber(value)).toBe(expected);
  });
});
