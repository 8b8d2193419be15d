import type { ActivatedRouteSnapshot, CanActivateChildFn, CanActivateFn } from '@angular/router';

/**
 * Refuses a route that was asked for as a modal step; `AppRouting` then opens its screen in the modal container.
 * Only the boolean counts: an address typed or opened from outside carries texts, and opens an ordinary page.
 */
export const asModalGuard: CanActivateFn & CanActivateChildFn = (route: ActivatedRouteSnapshot) =>
  (route.queryParams['asModal'] as unknown) !== true;
