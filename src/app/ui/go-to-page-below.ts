import type { NavController } from '@ionic/angular/standalone';

/**
 * Goes back one page in Ionic's stack, or home when there is none. A step back in the browser's history would reopen the
 * page that the member has just left by Ionic's back arrow or the hardware button, because these add an entry to it.
 */
export async function goToPageBelow(navController: NavController): Promise<void> {
  if (!(await navController.pop())) {
    await navController.navigateRoot('/home');
  }
}
