import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { PageSubjects } from './page-subjects';

/**
 * For a page that only answers a question of the page at `below`, and would lose the answer without it. Where that page
 * is missing, as after the lock or a reload, it is opened first.
 */
export function opensOver(below: string): CanActivateFn {
  return async (_route, { url }) => {
    const navController = inject(NavController);
    if (inject(PageSubjects).isGoingBack() || inject(Router).url === below) {
      return true;
    }
    await navController.navigateForward(below, { animated: false });
    return navController.navigateForward(url, { animated: false });
  };
}
