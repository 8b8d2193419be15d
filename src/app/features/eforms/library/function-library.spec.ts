/*
 * Runs short scripts against the function library of the forms and compares their answers with
 * fixed values. A table of pairs goes through `answers`, which makes one test of each pair; `load`
 * hands a model to the configuration service and returns an `evaluate` that has a text parsed as a
 * serialized function and calls it with the factory. The library answers from the model handed
 * over last, so the parsing of the form comes before any evaluation. Expected values are built
 * while the tests are collected, but the scripts run later, inside the tests. The model is one
 * object shared by the tests, so a case must leave it as it is. The last group also calls the
 * services directly, for what a single expression cannot show.
 */
import { TestBed } from '@angular/core/testing';
import { FormControl, FormGroup } from '@angular/forms';
import { EFormsServiceFactory } from './eforms-service-factory';
import { IBAN_STRUCTURES } from './services/iban-structures';

/**
 * Takes the month as people count it, from 1, while Date counts from 0: `day(2024, 6, 30)` is the
 * 30th of June. The result is midnight in the zone that holds at the moment of the call.
 */
const day = (year: number, month: number, date: number) => new Date(year, month - 1, date);
/**
 * The bounds are stored as milliseconds of local midnights. `columns` is spread last, so a column
 * called PDDEB or PDFIN would replace a bound.
 */
const period = (from: Date, to: Date, columns: object) => ({ PDDEB: from.getTime(), PDFIN: to.getTime(), ...columns });

/**
 * The irregular rows carry cases of their own, so tidying them up breaks tests. Of the two rows
 * with the same NNat the first is expected, hence "Dupont". The null after the only agency makes a
 * search for agency 2 throw, while agency 1 is found before it. The numeric SG_NOM makes the name
 * of territory 323 throw. The first two periods of `_plafondsDhPac` overlap in June 2024, so
 * 30/06/2024 gives 100 and not 200, and the third has texts as bounds, so 01/06/2025 gives 0.
 */
const MODEL = {
  ef: {
    _titFamily: [{ name: 'Léa', age: 7, school: null }],
    _titMembers: [{ name: 'Anne' }],
    _lastTerritory: '315',
    _popMill: '9',
    _popDnai: '850315',
  },
  tables: {
    aff: [
      { NNat: '85031500293', Nom: ' Dupont ' },
      { NNat: '85031500293', Nom: 'Second' },
    ],
    csssSoins: [
      { code: '5', fr: 'Écoute', de: 'A' },
      { code: '6', fr: 'Soins', de: 'B' },
    ],
    csssAgences: [{ id: 1, nom: 'Namur', tel: null }, null],
    oa: [{ FEDE: '319', FLIB: 'Velora', RUEN: 'Rue Haute 1' }, { FEDE: '509' }],
    territoires: [
      { TERR: '315', FEDE: '319', SG_PRENOM: ' Luc ', SG_NOM: 'Noël', LOC_DE: 'Bergen' },
      { TERR: '323', FEDE: '323', SG_NOM: 5 },
    ],
    services: [
      { TERR: '315', SID: 'A', SLIB: 'Mons' },
      { TERR: '323', SID: 'A', SLIB: 'Arlon' },
    ],
    servicesForSigning: [{ TERR: '315', SID: 'S', SLIB: 'Signature' }],
    paysInsCode: [
      { code: '111', fr: 'France' },
      { code: '20', fr: 'Égypte' },
      { code: 'x', fr: 'Zambie' },
    ],
    paysIsoCode: [{ alpha2: 'FR', fr: 'France', de: 'Frankreich' }],
    citGen: [{ CertificateNumber: '12', BeginDate: '2024-03-15', IncapacityLabel2: 'Maladie', SectionNumber: null }],
    citAll: [{ CertificateNumber: null, MultipleBirth: null, BirthDate: '15/03/2024', ReposeDate: '2024-04-01' }, {}],
    citFr: [{ CertificateNumber: 7, BeginDate: '2024-03-15', IncapacityLabel2: 'Accident' }],
    rentsFr: [{ RentCode: 'E1 ', Periodicity: 'S', Amount: 12.5 }, { Periodicity: 'X' }],
    _plafondsDhPac: [
      period(day(2024, 1, 1), day(2024, 6, 30), { PPLAF: 100 }),
      period(day(2024, 6, 1), day(2024, 12, 31), { PPLAF: 200 }),
      { PDDEB: '2025-01-01', PDFIN: '2025-12-31', PPLAF: 300 },
    ],
    _mod225: [period(day(2024, 1, 1), day(2024, 12, 31), { PM0: 1, PM1: 2 })],
    _mod225Isole: [period(day(2024, 1, 1), day(2024, 12, 31), { PMNT1: 3 })],
    codes: { kin: ['01', '02'] },
  },
};

/**
 * A symbol equals nothing but itself, so this marker cannot be mistaken for an answer that a case
 * really expects, such as null or undefined.
 */
const THROWS = Symbol('throws');
/**
 * This is the text of a destructuring pattern and stands where a parameter name would. The
 * function that is built from it unpacks the services from its argument, so an expression can
 * write `dt` for `qovDtService`. A service that a new case needs under a short name has to be
 * added here.
 */
