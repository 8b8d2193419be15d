/*
 * Derives from a file's rules who pays the first days, and words it for the details page.
 * getProfessionalStatusBlockData picks the type and its dates, datesLine turns those dates into
 * the line above the heading, and statusExplanation chooses the help text from the file itself,
 * not from the block. The small helpers at the end treat a rule of one day and a rule without an
 * end apart from a full period, so that the line and the row can each fall back on their own.
 */
import type { TranslateService } from '@ngx-translate/core';
import { isSameDay } from 'date-fns';
import { IncapacityKind } from '@core/model/indemnity/incapacity-kind';
import type { IndemnityDetails, IndemnityRule } from '@core/model/indemnity/indemnity-details';
import { IndemnityRuleType } from '@core/model/indemnity/indemnity-rule-type';
import { ProfessionalStatusType } from '@core/model/indemnity/professional-status-type';
import { DateUtils } from '@core/rules/date-utils';
import type { RowIndemnityData } from '../../components/row-indemnity-data';
import { isBirthOrAdoption, isFormer, lastRuleOf } from '../indemnity-rules';
import type { ProfessionalStatusBlock } from './indemnity-details-template-data';

const { carenceDay, guaranteedSalary } = IndemnityRuleType;
const pictogram = './assets/icons/icon_help_accent.svg';

const NO_SUPPORT = 'INDEMNITY-DETAIL.REMUNERATION.NO-SUPPORTED-TITLE';
const WAITING_PERIOD = 'INDEMNITY-DETAIL.REMUNERATION.DEPRIVATION-PERIOD';

/**
 * The gateway doesn't name the member's professional status, so the file's rules stand for it.
 *
 * | a waiting period                                              | self-employed |
 * | a guaranteed salary, or a birth or adoption without any rule  | employee      |
 * | only other rules                                              | unemployed    |
 */
export function getProfessionalStatusBlockData(
  file: IndemnityDetails,
  translateService: TranslateService,
): ProfessionalStatusBlock | null {
  const waitingPeriod = lastRuleOf(file, carenceDay);
  const salary = lastRuleOf(file, guaranteedSalary);
  // Checked first, so it wins over a salary: a waiting period from 1 to 14 March with a salary on
  // 5 March gives INDEPENDENT.
  if (waitingPeriod) {
    return {
      professionalType: ProfessionalStatusType.INDEPENDENT,
      title: NO_SUPPORT,
      ...datesOf(waitingPeriod),
      rowIndemnityData: { title: WAITING_PERIOD, ...describe(waitingPeriod, translateService), pictogram },
    };
  }
  // The dates of the other rules are not used. A file that starts on 1 March with such a rule on 9
  // March shows 1 March, as a single day.
  if (!salary && file.rules.length > 0) {
    return {
      professionalType: ProfessionalStatusType.UNEMPLOYED,
      title: NO_SUPPORT,
      startDate: file.startDate,
      endDate: null,
      rowIndemnityData: { title: WAITING_PERIOD, description: onDay(file.startDate, translateService), pictogram },
    };
  }
  // A birth or adoption without rules gets here with no salary, and then both dates are null and
  // the line of dates is empty.
  if (salary || isBirthOrAdoption(file)) {
    return {
      professionalType: ProfessionalStatusType.EMPLOYEE,
      title: 'INDEMNITY-DETAIL.REMUNERATION.EMPLOYER-TITLE',
      ...datesOf(salary),
      rowIndemnityData: { ...employeeRow(file, salary, translateService), pictogram },
    };
  }
  // No rules, and neither a birth nor an adoption: nothing tells who pays.
  return null;
}

/** The line above the block's heading: "Entre le 01/03/2026 et le 14/03/2026", "Le 01/03/2026", or nothing. */
export function datesLine({ startDate, endDate }: ProfessionalStatusBlock, translateService: TranslateService): string {
  const [start, end] = [startDate, endDate].map(date => DateUtils.toNumericDate(date));
  if (!start || !end) {
    // Covers a single day, whose endDate is null, and a rule without an end. Both show the start
    // day alone, and without a start the line is empty.
    return onDay(startDate, translateService) ?? '';
  }
  const between = translateService.instant('INDEMNITY-DETAIL.REMUNERATION.BETWEEN');
  return `${between} ${start} ${translateService.instant('INDEMNITY-DETAIL.REMUNERATION.AND')} ${end}`;
}

