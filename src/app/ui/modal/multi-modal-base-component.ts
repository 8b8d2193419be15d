import { type AfterViewInit, Component, type Type, inject, signal, viewChild } from '@angular/core';
import { IonContent, IonModalToken, IonNav } from '@ionic/angular/standalone';
import type { Observable } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { PrivateModalBaseService } from './private-modal-base-service';

/**
 * The content of the modal container: the stack of its steps. Screens never place it themselves.
 *
 * - Ionic's swipe-back gesture is off, because it would remove a step without notifying the code that awaits its
 *   answer.
 * - At its last button, the Tab key begins again at the first element that can have the focus. That must not be a button
 *   of a lower step: it is hidden, and the focus would go to the page behind the modal.
 * - A sheet reaches below the screen's edge unless it is drawn up whole. The steps take the part that is in sight, so
 *   that their buttons and their last line can always be reached.
 */
@Component({
  selector: 'app-multi-modal-base',
  imports: [IonContent, IonNav],
  template: `<ion-content tabindex="0"><ion-nav [swipeGesture]="false" /></ion-content>`,
  host: { '[style.max-height.%]': '100 * partInSight()' },
})
export class MultiModalBaseComponent implements AfterViewInit {
  private readonly privateModalBaseService = inject(PrivateModalBaseService);
  private readonly container = inject(IonModalToken);
  private readonly nav = viewChild.required(IonNav);
  protected readonly partInSight = signal(this.container.initialBreakpoint ?? 1);

  constructor() {
    this.container.addEventListener('ionBreakpointDidChange', event => this.partInSight.set(event.detail.breakpoint));
  }

  ngAfterViewInit(): void {
    const { OpenModalEvent$, backModalEvent$, closeModalStackEvent$ } = this.privateModalBaseService;
    this.answer(OpenModalEvent$, step => this.openStep(step.component, step.componentProps));
    this.answer(backModalEvent$, data => this.backward(data));
    this.answer(closeModalStackEvent$, data => this.closeModalStack(data));
  }

  private answer<T>(event$: Observable<T>, work: (value: T) => Promise<boolean>): void {
    const shared = this.privateModalBaseService;
    shared.eventSubscriptions$.push(event$.subscribe(value => (shared.containerWork = work(value))));
  }

  private async openStep(component: Type<unknown>, componentProps?: Record<string, unknown>): Promise<boolean> {
    try {
      return await this.nav().push(component, componentProps, { animated: false });
    } catch (failure) {
      Logger.failure('MultiModalBaseComponent - openStep() - err', failure);
      return false;
    }
  }

  /** The only step has nothing to go back to: the container closes with it. */
  private async backward(data: unknown): Promise<boolean> {
    try {
      if (await this.nav().canGoBack()) {
        return await this.nav().pop({ animated: false });
      }
    } catch (failure) {
      Logger.failure('MultiModalBaseComponent - backward() - err', failure);
    }
    return this.closeModalStack(data);
  }

  private async closeModalStack(data: unknown): Promise<boolean> {
    const container = this.privateModalBaseService.getModalContainer();
    if (!container) {
      return false;
    }
    this.privateModalBaseService.modalDestroyed();
    try {
      return await container.dismiss(data);
    } catch (failure) {
      Logger.failure('MultiModalBaseComponent - closeModalStack() - err', failure);
      // The container's buttons no longer work at this point, so it must not stay on screen.
      container.remove();
      return false;
    }
  }
}
