import { GtmToolFunctionality, GtmToolName } from '@shell/analytics/gtm-tracker';

/** The dimensions with which every analytics event of an open form starts. */
export const EFORMS_DETAILS_TOOL = {
  ToolName: GtmToolName.EFORMS,
  ToolFunctionality: GtmToolFunctionality.EFORMS_DETAILS,
};
