import { type GtmAnalyticsItem, gtmItems } from '@shell/analytics/gtm-analytics-item';
import { GtmToolCategory } from '@shell/analytics/gtm-tool-category';
import { GtmToolFunctionality } from '@shell/analytics/gtm-tool-functionality';
import { GtmToolName } from '@shell/analytics/gtm-tool-name';
import type { GtmToolStepName } from '@shell/analytics/gtm-tool-step-name';
import type { GtmToolValidation } from '@shell/analytics/gtm-tool-validation';

export interface OnboardingStep {
  ToolStepName: GtmToolStepName;
  ToolSubstepName?: string;
  ToolValidation?: GtmToolValidation;
}

/** What every event of the first visit tells, and its own step. */
export function onboardingEvent(step: OnboardingStep): GtmAnalyticsItem[] {
  return gtmItems({
    ToolName: GtmToolName.ONBOARDING,
    ToolFunctionality: GtmToolFunctionality.ONBOARDING,
    ToolCategory: GtmToolCategory.AFFILIATE_DATA,
    ...step,
  });
}
