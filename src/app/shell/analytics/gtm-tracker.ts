import { inject } from '@angular/core';
import { type GtmValues, gtmItems } from './gtm-analytics-item';
import { MobileAnalyticsService } from './mobile-analytics-service';

// For pages, which are loaded lazily. Code of the first download imports each enum from its own file.
export { GtmOriginClick } from './gtm-origin-click';
export { GtmToolCategory } from './gtm-tool-category';
export { GtmToolFunctionality } from './gtm-tool-functionality';
export { GtmToolName } from './gtm-tool-name';
export { GtmToolStep } from './gtm-tool-step';
export { GtmToolStepName } from './gtm-tool-step-name';
export { GtmToolValidation } from './gtm-tool-validation';

/**
 * Gives a function that sends one analytics event: the dimensions of `tool`, then those of the step, which win.
 *
 * `private readonly track = injectTracker({ ToolName: GtmToolName.HOME, ToolCategory: GtmToolCategory.CONSULT });`
 * `this.track({ ToolStepName: GtmToolStepName.REDIRECT });`
 */
export function injectTracker(tool: GtmValues = {}): (step?: GtmValues) => void {
  const mobileAnalyticsService = inject(MobileAnalyticsService);
  return step => mobileAnalyticsService.sendEvent(gtmItems({ ...tool, ...step }));
}
