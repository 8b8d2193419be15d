/*
 * Reads dates out of texts, writes them back in other forms, and compares and shifts them for
 * scripts that pass untyped values. Texts enter through readDate or readFields, and Dates leave
 * through fieldsOf and writeFields. The small factories above the class and the private ones at
 * its end bind a form to that path and wrap it in safe, so a failure gives a fallback such as
 * null, 0 or "". Some fields are built from earlier ones during construction, so their order
 * matters. Nothing is remembered between calls.
 */
import { Injectable, inject } from '@angular/core';
import { isEmpty, isFalsy, layOut, requireText, safe, toNumber, toText } from '../script-values';
import {
  type DateFields,
  type DateForm,
  FIRST_YEAR,
  fieldsOf,
  isBetween,
  readDate,
  readFields,
  toDateNumber,
  twoDigits,
  writeFields,
} from './date-texts';
import { QovTextService, chooser } from './qov-text-service';
import { QovTypeService } from './qov-type-service';

/** "Spetmbre" and "Nomvembre" are what the fund's other channels answer too, and scripts may compare with them. */
const MONTHS_FR = 'Janvier Février Mars Avril Mai Juin Juillet Août Spetmbre Octobre Nomvembre Décembre'.split(' ');
/**
 * Lower case for use inside a sentence, as in "5 mars 2024"; monthToFr answers with the
 * capitalised names.
 */
const MONTHS_FR_IN_TEXT = MONTHS_FR.map(name => name.toLowerCase());
const MONTHS_DE = 'Januar Februar März April Mai Juni Juli August September Oktober November Dezember'.split(' ');
/**
 * In the order of Date.getDay, with Sunday at 0.
 */
const WEEK_DAYS = ['SUN', 'MON', 'TUE', 'WED', 'THU', 'FRI', 'SAT'];
/**
 * Bounds dateToFr and dateToDe; the numeric writers check the lower bound FIRST_YEAR and no upper
 * one.
 */
const LAST_YEAR_IN_WORDS = 2100;
const DAY_MS = 86_400_000;

/**
 * Gives null for a text that fails to read, which adder, compareDdmmyyyy10 and the validity checks
 * test for.
 */
const dateReader = (form: DateForm) => safe(null, (value: unknown) => readDate(value, form));
/**
 * Hands the fields from the reader straight to the writer; an error in either gives "".
 */
const reformatter = (from: DateForm, to: DateForm) =>
  safe('', (value: unknown) => writeFields(readFields(value, from), to));
/**
 * charAt gives "" past the end, so an empty piece stays empty. For "05/12/2023" the day is "05",
 * hence jour10 is "0" and jour01 is "5".
 */
const characterOf = (piece: (value: unknown) => string, position: number) => (value: unknown) =>
  piece(value).charAt(position);
/**
 * The index counts from 0, as Date.getMonth does: 0 is January and 11 is December.
 */
const monthNamer = (names: string[]) =>
  safe('', (index: unknown) => (isBetween(index, 0, 11) ? names[toText(index) as `${number}`] : ''));
/**
 * A value that is no text makes requireText fail and so gives false. The patterns must stay
 * without the g flag, or test would carry its position over to the next call.
 */
const matcher = (pattern: RegExp) => safe(false, (value: unknown) => pattern.test(requireText(value)));

/** Dates for scripts. A date given as a text is dd/mm/yyyy unless the name of the function says otherwise. */
@Injectable({ providedIn: 'root' })
export class QovDtService {
  /**
   * The defaults call inject when an argument is left out, so the class can also be built by hand
   * with both services. The fields below use the services inside closures, not while they are
   * being initialised.
   */
  constructor(
    private readonly types: QovTypeService = inject(QovTypeService),
    private readonly texts: QovTextService = inject(QovTextService),
  ) {}

  /**
   * These three must stay above the single-digit readers, which take the functions as arguments
   * during construction.
   */
  readonly jour = this.pieceReader('day');
  readonly mois = this.pieceReader('month');
  readonly annee = this.pieceReader('year');
  /**
   * An empty year stays "" instead of being padded to "00"; "2024" gives "24".
   */
  readonly annee2 = (value: unknown) => this.annee(value) && this.annee(value).slice(-2).padStart(2, '0');
  readonly jour01 = characterOf(this.jour, 1);
  readonly jour10 = characterOf(this.jour, 0);
  readonly mois01 = characterOf(this.mois, 1);
  readonly mois10 = characterOf(this.mois, 0);
  /**
   * The name marks the decimal place: for 2024, annee0001 is "4", annee0010 "2", annee0100 "0" and
   * annee1000 "2".
   */
  readonly annee0001 = characterOf(this.annee, 3);
  readonly annee0010 = characterOf(this.annee, 2);
  readonly annee0100 = characterOf(this.annee, 1);
  readonly annee1000 = characterOf(this.annee, 0);

