/*
 * Carries the facts of a waiting period or a notice period from a coverage card to a page of its
 * own, by way of the URL. One side turns a card into query parameters and leaves out what is
 * empty; the other reads the parameters back and keeps only values of the expected form. The
 * values read can then fill the texts of a prepared question or, as plain date strings, one of the
 * two page templates. Nothing is kept between calls, so the URL is the sole carrier.
 */
import type { Params } from '@angular/router';
import { type SmaCoverageType, getSmaCoveragesEnum } from '@core/model/policy/sma-coverage-type';
import { DateUtils } from '@core/rules/date-utils';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import type { TimelineTemplateData } from '@ui/templates/timeline/timeline-template-data';
import type { Translate } from '@ui/translate';
import { formulaLabel } from './insurance-kinds';
import { DAY, POLICY_NUMBER, textMatching } from './query-values';
import type { CoverageCard } from './sma-insurance-details';

/** The dates are written dd/mm/yyyy. */
export interface SmaPreavisQueryParams {
  /**
   * For a notice period this is the day the cover ends; for a waiting period it is the day the
   * contract starts.
   */
  endDate?: string;
  coverageType?: SmaCoverageType;
  policyNum?: string;
}

export interface SmaStageQueryParams extends SmaPreavisQueryParams {
  startDate?: string;
}

const INSURANCE_DETAILS = '/personal-data/sma/insurance-details';
const BUTTONS = { primaryBottomBtnContent: 'SHARED.UNDERSTOOD', secondaryBottomBtnContent: 'SHARED.CONTACT-VELORA' };

export function stageQueryParams({ currentCoverage, policy }: CoverageCard): SmaStageQueryParams {
  // The last option in the list is the one described. Without options both dates are missing and
  // drop out of the result.
  const option = currentCoverage.options?.at(-1);
  return withoutEmptyValues({
    startDate: DateUtils.toNumericDate(option?.subscriptionDate),
    endDate: DateUtils.toNumericDate(option?.contractStartDate),
    coverageType: currentCoverage.type,
    policyNum: policy?.policyNum,
  });
}

export function preavisQueryParams({ currentCoverage, policy }: CoverageCard): SmaPreavisQueryParams {
  return withoutEmptyValues({
    endDate: DateUtils.toNumericDate(policy?.resiliation?.endDate),
    coverageType: currentCoverage.type,
    policyNum: policy?.policyNum,
  });
}

/** Anybody can write a link, so a value of another form counts as missing. */
export function readDelayQueryParams(query: Params): SmaStageQueryParams {
  // All four keys are present here, with undefined for a missing value, whereas the functions that
  // build a query leave such keys out.
  return {
    startDate: textMatching(DAY, query['startDate']),
    endDate: textMatching(DAY, query['endDate']),
    coverageType: getSmaCoveragesEnum(query['coverageType']),
    policyNum: textMatching(POLICY_NUMBER, query['policyNum']),
  };
}

/** The values for the prepared question about a waiting period or a notice period. */
export function questionParameters({ coverageType, policyNum }: SmaPreavisQueryParams, translate: Translate) {
  // Missing values become empty texts, so both placeholders can be filled in either case.
  return { coverage: coverageType ? translate(formulaLabel(coverageType)) : '', reason: policyNum ?? '' };
}

export function initTimeLineTemplateDate(startDate: string, endDate: string): TimelineTemplateData {
  // Both dates are shown exactly as received, so the caller has to deal with a missing one first.
  return {
    navBarDetailsData: { title: 'INFORMATION-SMA-COVER.DELAY.HEADER', defaultBackUrl: INSURANCE_DETAILS },
    pictogram: './assets/icons/icon_hour_accent.svg',
    isCenter: true,
    mainTitle: 'INFORMATION-SMA-COVER.DELAY.TITLE-INFO',
    timelinesData: [
      {
        pictogram: './assets/icons/icon_hour_accent.svg',
        text: startDate,
        description: 'INFORMATION-SMA-COVER.DELAY.FIRST-CARD.TITLE-INFO',
        pictoStyle: 'start',
        backgroundColor: 'light-accent',
      },
      {
        pictogram: './assets/icons/icon_check_accent.svg',
        text: endDate,
        description: 'INFORMATION-SMA-COVER.DELAY.SECOND-CARD.TITLE-INFO',
        pictoStyle: 'end',
        backgroundColor: 'light-accent',
      },
    ],
    ...BUTTONS,
  };
}

export function initInfoPictoTextTemplateData(endDate: string): InfoPictoTextData {
  // Unlike the waiting period, this page needs one date: the day on which the cover stops.
  return {
    navBarDetailsData: { title: 'INFORMATION-SMA-COVER.PREAVIS.HEADER', defaultBackUrl: INSURANCE_DETAILS },
    pictogram: './assets/icons/icon_check_accent.svg',
    title: 'INFORMATION-SMA-COVER.PREAVIS.TITLE-INFO',
    contacts: [
      {
        pictogram: './assets/icons/icon_help_alt_accent.svg',
        text: 'INFORMATION-SMA-COVER.PREAVIS.FIRST-CARD.TITLE-2',
      },
      {
        pictogram: './assets/icons/icon_cross_accent.svg',
        text: endDate,
        description: 'INFORMATION-SMA-COVER.PREAVIS.SECOND-CARD.TITLE-INFO',
      },
    ],
    ...BUTTONS,
  };
}

/** Ionic would write a missing value into the URL as "undefined". */
function withoutEmptyValues(query: Params): Params {
  // The test is for any falsy value, so an empty text goes as well as undefined. A 0 or false
  // would vanish too, which matters if a parameter of another type is added.
  return Object.fromEntries(Object.entries(query).filter(([, value]) => value));
}
