import { inject } from '@angular/core';
import { type CanActivateFn, Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import { PageSubjects } from './page-subjects';

/**
 * For a page that only answers a question of the page that its route names as `below`, and would lose the answer without
 * it. Where that page is missing, as after the lock or a reload, it is opened first.
 */
export const opensOver: CanActivateFn = async ({ data }, { url }) => {
  const navController = inject(NavController);
  if (inject(PageSubjects).isGoingBack() || inject(Router).url === data['below']) {
    return true;
  }
  await navController.navigateForward(data['below'], { animated: false });
  return navController.navigateForward(url, { animated: false });
};