  /**
   * Anything but a number from 0 to 6 gives three spaces, so the result keeps its width of three.
   */
  readonly weekDayToString3 = (day: unknown) => (typeof day === 'number' && WEEK_DAYS[day]) || '   ';
  readonly monthToFr = monthNamer(MONTHS_FR);
  readonly monthToDe = monthNamer(MONTHS_DE);

  readonly yyyymmddToDate = dateReader('yyyymmdd');
  readonly yymmddToDate = dateReader('yymmdd');
  readonly yyyymmdd10ToDate = dateReader('yyyy-mm-dd');
  readonly ddmmyyyy10ToDate = dateReader('dd/mm/yyyy');
  readonly ddmmyyyyToDate = dateReader('ddmmyyyy');
  readonly nissToBirthDate = this.yymmddToDate;
  /**
   * 10000101 is the first day of the year 1000, the smallest date with eight digits. A smaller
   * number such as 9991231 would not fit the yyyymmdd form.
   */
  readonly numberToDate = safe(null, (value: unknown) =>
    toNumber(value) < 10000101 ? null : this.yyyymmddToDate(value),
  );

  readonly ddmmyyyy10ToDdmmyyyy = reformatter('dd/mm/yyyy', 'ddmmyyyy');
  readonly yyyymmddToDdmmyyyy = reformatter('yyyymmdd', 'ddmmyyyy');
  readonly yyyymmddToDdmmyyyy10Slash = reformatter('yyyymmdd', 'dd/mm/yyyy');
  readonly yyyymmdd10ToDdmmyyyy10Slash = reformatter('yyyy-mm-dd', 'dd/mm/yyyy');
  readonly ddmmyyyy10ToYyyymmdd = reformatter('dd/mm/yyyy', 'yyyymmdd');
  readonly ddmmyyyy10ToYyyymmdd10Dash = reformatter('dd/mm/yyyy', 'yyyy-mm-dd');
  readonly ddmmyyyy10ToNumber = safe(0, (value: unknown) => toDateNumber(readFields(value, 'dd/mm/yyyy')));

  readonly dateToNumber = safe(0, (date: unknown) => toDateNumber(this.writableFields(date)));
  readonly dateToYyyymmdd = this.dateWriter('yyyymmdd');
  readonly dateToDdmmyyyy = this.dateWriter('ddmmyyyy');
  readonly dateToDdmmyyyy10Slash = this.dateWriter('dd/mm/yyyy');
  readonly dateToDdmmyyyy10Dot = this.dateWriter('dd/mm/yyyy', '.');
  readonly dateToDdmmyyyy10Dash = this.dateWriter('dd/mm/yyyy', '-');
  readonly dateToYyyymmdd10Dash = this.dateWriter('yyyy-mm-dd');
  readonly dateToYyyymmdd10Dot = this.dateWriter('yyyy-mm-dd', '.');
  readonly dateToDdmmyyyy10 = safe('', (date: unknown, separator: unknown) =>
    writeFields(this.writableFields(date), 'dd/mm/yyyy', toText(separator)),
  );
  readonly dateToYyyymmdd10 = safe('', (date: unknown, separator: unknown) =>
    writeFields(this.writableFields(date), 'yyyy-mm-dd', toText(separator)),
  );
  /**
   * Uses the local clock and pads each part, as in "2024-03-05 09:05:07". It calls fieldsOf
   * directly, so the FIRST_YEAR limit of the other writers does not apply here.
   */
  readonly dateToYyyymmdd10Hhmmss = safe('', (date: unknown) => {
    // The getters of an invalid Date give NaN, which would otherwise end up in the text.
    if (!this.isValidDate(date)) {
      return '';
    }
    const time = [date.getHours(), date.getMinutes(), date.getSeconds()].map(twoDigits).join(':');
    return `${writeFields(fieldsOf(date), 'yyyy-mm-dd')} ${time}`;
  });

  readonly dateToFr = this.wordsWriter(MONTHS_FR_IN_TEXT);
  readonly dateToDe = this.wordsWriter(MONTHS_DE);
  /**
   * An unreadable text becomes null, which wordsWriter turns into "".
   */
  readonly ddmmyyyy10ToFr = (value: unknown) => this.dateToFr(this.ddmmyyyy10ToDate(value));
  readonly ddmmyyyy10ToDe = (value: unknown) => this.dateToDe(this.ddmmyyyy10ToDate(value));
  readonly mmyyyy7ToFr = this.monthWriter(MONTHS_FR_IN_TEXT);
  readonly mmyyyy7ToDe = this.monthWriter(MONTHS_DE);

