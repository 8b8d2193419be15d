import type { TranslateService } from '@ngx-translate/core';
import { differenceInCalendarDays, format, isValid } from 'date-fns';
import { belgianNow } from './belgian-time';
import { DateUtils } from './date-utils';

const BENEFITS_MONTH = /^(0[1-9]|1[0-2])-(20\d{2})$/;

/** The date texts of refund and indemnity rows. */
export class DateLabelUtils {
  /**
   * How long ago the date is, in words, up to `dayLimit` days; the row writes a member's name behind it:
   * "Il y a 3 jours - pour". With `isUntil`, the date ends a period: "Jusqu'à demain - pour".
   */
  static getDateInDays(
    translateService: TranslateService,
    date: Date | null | undefined,
    dayLimit?: number,
    isUntil = false,
  ): string {
    const param = this.getDateInWords(translateService, date, dayLimit, isUntil);
    return param && translateService.instant('SHARED.FOR-DASH-PARAM', { param });
  }

  /** The same for nobody in particular: "Il y a 3 jours". */
  static getDateInWords(
    translateService: TranslateService,
    date: Date | null | undefined,
    dayLimit?: number,
    isUntil = false,
  ): string {
    if (!date || !isValid(date)) {
      return '';
    }
    const hasFixedForm = !isUntil && dayLimit !== undefined && (date >= belgianNow() || dayLimit < 0);
    return hasFixedForm ? DateUtils.toNumericDate(date) : relativeLabel(translateService, date, dayLimit, isUntil);
  }

  /** "Indemnités d'avril", "Indemnités de mai". `month` is written "04-2024"; without it the date's month counts. */
  static getIndemnityPaymentMonthName(
    translateService: TranslateService,
    month: string | null | undefined,
    date?: Date | null,
  ): string {
    const knownMonth = month || (date && isValid(date) ? format(date, 'MM-yyyy') : '');
    const param = this.getBenefitsMonth(translateService, knownMonth, false).toLowerCase();
    const key = /^[aeyuio]/.test(param) ? 'BENEFITSCASH-INDEMNITY-PARAM' : 'BENEFITSCASH-OF-PARAM';
    return translateService.instant(`SHARED.REFUNDS.TYPES.${key}`, { param });
  }

  /** "Mars 2024" for "03-2024"; any other text stays as it is. */
  static getBenefitsMonth(translateService: TranslateService, text: string, withYear = true): string {
    const [, month, year] = BENEFITS_MONTH.exec(text) ?? [];
    if (!month) {
      return text;
    }
    const name: string = translateService.instant(`SHARED.MONTHS.${month}`);
    return withYear ? `${name} ${year}` : name;
  }

  static getShortDate(date: Date | null | undefined): string {
    return DateUtils.toNumericDate(date);
  }
}

function relativeLabel(
  translateService: TranslateService,
  date: Date,
  dayLimit: number | undefined,
  isUntil: boolean,
): string {
  const daysAgo = differenceInCalendarDays(belgianNow(), date);
  switch (daysAgo) {
    case 0:
      return translateService.instant(isUntil ? 'SHARED.UNTIL-TODAY' : 'SHARED.TODAY');
    case -1:
      return translateService.instant(isUntil ? 'SHARED.UNTIL-TOMORROW' : 'SHARED.TOMORROW');
    case 1:
      return translateService.instant('SHARED.DATE-IN-DAYS-1');
  }
  if (dayLimit !== undefined) {
    return daysAgo > 0 && daysAgo <= dayLimit
      ? translateService.instant('SHARED.DATE-IN-DAYS-N', { days: daysAgo })
      : DateUtils.toNumericDate(date);
  }
  return isUntil
    ? translateService.instant('SHARED.UNTIL-THE-PARAM', { value: DateUtils.toLongDate(date) })
    : DateUtils.toNumericDate(date);
}