/** What the help button of the block explains. It speaks in the past once the file's last day is over. */
export function statusExplanation(file: IndemnityDetails): { title: string; subtitle: string } {
  const tense = (present: string, past: string) => (isFormer(file) ? past : present);
  if (file.reason === IncapacityKind.maternity) {
    return { title: 'INCAPACITY-MODALS.MATERNITY.TITLE', subtitle: 'INCAPACITY-MODALS.MATERNITY.TEXT' };
  }
  // The salary is looked up before the waiting period, the reverse of the order in
  // getProfessionalStatusBlockData, so a file with both gets the salary text here.
  if (lastRuleOf(file, guaranteedSalary) || isBirthOrAdoption(file)) {
    return {
      title: 'INCAPACITY-MODALS.GUARANTTEED-SALARY.TITLE',
      subtitle: tense('INCAPACITY-MODALS.GUARANTTEED-SALARY.TEXT', 'INCAPACITY-MODALS.GUARANTTEED-SALARY.TEXT-OLD'),
    };
  }
  return {
    title: 'INCAPACITY-MODALS.DEFICIENCY.TITLE',
    subtitle: lastRuleOf(file, carenceDay)
      ? tense('INCAPACITY-MODALS.DEFICIENCY.EMPLOYEE-TEXT', 'INCAPACITY-MODALS.DEFICIENCY.EMPLOYEE-TEXT-OLD')
      : tense('INCAPACITY-MODALS.DEFICIENCY.UNEMPLOYED-TEXT', 'INCAPACITY-MODALS.DEFICIENCY.UNEMPLOYED-TEXT-OLD'),
  };
}

function employeeRow(
  file: IndemnityDetails,
  salary: IndemnityRule | undefined,
  translateService: TranslateService,
): RowIndemnityData {
  // Must precede the salary row: an adoption with a salary from 1 to 14 March still shows the text
  // about three days, while its line of dates names the whole period.
  if (isBirthOrAdoption(file)) {
    return { title: 'INDEMNITY-DETAIL.3-DAYS', description: 'INDEMNITY-DETAIL.REMUNERATION.3-DAYS' };
  }
  if (file.reason === IncapacityKind.maternity) {
    return { title: 'INDEMNITY-DETAIL.REMUNERATION.MATERNITY', description: null };
  }
  return { title: 'INDEMNITY-DETAIL.REMUNERATION.GUARANTEED-SALARY', ...describe(salary, translateService) };
}

function datesOf(rule: IndemnityRule | undefined): Pick<ProfessionalStatusBlock, 'startDate' | 'endDate'> {
  // Dropping the end of a single day makes datesLine write 'Le 02/03/2026' instead of a period
  // from that day to itself.
  return { startDate: rule?.startDate ?? null, endDate: isSingleDay(rule) ? null : (rule?.endDate ?? null) };
}

/** The days of this rule alone, whatever other rules the file has. */
function describe(rule: IndemnityRule | undefined, translateService: TranslateService): RowIndemnityData {
  if (isSingleDay(rule)) {
    // This description is finished text, whereas the period below is a key with parameters that is
    // translated when shown.
    return { description: onDay(rule?.startDate, translateService) };
  }
  const [param1, param2] = [rule?.startDate, rule?.endDate].map(date => DateUtils.toNumericDate(date));
  // Both days are needed for the sentence. A salary that starts on 2 March without an end
  // therefore has no description, although datesLine still shows its first day.
  return param1 && param2
    ? { description: 'SHARED.FROM_PARAM_TO_PARAM', descriptionParams: { param1, param2 } }
    : { description: null };
}

function isSingleDay(rule: IndemnityRule | undefined): boolean {
  // Compares calendar days, so different hours on one day still make a single day. A rule without
  // an end is not one.
  return !!rule?.startDate && !!rule.endDate && isSameDay(rule.startDate, rule.endDate);
}

function onDay(date: Date | null | undefined, translateService: TranslateService): string | null {
  const day = DateUtils.toNumericDate(date);
  return day ? `${translateService.instant('INDEMNITY-DETAIL.THE')} ${day}` : null;
}