  /**
   * Tests the shape alone, so "2024-99-99" passes here; isYyyymmdd10Dash also needs a date behind
   * the text.
   */
  readonly isYyyymmdd10DashFormat = matcher(/^\d{4}-\d\d-\d\d$/);
  readonly isDdmmyyyy10SlashFormat = matcher(/^\d\d\/\d\d\/\d{4}$/);
  /**
   * Reads the text and writes the date back: unless both texts are equal, the value did not name
   * that very day in this form.
   */
  readonly isYyyymmdd10Dash = safe(false, (value: unknown) => {
    const date = this.yyyymmdd10ToDate(value);
    return !!date && this.dateToYyyymmdd10Dash(date) === toText(value);
  });
  /**
   * The same round trip on the trimmed text, with 1900 as the earliest year: "31/12/1899" gives
   * false.
   */
  readonly isDdmmyyyy10Slash = safe(false, (value: unknown) => {
    const text = this.texts.trim(value);
    const date = this.ddmmyyyy10ToDate(text);
    return !!date && date.getFullYear() >= 1900 && this.dateToDdmmyyyy10Slash(date) === text;
  });

  /** The days from the first date to the second. Rounding takes out the hour of a change of the clocks. */
  readonly compareDdmmyyyy10 = (first: unknown, second: unknown) => {
    // An unreadable side gives null, and a second date before the first gives a negative number.
    // With a clock change on 31/03/2024, the 47 hours from 30/03/2024 to 01/04/2024 are 1.96 days
    // and round to 2.
    const [from, to] = [this.ddmmyyyy10ToDate(first), this.ddmmyyyy10ToDate(second)];
    return from && to && Math.round((to.getTime() - from.getTime()) / DAY_MS);
  };
  readonly minDdmmyyyy10 = this.dateChooser('all', -1);
  readonly maxDdmmyyyy10 = this.dateChooser('all', 1);
  readonly minValidDdmmyyyy10 = this.dateChooser('some', -1);
  readonly maxValidDdmmyyyy10 = this.dateChooser('some', 1);

  /**
   * setDate carries over into the next month and counts calendar days, so a day of 23 or 25 hours
   * does not shift the result.
   */
  readonly addDays = this.adder((date, count) => date.setDate(date.getDate() + count));
  /**
   * 29/02/2024 plus one year becomes 01/03/2025, because setFullYear lets a missing day run over.
   */
  readonly addYears = this.adder((date, count) => date.setFullYear(date.getFullYear() + count));
  /** The month is set within the date's own year first, so a day runs over as it would in that year. */
  readonly addMonths = this.adder((date, count) => {
    // Math.floor keeps the month set below within 0 to 11, also for negative counts. For
    // 30/11/2023 plus 3, years is 1 and the month 10 + 3 - 12 = 1; 30 February 2023 runs over to 2
    // March, and the year then gives 02/03/2024.
    const years = Math.floor((date.getMonth() + count) / 12);
    const year = date.getFullYear() + years;
    date.setMonth(date.getMonth() + count - 12 * years);
    date.setFullYear(year);
  });
  /**
   * An empty count is caught here, since after the multiplication adder could no longer tell it
   * from a number.
   */
  readonly addTrimesters = safe(null, (text: unknown, count: unknown) =>
    isEmpty(count) ? null : this.addMonths(text, 3 * toNumber(count)),
  );

  /** Counts years of 365 days. */
  readonly yearsAfter = (first: unknown, second: unknown) => {
    // Null is tested explicitly because 0 days is a valid answer. Math.floor rounds downwards, so
    // 364 days give 0 and -1 day gives -1.
    const days = this.compareDdmmyyyy10(first, second);
    return days === null ? null : Math.floor(days / 365);
  };

  /** Each item is an empty list that carries `date` and `ddmmyyyy10` as named properties. */
  readonly getQuartersList = safe([], (text: unknown, start: unknown, count: unknown) => {
    // A fraction counts as a whole quarter more, so 2.5 gives three items; NaN, Infinity, zero and
    // negative counts give an empty list.
    const length = Math.ceil(toNumber(count));
    if (!Number.isFinite(length) || length <= 0) {
      return [];
    }
    return Array.from({ length }, (_, index) => {
      // The start is an offset in quarters from the given date: start 1 and count 2 give the dates
      // 3 and 6 months later.
      const date = this.addTrimesters(text, toNumber(start) + index);
      return Object.assign([], { date, ddmmyyyy10: this.dateToDdmmyyyy10Slash(date) });
    });
  });

  readonly getFirstDayTrimestre = safe('', (value: unknown) => {
    // A falsy value stands for today.
    const day = requireText(value || this.dateToYyyymmdd(new Date()));
    // A month outside 01 to 12 counts as January. For "20240815" the month is 8 and 8 - (7 % 3) =
    // 7, so the result is "20240701".
    const month = /^(0[1-9]|1[0-2])$/.test(day.slice(4, 6)) ? toNumber(day.slice(4, 6)) : 1;
    return `${day.slice(0, 4)}${twoDigits(month - ((month - 1) % 3))}01`;
  });

