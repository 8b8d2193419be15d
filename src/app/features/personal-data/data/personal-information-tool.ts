import { GtmToolFunctionality, GtmToolName } from '@shell/analytics/gtm-tracker';

/** The analytics dimensions of the member's file and of the screens that change it. */
export const PERSONAL_INFORMATION_TOOL = {
  ToolName: GtmToolName.MY_FOLDER,
  ToolFunctionality: GtmToolFunctionality.PERSONAL_INFORMATION,
};
