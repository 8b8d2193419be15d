import { GtmToolFunctionality, GtmToolName } from '@shell/analytics/gtm-tracker';

/** The analytics dimensions of all BIM pages. */
export const BIM_TOOL = { ToolName: GtmToolName.BIM, ToolFunctionality: GtmToolFunctionality.BIM };
