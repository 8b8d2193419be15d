import { Directive } from '@angular/core';
import type { ViewDidLeave, ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, Subject, takeUntil } from 'rxjs';
import { BasePage } from '@shell/page/base-page';
import type { LoadOptions } from '@shell/page/page-requests';

/** A page that reads again each time it is shown, and therefore drops its reads when another page covers it. */
@Directive()
export abstract class ReloadingPage extends BasePage implements ViewWillEnter, ViewDidLeave {
  private readonly left = new Subject<void>();

  abstract ionViewWillEnter(): void;

  /** `ionViewWillLeave` would be too early: Ionic also calls it for a swipe back that is then given up. */
  ionViewDidLeave(): void {
    this.left.next();
  }

  protected loadWhileShown<T>(request: Observable<T>, options: LoadOptions<T>): void {
    this.load(request.pipe(takeUntil(this.left)), options);
  }
}
