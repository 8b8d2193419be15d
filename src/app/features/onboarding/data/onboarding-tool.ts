import { GtmToolCategory, GtmToolFunctionality, GtmToolName } from '@shell/analytics/gtm-tracker';

/** The dimensions that every analytics event of the onboarding has. */
export const ONBOARDING_TOOL = {
  ToolName: GtmToolName.ONBOARDING,
  ToolFunctionality: GtmToolFunctionality.ONBOARDING,
  ToolCategory: GtmToolCategory.AFFILIATE_DATA,
};
