import type { NavController } from '@ionic/angular/standalone';

/**
 * Goes back one page in Ionic's stack, and through the history only when the stack has none. Ionic's back arrow and the
 * hardware button add an entry to the history, so after them a step back in it would reopen the page just left.
 */
export async function goToPageBelow(navController: NavController): Promise<void> {
  if (!(await navController.pop())) {
    navController.back();
  }
}
