import { openExternal } from '@core/device/open-external';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { BasePage } from '@shell/page/base-page';

/** Opens the web page or the route that a button names. Any other action does nothing. */
export function followAction(page: BasePage, { action, redirection }: ButtonActionData = {}): void {
  if (redirection && action === ButtonAction.WEBSITE) {
    openExternal(redirection, '_blank');
  } else if (redirection && action === ButtonAction.REDIRECTION) {
    void page.navigateForward(redirection);
  }
}