const SHORT_NAMES = `{ qovFullService: f, qovTextService: text, qovDtService: dt, qovTypeService: type, qovArrayService: array,
  qovAffService: aff, qovConvertService: convert, qovOaService: oa, qovSignService: sign, qovTelecomService: telecom }`;

/**
 * Within one test TestBed hands out the same factory again, so a second call does not start
 * afresh: it gives the existing services another model. The test with a definition without tables
 * relies on this.
 */
function load(model: object = MODEL) {
  const factory = TestBed.inject(EFormsServiceFactory);
  const page = { eFormsServiceFactory: factory };
  factory.eFormsConfigurationService.parseFormConfiguration({ model, fields: [] }, page);
  const evaluate = (expression: string) => {
    // The factory is passed twice: the first parameter keeps it whole for calls such as
    // `factory.getService`, the second is taken apart by the pattern. The expression has to begin
    // on the line of `return`, because a line break after that word would end the statement and
    // the answer would be undefined.
    const serialized = { argumentNames: ['factory', SHORT_NAMES], body: `return ${expression}` };
    return factory.eFormsConfigurationService.parseSerializedFunction(serialized, page)(factory, factory);
  };
  return { factory, evaluate };
}

/** Each expression runs as a script of a form. */
function answers(cases: [expression: string, expected: unknown][]): void {
  // Each pair is spread over the two parameters, and `%s` puts the expression into the title, so a
  // failing case is found by its own text. Many cases pass a function straight to `map`: it then
  // runs detached from its service and gets the index as its second argument, so the functions
  // must neither need `this` nor mind that extra argument. Where a second argument has a meaning,
  // the cases wrap the call in an arrow function.
  it.each(cases)('%s', (expression, expected) => {
    const { evaluate } = load();
    if (expected === THROWS) {
      // Only these wordings count, so a misspelt name in a case, which gives "is not defined",
      // does not pass for the expected failure. Reading a property of the null agency gives a
      // message with "of null" in it.
      expect(() => evaluate(expression)).toThrow(/expected|of null|is not a function/);
    } else {
      // `toEqual` overlooks properties that are undefined, so the `{}` expected from `f_toOptions`
      // also fits an option whose value and label are both undefined. It accepts matchers too,
      // which the case for the random identifier needs.
      expect(evaluate(expression)).toEqual(expected);
    }
  });
}

