import { GtmToolCategory, GtmToolFunctionality, GtmToolName } from '@shell/analytics/gtm-tracker';

/** The dimensions that the analytics events about appointments share. */
export const BOOKING_TOOL = {
  ToolName: GtmToolName.CONTACT,
  ToolFunctionality: GtmToolFunctionality.RDV,
  ToolCategory: GtmToolCategory.CONTACT,
};
