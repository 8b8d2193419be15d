/*
 * Turns the member's data into the texts that analytics events carry. `GoogleTagAnalyticsService`
 * uses a result only where it is not null and the dimension is still unknown, and it also calls
 * `categorizeAge` for ages that come with an event.
 */
import { isAfter } from 'date-fns';
import { Sex } from '@core/model/member/member-data';
import { belgianNow } from '@core/rules/belgian-time';
import type { CurrentUser } from '@core/store/current-user';
import { GtmAnalyticsType } from './gtm-analytics-type';

const GENDERS: Record<number, string | undefined> = { [Sex.Male]: 'Man', [Sex.Female]: 'Woman' };

const AGE_CATEGORIES = [
  { upTo: 18, name: '0 - 18 years' },
  { upTo: 30, name: '18 - 30 years' },
  { upTo: 45, name: '30 - 45 years' },
  { upTo: 60, name: '45 - 60 ans' }, // the reports know this one by its French ending
  { upTo: Infinity, name: 'More than 60 years' },
];

/** What the signed-in member's file tells of them; null where it says nothing. */
export function memberDimensions(user: CurrentUser): Partial<Record<GtmAnalyticsType, string | null>> {
  const { age, federation, sex, dmg, isBim } = user;
  // Where a dimension has a list, as `dmg` does, its first entry alone decides. `isBim` is
  // compared with null so that false still gives 'NOT BIM'.
  return {
    [GtmAnalyticsType.ConnectionType]: user.connectionType || null,
    [GtmAnalyticsType.Platform]: user.platform || null,
    [GtmAnalyticsType.Federation]: federation ? String(federation) : null,
    [GtmAnalyticsType.Situation]: user.indemnityStatus || null,
    [GtmAnalyticsType.AgeCategory]: age ? categorizeAge(age) : null,
    [GtmAnalyticsType.Status]: user.isTitular ? 'Titular' : 'PACH',
    [GtmAnalyticsType.Gender]: sex ? (GENDERS[sex] ?? 'No gender') : null,
    [GtmAnalyticsType.DMG]: dmg?.length ? (isInOrder(dmg[0].endDate) ? 'In order' : 'Expired') : null,
    [GtmAnalyticsType.BIM_BO]: isBim == null ? null : isBim ? 'BIM' : 'NOT BIM',
    [GtmAnalyticsType.AC]: user.ACStatus || null,
    [GtmAnalyticsType.SMASituation]: user.SMAInsurancesStatus?.join(' / ') ?? null,
  };
}

export function categorizeAge(age: string | number): string {
  // The first limit that fits wins and limits are inclusive: 18 gives '0 - 18 years', 19 gives '18
  // - 30 years'. Text that is no number becomes NaN, fits no limit and is returned with ' years'
  // after it.
  return AGE_CATEGORIES.find(({ upTo }) => Number(age) <= upTo)?.name ?? `${age} years`;
}

function isInOrder(endDate?: Date): boolean {
  // A missing end date counts as expired.
  return !!endDate && isAfter(endDate, belgianNow());
}
