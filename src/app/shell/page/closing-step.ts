import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/standalone';
import type { BasePage } from './base-page';
import { LateWrites } from './late-writes';
import type { ValidationData } from '@ui/templates/validation/validation-data';

/** Ends a flow whose request the fund has taken, so that the page underneath cannot send it a second time. */
@Injectable({ providedIn: 'root' })
export class ClosingStep {
  private readonly lateWrites = inject(LateWrites);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);

  /**
   * Shows the result over `page`. Its button, a swipe and the back button all make `route` the root page.
   *
   * A member who went back while the request was under way would send it again, so they are told too, where they are.
   */
  async show(page: BasePage, result: ValidationData, route: string): Promise<void> {
    const wasOnScreen = page.isOnScreen;
    await this.lateWrites.showTaken(result);
    if (wasOnScreen) {
      await this.leave(page, route);
    } else {
      page.whenOnScreen(() => this.leave(page, route));
    }
  }

  /** For a step of its own that has ended. A member whom a link has led elsewhere leaves `page` when they come back. */
  async leave(page: BasePage, route: string): Promise<void> {
    // A browser's back button closes the step by leaving the page underneath.
    const hasGoneBack = this.router.lastSuccessfulNavigation()?.trigger === 'popstate';
    if (page.isOnScreen || hasGoneBack) {
      await this.navController.navigateRoot(route, { replaceUrl: true });
    } else {
      page.whenOnScreen(() => this.leave(page, route));
    }
  }
}