  readonly age = (birth: unknown) => this.ageAtDate(birth, null);

  /** Lays the elapsed time out from 1970, so around a birthday it can differ from the calendar's answer. */
  readonly ageAtDate = safe(null, (birth: unknown, reference?: unknown) => {
    // Both sides may be a Date or a dd/mm/yyyy text; a reference of null or undefined means now.
    const [from, to] = [birth, reference ?? new Date()].map(value =>
      this.types.isDate(value) ? value : this.ddmmyyyy10ToDate(value),
    );
    // The year is read in UTC, as the elapsed time starts at 1970 in UTC and a local offset could
    // push it over a year's end. Ten years land in 1980 and give 10.
    return from && to && Math.abs(new Date(to.getTime() - from.getTime()).getUTCFullYear() - 1970);
  });

  /** Counts years of 365.25 days, so it is still false on some eighteenth birthdays. */
  readonly isAdult = safe(null, (birth: unknown) =>
    this.types.isDate(birth) ? Math.abs(Date.now() - birth.getTime()) / DAY_MS / 365.25 >= 18 : null,
  );

  readonly formatTimeString = (value: unknown) => {
    const digits = this.texts.onlyDigits(value);
    // The layout with a fixed zero comes first; the second is tried when the first gives nothing.
    return layOut(digits, '0#:##') || layOut(digits, '##:##');
  };

  /**
   * A Date object can hold NaN as its time, for example after parsing a bad text, so the type
   * alone is not enough.
   */
  private isValidDate(value: unknown): value is Date {
    return this.types.isDate(value) && !Number.isNaN(value.getTime());
  }

  /**
   * The gate for the numeric writers: null stands for no date, an invalid one, or a year before
   * FIRST_YEAR.
   */
  private writableFields(value: unknown): DateFields | null {
    return this.isValidDate(value) && value.getFullYear() >= FIRST_YEAR ? fieldsOf(value) : null;
  }

  /** Any text of ten characters is taken for dd/mm/yyyy, also "2024-03-15". */
  private pieceReader(field: keyof DateFields) {
    return safe('', (value: unknown) => {
      const text = this.types.isString(value) ? toText(value) : undefined;
      if (text?.length === 10) {
        // The pieces are cut out without a check, so "99/12/2023" gives the day "99".
        return { day: text.slice(0, 2), month: text.slice(3, 5), year: text.slice(6) }[field];
      }
      // Texts of other lengths go to the Date parser; an empty text or another type is passed on
      // and must itself be a valid Date.
      const date = text ? new Date(text) : value;
      return this.isValidDate(date) ? fieldsOf(date)[field] : '';
    });
  }

  private dateWriter(form: DateForm, separator?: string) {
    return safe('', (date: unknown) => writeFields(this.writableFields(date), form, separator));
  }

  private wordsWriter(months: string[]) {
    return safe('', (date: unknown) =>
      this.isValidDate(date) && isBetween(date.getFullYear(), FIRST_YEAR, LAST_YEAR_IN_WORDS)
        ? `${date.getDate()} ${months[date.getMonth()]} ${date.getFullYear()}`
        : '',
    );
  }

  private monthWriter(months: string[]) {
    return safe('', (value: unknown) => {
      // Adding a first day makes a full date of the month: "03/2024" is read as "01/03/2024" and
      // gives "mars 2024" in French.
      const date = isFalsy(value) ? null : this.ddmmyyyy10ToDate(`01/${toText(value)}`);
      return date ? `${months[date.getMonth()]} ${date.getFullYear()}` : '';
    });
  }

  private dateChooser(needed: 'all' | 'some', direction: 1 | -1) {
    // The winner is returned as the text that was passed in. The comparison gives the days from
    // best to next: times 1 a later date wins, times -1 an earlier one, and equal dates keep the
    // first.
    return chooser(
      value => this.ddmmyyyy10ToDate(value) !== null,
      needed,
      (next, best) => (this.compareDdmmyyyy10(best, next) ?? 0) * direction > 0,
    );
  }

  /**
   * The callback changes the Date in place; it is read from the text in this same call.
   */
  private adder(move: (date: Date, count: number) => void) {
    return safe(null, (text: unknown, count: unknown) => {
      const date = this.ddmmyyyy10ToDate(text);
      // A count of NaN or Infinity would turn the date into an invalid one, so it gives null
      // instead.
      if (!date || isEmpty(count) || !Number.isFinite(toNumber(count))) {
        return null;
      }
      move(date, toNumber(count));
      return date;
    });
  }
}