describe('The function library', () => {
  // Positions in option lists count from 1: of one option, 1 gives "a" and 0 gives an empty text.
  // `indexOfFromArray` looks for the nearest of the separators, whatever their order: in "a,b;c"
  // it finds the comma at 1 although the semicolon is listed first, and from 4 on it answers
  // false, not -1.
  describe('types and option lists', () =>
    answers([
      [
        '["", null, "0x1F", "7.0", undefined, new Date(), "7,5", Infinity].map(f.f_isPositiveInteger)',
        [true, true, true, true, false, false, false, false],
      ],
      ['["3.5", "-0.1", Infinity].map(f.f_isPositiveDecimal)', [true, false, true]],
      [
        '[f.f_typeOf(null), f.f_isString(new String("")), f.f_isDate(new Date(NaN)), type.isFunction(Math.max)]',
        ['object', true, true, true],
      ],
      ['type.uuidv4()', expect.stringMatching(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)],
      ['[1, 0, 1.5, 2].map(at => f.f_getOptionValue([{ value: "a" }], at))', ['a', '', '', '']],
      [
        '[f.f_getOptionText([{ value: 2, text: "b" }], "2"), f.f_getOptionText([null], 1), array.findOptionByValue(null, 1)]',
        ['b', '', null],
      ],
      ['[0, 2, 4, undefined].map(from => array.indexOfFromArray("a,b;c", [";", ","], from))', [1, 3, false, 1]],
      ['[null, "ab", {}].map(array.count)', [0, 2, undefined]],
    ]));

  // Padding also cuts. On the left the end of the text is kept and on the right its beginning, so
  // 12345 at width 3 gives "345" and "123". A longer filler is cut in the same way: 5 with "ab" at
  // width 4 gives "bab5" on the left and "5aba" on the right. A negative length in `f_substr`
  // counts backwards, so from 2 with -2 gives "ab". The numeric minimum compares numbers but
  // returns the entry as it was written, so " 2" keeps its blank.
  describe('texts', () =>
    answers([
      // Only the first occurrence is meant to be replaced, and these three escapes are meant as they are.
      ['text.replaceSpecialChars("été °C ÁÚ")', '&eacute;té &ordm;C &Agrave;&Ugrave;'],
      ['text.replaceSpecialCharsToOctal("été°’^")', '\\351té\\360\\20031^'],
      [`f.f_capitalize("CHEMIN DU MOULIN-NEUF l'ecluse école")`, "Chemin Du Moulin-Neuf L'Ecluse école"],
      [
        '[f.f_capitalize(5), f.f_capitalizeFirstChar("éCOLE"), f.f_trim(0), f.f_upper(null), f.f_length(123)]',
        ['', 'École', '0', '', 3],
      ],
      ['[3, 7, undefined].map(from => f.f_pos("abcabc", "c", from))', [5, -1, 2]],
      [
        '[10, undefined, null, -2, 1].map(length => f.f_substr("abcdef", 2, length))',
        ['cdef', 'cdef', 'cdef', 'ab', 'c'],
      ],
      ['[f.f_substr("abc", -1), f.f_substr(123, 1)]', ['', '']],
      ['[f.f_replace("a.b.", ".", "$&"), f.f_replace("abc", "", "-"), f.f_replace("a", "a")]', ['a$&b$&', 'a-b-c', '']],
      [
        '[text.replace2("aaa", "aa", "a"), text.replace2("ab", "", "-"), text.replace2(undefined, "a", "b")]',
        ['aa', 'ab', ''],
      ],
      [
        '[2, 0, 9, undefined].map(count => text.left("abc", count) + "|" + text.right("abc", count))',
        ['ab|bc', '|', 'abc|abc', 'abc|abc'],
      ],
      [
        '[[" 7", 0, 3], [" 7", " ", 3], [12345, 0, 3], [5, "ab", 4], ["", 0, 3]].map(args => f.f_leftPad(...args))',
        ['007', '  7', '345', 'bab5', '000'],
      ],
      [
        '[[12345, 0, 3], [5, "ab", 4], [5, "", 3], [" 5", 0, NaN], [5, 0, 100001], [null, 0, 3]].map(args => f.f_rightPad(...args))',
        ['123', '5aba', '', '5', '', ''],
      ],
      [
        '[["hello world", 2], ["hello", 2], ["", 2], ["a b", 1.5], [5, 2]].map(args => text.splitTextWithWholeWords(...args))',
        [['hello ', 'world'], ['', 'hello'], ['', ''], [], []],
      ],
      [
        '[["the quick brown fox", 10], ["ab cd", 5], ["abcdefg h", 3], ["", 3], ["a", NaN]].map(args => text.splitTextWithWholeWordsByMaxLength(...args))',
        [['the quick ', 'brown fox'], ['ab ', 'cd'], ['abc', 'def', 'g ', 'h'], [''], []],
      ],
      [
        '[f.f_textPart("hello world", 2, 0), f.f_textPart("a", 2, 2), f.f_textPartByMaxLength("abc de", 3, 0)]',
        ['hello ', '', 'abc'],
      ],
      [
        '[text.min(["b", "A", "a"]), text.max(["b", undefined]), text.maxValid([undefined, "a", "B"]), text.minValid([])]',
        ['A', '', 'B', ''],
      ],
      [
        '[text.minNum([10, 9, " 2"]), text.minNum([1, "x"]), text.maxValidNum(["x", 5, 10]), text.maxNum([-1, null])]',
        [' 2', '', '10', 'null'],
      ],
      [
        '[f.f_formatBce(" BE 0123.456.789 5"), f.f_formatBce(123), ...[12345678, 1234567890, 123456789].map(f.f_formatOnss)]',
        ['0123.456.789', '', '123.456-78', '12.345.678-90', ''],
      ],
      ['[text.isOnlyDigits("0123", 4), text.isOnlyDigits(" 123", 3)]', [true, false]],
      ['[text.encodeURIComponent("a b*(c)é"), text.toUrlParam("\\ud800")]', ['a%20b%2a%28c%29%C3%A9', '']],
    ]));

  // One zone lies east of UTC and one west, and the same answers are expected in both. Midnight of
  // 15 March in Brussels is 23:00 of 14 March in UTC, so a function that reads a local date by its
  // UTC parts gives the wrong day there, and one that reads a UTC date by its local parts does so
  // in Los Angeles. The offset is the one of January, in minutes and with the sign of
  // `getTimezoneOffset`.
  describe.each([
    ['Europe/Brussels', -60],
    ['America/Los_Angeles', 480],
  ])('dates in %s', (zone, offset) => {
    beforeEach(() => {
      // The zone comes first, because the `new Date` of the next line is read as local time. The
      // first case of the table checks that the zone has really taken hold.
      vi.stubEnv('TZ', zone);
      // Only Date is replaced, and timers go on as usual. Several answers hang on this day:
      // "260101" is read as 2026 but "270101", still to come, as 1927, and the age of someone born
      // on 01/01/1985 is 41.
      vi.useFakeTimers({ toFake: ['Date'], now: new Date(2026, 2, 15, 10) });
    });
    // The zone and the clock belong to the whole process, so without this they would leak into the
    // groups that follow.
    afterEach(() => {
      vi.useRealTimers();
      vi.unstubAllEnvs();
    });
    // Builds the text of an expression that writes dates as local texts, because a Date made while
    // the tests are collected would still be in the zone of the machine. Null passes through
    // unchanged. Only midnight is stripped, so a time that is wrongly kept shows up: "15/03/2024
    // 10:00" has to come out as a bare "2024-03-15".
    const shown = (dates: string) =>
      `${dates}.map(date => date && dt.dateToYyyymmdd10Hhmmss(date).replace(" 00:00:00", ""))`;

    // `f_compareDdmmyyyy10` expects 31 days from 01/03/2024 to 01/04/2024 although the change to
    // summer time makes them an hour shorter. Someone born on 15 March 2008 is not yet adult at
    // the fixed clock: 6574 days and ten hours have passed, and 18 years of 365.25 days are
    // 6574.5. `f_getNextTrimestreForMutation` skips a quarter during the last 24 days of the
    // current one: 7 March 2022 leads to April, 8 March to July.
    answers([
      ['new Date(2024, 0, 1).getTimezoneOffset()', offset],
      [
        shown('["15/03/2024 10:00", "31/04/2024", "15/13/2024", "1/3/2024", null].map(f.f_ddmmyyyy10ToDate)'),
        ['2024-03-15', '2024-05-01', null, null, null],
      ],
      [
        shown(
          '[f.f_yyyymmddToDate(20240315), f.f_yyyymmddToDate("17991231"), f.f_yyyymmdd10ToDate("2024-03-15"), f.f_ddmmyyyyToDate("15032024"), dt.numberToDate(20240315)]',
        ),
        ['2024-03-15', null, '2024-03-15', '2024-03-15', '2024-03-15'],
      ],
      [
        shown('["260101", "270101", "85031500293", "85431500293"].map(f.f_nissToBirthDate)'),
        ['2026-01-01', '1927-01-01', '1985-03-15', null],
      ],
      [
        '["2024-03-15", "2024-03-05T12:00", new Date(2024, 2, 5), new Date(NaN), 5, "x"].map(f.f_jour)',
        ['20', '05', '05', '', '', ''],
      ],
      [
        '[f.f_annee2(new Date(2005, 1)), f.f_annee2("15/03/2005"), f.f_annee2(""), f.f_mois01("15/03/2005"), f.f_jour10("15/03/2005"), f.f_annee1000("15/03/2005")]',
        ['05', '05', '', '3', '1', '2'],
      ],
      // The two misspelt months are meant.
      [
        '[f.f_dateToFr(new Date(2024, 8, 5)), f.f_mmyyyy7ToFr("11/2024"), f.f_dateToFr(new Date(2101, 0))]',
        ['5 spetmbre 2024', 'nomvembre 2024', ''],
      ],
      [
        '[f.f_ddmmyyyy10ToDe("05/03/2024"), f.f_mmyyyy7ToDe("03/2024"), f.f_mmyyyy7ToDe("3/2024")]',
        ['5 März 2024', 'März 2024', ''],
      ],
      ['[0, "11", 12, "01", 1.5].map(f.f_monthToFr)', ['Janvier', 'Décembre', '', undefined, undefined]],
      ['[1, 7, "1"].map(dt.weekDayToString3)', ['MON', '   ', '   ']],
      [
        '[f.f_ddmmyyyy10ToDdmmyyyy("31.04.2024"), f.f_yyyymmddToDdmmyyyy10Slash(20240315), dt.ddmmyyyy10ToYyyymmdd10Dash("15/03/2024"), f.f_ddmmyyyy10ToNumber("15/03/2024"), f.f_ddmmyyyy10ToNumber("x")]',
        ['31042024', '15/03/2024', '2024-03-15', 20240315, 0],
      ],
      [
        '[f.f_dateToNumber, f.f_dateToDdmmyyyy, f.f_dateToDdmmyyyy10Dot, f.f_dateToYyyymmdd10Dash].flatMap(write => [write(new Date(2024, 2, 5)), write(new Date(1799, 0))])',
        [20240305, 0, '05032024', '', '05.03.2024', '', '2024-03-05', ''],
      ],
      [
        '[" 29/02/2024 ", "31/04/2024", "01/01/1899", "01-01-2024"].map(f.f_isDdmmyyyy10Slash)',
        [true, false, false, false],
      ],
      [
        '[f.f_isYyyymmdd10Dash("1800-01-01"), f.f_isYyyymmdd10Dash("2023-02-29"), f.f_isYyyymmdd10DashFormat("2023-99-99"), f.f_isDdmmyyyy10SlashFormat("1/03/20245")]',
        [true, false, true, false],
      ],
      [
        '[["01/03/2024", "01/04/2024"], ["01/04/2024", "01/03/2024"], ["x", "01/03/2024"]].map(args => f.f_compareDdmmyyyy10(...args))',
        [31, -31, null],
      ],
      [
        '[dt.minDdmmyyyy10, dt.minValidDdmmyyyy10, dt.maxValidDdmmyyyy10].map(choose => choose(["01/02/2024", "02/01/2024", "x"]))',
        ['', '02/01/2024', '01/02/2024'],
      ],
      [
        shown('["1", 40, null, NaN, Infinity].map(count => f.f_addDays("28/02/2024", count))'),
        ['2024-02-29', '2024-04-08', null, null, null],
      ],
      // A day is meant to run over within its own year.
      [
        shown(
          '[["31/01/2024", 1], ["31/12/2023", 2], ["29/02/2024", 12], ["15/03/2024", -3]].map(args => f.f_addMonths(...args))',
        ),
        ['2024-03-02', '2024-03-03', '2025-03-01', '2023-12-15'],
      ],
      [
        shown(
          '[f.f_addYears("29/02/2024", 1), f.f_addTrimesters("15/03/2024", "2"), f.f_addTrimesters("15/03/2024", null)]',
        ),
        ['2025-03-01', '2024-09-15', null],
      ],
      [
        'f.f_getQuartersList("01/01/2024", -1, 2).map(item => [item.length, item.ddmmyyyy10])',
        [
          [0, '01/10/2023'],
          [0, '01/01/2024'],
        ],
      ],
      [
        '[f.f_getQuartersList("01/01/2024", 0, Infinity), convert.arrayOfAssociativeArraysToArrayOfObjects(f.f_getQuartersList("x", 0, 1))]',
        [[], [{ date: null, ddmmyyyy10: '' }]],
      ],
      [
        '["20240815", "20241301", "", 20240815].map(f.f_getFirstDayTrimestre)',
        ['20240701', '20240101', '20260101', ''],
      ],
      // Years are meant to be counted by their length and not by the calendar.
      [
        '[f.f_yearsAfter("01/01/2024", "31/12/2024"), f.f_ageAtDate("01/01/2001", "01/01/2004"), f.f_isAdult(new Date(2008, 2, 15))]',
        [1, 2, false],
      ],
      [
        '[f.f_age("01/01/1985"), f.f_age(null), f.f_ageAtDate("01/07/2002", new Date(2001, 0)), f.f_isAdult(new Date(2008, 2, 13)), f.f_isAdult("01/01/1985")]',
        [41, null, 2, true, null],
      ],
      ['["9h30", 1415, "12345"].map(dt.formatTimeString)', ['09:30', '14:15', '']],
      [
        '["20220307", "20220308", "20220606", "20220607", "20201207", "20201208", null, 5].map(f.f_getNextTrimestreForMutation)',
        ['20220401', '20220701', '20220701', '20221001', '20210101', '20210401', '20260701', ''],
      ],
    ]);
  });

  // Codes are compared without conversion, so the number 5 does not find the row with the text
  // "5". The list by French name follows character codes, which is why "Soins" stands before
  // "Écoute". Rounding down splits -1.25 into -2 and 25, so the two parts do not add up to the
  // number. The case with `told` collects what the callbacks receive and then returns that list
  // through the comma operator.
  describe('affiliates, amounts and care', () =>
    answers([
      [
        '["85031500293", 85031500293, "85031500200"].map(niss => f.f_getNomFromAffilie(f.f_getAffilieByNiss(niss)))',
        ['Dupont', '', ''],
      ],
      [
        '["1", "2", "", "-1", "x", undefined].map(CSex => f.f_getSexeFromAffilie({ CSex }))',
        ['M', 'F', 'F', 'F', '', ''],
      ],
      ['[" 0001234 ", "12345678", "0000"].map(NuFe => f.f_getNuFeFromAffilie({ NuFe }))', ['0001234', '2345678', '']],
      [
        '[f.f_getAdr1FromAffilie({ MainAdrStreet: " Rue", MainAdrHouseNumber: "", MainAdrNumberBox: "B" }), f.f_getAdr2FromAffilie({ MainAdrZipCode: "1000" })]',
        ['Rue  B', ''],
      ],
      [
        '[f.f_getAnyPhoneFromAffilie({ Phone: "", Mobile: " 04 " }), f.f_getDateNaissanceFromAffilie({ DateNaissYYYYMMDD: "19850315" }), f.f_getDateNaissanceFromAffilie(null)]',
        ['04', '15/03/1985', ''],
      ],
      [
        '(told => (aff.getLastTerritory("1", 0, t => told.push(t)), aff.getFederationEntity("1", "", 0, t => told.push(t)), told))([])',
        ['PAS ENCORE IMPLÉMENTÉ', 'nsoc or/and date are undefined'],
      ],
      ['aff.getFederationEntityViaZipCode(1, 1, 0, "no function")', THROWS],
      // The last separator is meant to be the decimal one, also in "1.250".
      [
        '["1.250", "1.234,56", "1,234.56", "€ 1 250,00", ",", "-7,5", "abc", " "].map(f.f_toNumber)',
        [1.25, 1234.56, 1234.56, 1250, 0, -7.5, null, null],
      ],
      [
        '[0.5, "1234,5", 1000000, -12, "-0", 1234567.891, "abc"].map(f.f_formatAmount)',
        ['0,50', '1.234,50', '1.000.000,00', '-12,00', '-0,00', '1.234.567,89', ''],
      ],
      // The integer part of a negative number is meant to be rounded down.
      [
        '[-1.25, "12,9", "x", null].map(n => f.f_integerPart(n) + "|" + f.f_decimalPart(n))',
        ['-2|25', '12|0', 'NaN|0', '|'],
      ],
      ['[null, [null], 5].map(convert.arrayOfAssociativeArraysToArrayOfObjects)', [null, null, []]],
      [
        '[f.f_getCsssSoinsListByFr().map(row => row.code), f.f_getCsssSoinFrFromCode(5), f.f_getCsssSoinCodeFromDe("B"), f.f_getCsssOBAgenceNom(1), f.f_getCsssOBAgenceTel(1)]',
        [['6', '5'], '', '6', 'Namur', ''],
      ],
      ['f.f_getCsssOBAgenceNom(2)', THROWS],
    ]));

  // An empty text counts as a valid IBAN, but a single blank or undefined does not. The functions
  // that format or normalise look at the shape and not at the check digits: "be00-5390-0754-7034"
  // comes back as "BE00539007547034", while two blanks in a row already give an empty text.
  describe('bank accounts', () => {
    answers([
      [
        '["", "be68 5390-0754 7034", "NL91ABNA0417164300", "BE86539007547034", " ", undefined, 5].map(f.f_isIbanValid)',
        [true, true, true, false, false, false, false],
      ],
      [
        '[f.f_formatIban("nl91abna0417164300"), f.f_formatBelgianIban("NL91ABNA0417164300"), f.f_formatBelgianIban("xx00539007547034"), f.f_formatBic("geba be-bb")]',
        ['NL91 ABNA 0417 1643 00', '', 'XX00 5390 0754 7034', 'GEBABEBB'],
      ],
      ['[" be00-5390-0754-7034", "BE68  5390 0754 7034"].map(f.f_toValidBelgianIban)', ['BE00539007547034', '']],
      [
        '["nl00 abna-0417 1643 00", "N100ABNA0417164300", "NL00 ABNA 0417"].map(f.f_toValidIban)',
        ['NL00ABNA0417164300', '', ''],
      ],
      ['["gebabebb", "GEBABEBBXXX", "GEBABE1B", "GEBABEBO"].map(f.f_toValidBelgianBic)', ['GEBABEBB', '', '', '']],
    ]);

    // Computes the check digits of an IBAN: the account, the country and "00" are put in a row,
    // letters become 10 to 35, and the remainder by 97 is taken from 98. For BE and 539007547034
    // the number is 539007547034111400 with the remainder 30, so the digits are 68. It needs
    // BigInt, since such a number exceeds what a double holds exactly. A character other than a
    // letter or digit makes BigInt throw.
    function withCheckDigits(country: string, account: string): string {
      const number = BigInt([...`${account}${country}00`].map(character => parseInt(character, 36)).join(''));
      // The difference lies between 2 and 98, so a single digit has to be filled up to two places.
      return `${country}${String(98n - (number % 97n)).padStart(2, '0')}${account}`;
    }

    it('knows the structure and the length of the accounts of 102 countries', () => {
      const { isIbanValid } = load().factory.qovBankService;
      const valid = [...IBAN_STRUCTURES.values()].filter(({ countryCode, structure }) => {
        // Turns a structure into a sample account: each group is one character for the kind and
        // two digits for the count, so "F03" becomes "777", and a group of another kind becomes
        // that many times "K". An entry whose sample is refused drops out of the count of 102.
        const account = structure.replace(/(.)(\d\d)/g, (_, kind, count) => (kind === 'F' ? '7' : 'K').repeat(count));
        return isIbanValid(withCheckDigits(countryCode, account));
      });
      expect(valid).toHaveLength(102);
      // The check digits are correct for all three, so they can only be refused for a letter among
      // the digits, for one digit too many and for an unknown country.
      const wrong = [
        withCheckDigits('BE', '53900754703A'),
        withCheckDigits('BE', '5390075470341'),
        withCheckDigits('ZZ', '539007547034'),
      ];
      expect(wrong.filter(isIbanValid)).toEqual([]);
    });
  });

  // The case with the chained assignments writes "x" into rows that the library has handed out and
  // expects the old values at the next reading, so a script must receive copies. Without them the
  // shared model would change for later cases too. "Zambie" is found, but its code "x" is no
  // number, so it ends at 150 like an unknown country. The federation 319 is found by `f_getOALib`
  // only as a text, while `f_getTerrLib` also takes the number.
  describe('reference lists, numbers and addresses', () =>
    answers([
      [
        '[f.f_getOA300List().length, f.f_getOANon300List()[0].FEDE, f.f_getOALib("319"), f.f_getOARueNum("319"), f.f_getOALib(319), f.f_getOALib("509")]',
        [1, '509', 'Velora', 'Rue Haute 1', '', ''],
      ],
      [
        '[f.f_getTerrList("319").length, f.f_getTerrList().length, f.f_getTerrSGPrenomNom("315"), oa.getTerrLocDe("315"), oa.getTerrAnnexSummary("315"), oa.findTerr("x")]',
        [1, 2, 'Luc Noël', 'Bergen', false, undefined],
      ],
      ['f.f_getTerrSGPrenomNom("323")', THROWS],
      [
        '[f.f_getTerrLib(319), oa.getFedeLib(" 319 "), oa.getFedeLib("315"), f.f_getTerrLib(null), oa.getTerrLib, sign.formatNiss]',
        ['Velora Bruxelles', 'Velora', '', '', undefined, undefined],
      ],
      [
        '[f.f_getServLib("323", "A"), f.f_getServLib("", "A"), f.f_getServLib("315", "S"), f.f_getServListForSigning("315").length]',
        ['Arlon', 'Mons', '', 1],
      ],
      [
        '(oa.findOA("319").FLIB = f.f_getServList("315")[0].SLIB = f.f_getAffilieByNiss("85031500293").Nom = "x", [f.f_getOALib("319"), f.f_getServLib("315", "A"), f.f_getAffilieByNiss("85031500293").Nom])',
        ['Velora', 'Mons', ' Dupont '],
      ],
      // An unknown country is meant to be Belgium.
      [
        '[...["FRANCE", "Atlantide", "Zambie"].map(f.f_getPaysINSCodeFromFr), f.f_getPaysISOCodeFromDe("frankreich"), f.f_getPaysISOCodeFromDe("x")]',
        [111, 150, 150, 'FR', 'BE'],
      ],
      [
        '[f.f_getPaysINSCodeListByFr().map(row => row.fr), f.f_getPaysINSCodeListByCode()[0].code, f.f_getPaysFrFromINSCode(111), f.f_getPaysFrFromISOAlpha2("FR")]',
        [['France', 'Zambie', 'Égypte'], '20', '', 'France'],
      ],
      ['f.f_getPaysISOCodeFromFr(null)', THROWS],
      [
        '[f.f_formatNiss("85-03-15.002.93"), f.f_formatNiss(8503150029), f.f_formatNeid(591123456789)]',
        ['85.03.15-002.93', '', '591-1234567-89'],
      ],
      ['["start", "end", 0].map(key => sign.getSmaContractStartDate({ start: null, 0: "x" }, key))', [null, '', '']],
      [
        '["021234567", "081 12.34.56", "+3221234567", "0475 / 12/34", "12345", null].map(n => f.f_telPrefixe(n) + "|" + f.f_telAbonne(n))',
        ['02|1234567', '081|12.34.56', '+322|1234567', '0475|12/34', '|12345', '|'],
      ],
      [
        '[" Anne@Ex.be ", "anne"].map(telecom.splitEmail)',
        [
          { beforeArobas: 'anne', afterArobas: 'ex.be' },
          { beforeArobas: 'anne', afterArobas: '' },
        ],
      ],
      ['f.f_telPrefixe(21234567)', THROWS],
    ]));

  // Rows are counted from 1, and an index of 0 means that nothing was found. Certificate 12 is the
  // first row, so its index is 1, and the begin date at 1 is its date, while 0 and 2 give an empty
  // text. Null as the first argument makes the functions read the tables of the model. A rent code
  // is trimmed and split, so "E1 " gives the type "E" and the subtype "E1", and the amount stays a
  // number.
  describe('certificates and rents', () =>
    answers([
      [
        'f.f_getArrayFromVCertificates(null, "true")',
        [
          { BeginDateDdmmyyyy: '', CertificateNumber: '', Details: '' },
          { BeginDateDdmmyyyy: '15/03/2024', CertificateNumber: '12', Details: '15/03/2024Maladie' },
        ],
      ],
      [
        '[f.f_getArrayFromCCertificates([], 1).map(row => row.Details), f.f_getArrayFromACertificates([null])]',
        [['15/03/2024 - Accident'], []],
      ],
      [
        '[f.f_getVCertificateIndex(null, 12), f.f_getVCertificateIndex(null, 13), f.f_getVCertificateIndex("x", 12), f.f_getCCertificateIndex("x", "7"), f.f_getACertificateIndex([{}, { CertificateNumber: 1 }], 1)]',
        [1, 0, 0, 1, 2],
      ],
      ['[0, 1, 2].map(at => f.f_getBeginDateFromVCertificate(null, at))', ['', '15/03/2024', '']],
      [
        '[f.f_getMultipleBirthFromACertificate(null, 1), f.f_getMultipleBirthFromACertificate(null, 2), f.f_getCertificateNumberFromACertificate(null, 1), f.f_getSectionNumberFromVCertificate(null, 1), f.f_getBirthDateFromACertificate(null, 1)]',
        ['Non', '', '0', null, ''],
      ],
      [
        '[1, 2].map(at => [f.f_getFrqFromPeriodicity, f.f_getTypeFromRentCode, f.f_getSousTypeFromRentCode, f.f_getAmountFromRent].map(get => get(null, at)))',
        [
          ['W', 'E', 'E1', 12.5],
          ['', '', '', ''],
        ],
      ],
    ]));

  describe('the facade and the factory', () => {
    // In `f_mod225` the number 0 and the text "0" differ: the number gives 0, the text reads
    // column PM0 and gives 1. The callback of `f_getActiveRents` has to run before the function
    // returns, because the list `told` is compared right after the evaluation.
    answers([
      [
        '[[1, "age"], [0, "name"], [2, "name"], [1, "school"]].map(args => f.f_pac(...args)).concat(f.f_pac2(1, "name"))',
        ['7', '', '', '', 'Anne'],
      ],
      // Both bounds are meant to be local midnights, and the first stored period is meant to win.
      [
        '["01/01/2024", "30/06/2024", "31/12/2024", "01/06/2025", "01/13/2024", ""].map(f.f_plafondDhPac)',
        [100, 100, 200, 0, 0, 0],
      ],
      [
        '[...[1, 0, "0", 9].map(key => f.f_mod225("01/05/2024", key)), f.f_mod225Isole("01/05/2024", 1)]',
        [2, 0, 1, undefined, 3],
      ],
      [
        '[...["kin", "x", []].map(f.f_as366Codes), f.f_getLastTerritory(), f.f_getFederationEntityViaZipCode(), f.f_getPopBirthDate()]',
        [['01', '02'], [], [], '315', '', day(1985, 3, 15)],
      ],
      ['f.f_toOptions([{ id: 1, name: "a" }, {}], "id", "name")', [{ value: 1, label: 'a' }, {}]],
      ['f.f_toOptions("ab", 0, 0)', THROWS],
      ['(told => [f.f_getActiveRents(rents => told.push(rents.length)), told])([])', [undefined, [2]]],
      ['f.f_getActiveRents("no function")', THROWS],
      ['["qovFullService", "QovFullService"].map(name => factory.getService(name) === f)', [true, true]],
      [
        '["eFormConfigurationService", "eFormsConfigurationService", "_qovFullService", "qovCitService", ""].map(name => !!factory.getService(name))',
        [true, false, false, false, false],
      ],
      ['factory.getService(5)', THROWS],
    ]);

    // `Object.entries` sees only own enumerable properties, so a function written as a class
    // method would be missing from the count. The number has to be changed along with each
    // function that is added or removed.
    it('has 245 functions, of which only `f_toOptions` minds missing tables and arguments', () => {
      const functions = Object.entries(load({}).factory.qovFullService).filter(([name]) => name.startsWith('f_'));
      expect(functions).toHaveLength(245);
      for (const [name, call] of functions.filter(([name]) => name !== 'f_toOptions')) {
        // The function is called with no arguments, no tables and no `this`. The name is passed as
        // the message, since the error alone would not tell which function failed.
        expect(call, name).not.toThrow();
      }
    });

    it('hides none of the operations of its services from a script', () => {
      const { factory, evaluate } = load();
      // Lists the operations from the fields of the factory itself. The first character of a field
      // name is cut off because `getService` takes the name without it.
      const operations = Object.entries(factory).flatMap(([field, service]) =>
        Object.keys(service)
          .filter(name => typeof service[name] === 'function')
          .map(name => [field.slice(1), name]),
      );
      const hidden = `${JSON.stringify(operations)}.filter(([service, name]) => !factory.getService(service)[name])`;
      // An empty list would let the next check pass without testing anything. The facade alone has
      // 245 functions, so with the other services there must be more.
      expect(operations.length).toBeGreaterThan(245);
      expect(evaluate(hidden)).toEqual([]);
    });

    it('splits a phone number with very many blanks in it', () => {
      // The pattern has to get over 900,000 blanks in linear time; one that tries every split of
      // them would exceed the time limit of the test. The prefix is "081" across the blanks, which
      // leaves "234567".
      expect(load().evaluate('f.f_telAbonne("0" + " ".repeat(9e5) + "81234567")')).toBe('234567');
    });

    it('gives neutral answers once a definition without tables follows', () => {
      // This first reading matters: whatever the library remembers from the tables is filled here,
      // and would show as "Velora" after the second definition.
      load().evaluate('f.f_getOALib("319")');
      const neutral =
        '[f.f_getOALib("319"), f.f_getOAList(), f.f_getPopBirthDate(), f.f_getActiveRents("never called")]';
      expect(load({}).evaluate(neutral)).toEqual(['', [], '', undefined]);
    });

    it('finds no service on the prototype', () => {
      // With an underscore in front, as the fields of the factory have it, this name reads
      // `__proto__`, which a plain property access finds on an ordinary object although it is no
      // field of its own.
      expect(load().factory.getService('_proto__')).toBeUndefined();
    });

    it('validates the direct controls of a form again', () => {
      // Both validators read this variable when they run. It is null while the controls are built,
      // so they start out valid, and setting it later changes no status until a control is
      // validated again.
      let errors: object | null = null;
      const [direct, nested] = [new FormControl('', () => errors), new FormControl('', () => errors)];
      const form = new FormGroup({ direct, group: new FormGroup({ nested }) });
      const service = load().factory.eFormsFormlyService;
      errors = { late: true };
      // Without a form there is nothing to validate, and the call must simply return. Only a
      // missing argument throws, as the last line of the test expects.
      service.forceAllFieldsValidation({});
      service.forceAllFieldsValidation({ form });
      // The nested control still counts as valid because its validator has not run again. The form
      // is invalid through its direct control, whose new status is passed up to it.
      expect([form.valid, direct.valid, nested.valid]).toEqual([false, false, true]);
      expect(() => service.forceAllFieldsValidation(undefined)).toThrow(TypeError);
    });
  });
});
