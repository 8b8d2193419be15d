import { GtmAnalyticsType } from './gtm-analytics-type';

type GtmValue = string | number | null | undefined;

/** Dimensions of an event, by name. */
export type GtmValues = Partial<Record<keyof typeof GtmAnalyticsType, GtmValue>>;

/** One dimension of an event. An empty value leaves the dimension as it is. */
export interface GtmAnalyticsItem {
  gtmAnalyticsType: GtmAnalyticsType;
  value: GtmValue;
}

/**
 * The items of one event, in the order written:
 * `sendEvent(gtmItems({ ToolName: GtmToolName.HOME, ToolCategory: GtmToolCategory.CONSULT }))`.
 */
export function gtmItems(values: GtmValues): GtmAnalyticsItem[] {
  return Object.entries(values).map(([name, value]) => ({
    gtmAnalyticsType: GtmAnalyticsType[name as keyof typeof GtmAnalyticsType],
    value,
  }));
}
