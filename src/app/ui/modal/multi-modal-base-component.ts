import { type AfterViewInit, Component, ElementRef, type Type, inject, signal, viewChild } from '@angular/core';
import { IonContent, IonNav } from '@ionic/angular/standalone';
import { Logger } from '../../core/logging/logger';
import { toJson } from '../../core/logging/to-json';
import { PrivateModalBaseService } from './private-modal-base-service';

/**
 * The content of the modal container: the stack of its steps. Screens never place it themselves.
 *
 * The swipe that goes back is off here: it would take a step away behind the back of whoever waits for its answer.
 */
@Component({
  selector: 'app-multi-modal-base',
  imports: [IonContent, IonNav],
  template: `<ion-content><ion-nav [swipeGesture]="false" /></ion-content>`,
  host: { '[style.max-height.%]': 'visiblePart() * 100' },
})
export class MultiModalBaseComponent implements AfterViewInit {
  private readonly privateModalBaseService = inject(PrivateModalBaseService);
  private readonly nav = viewChild.required(IonNav);
  protected readonly visiblePart = signal(1);
  private readonly element: HTMLElement = inject(ElementRef).nativeElement;

  ngAfterViewInit(): void {
    const m = this.element.closest('ion-modal');
    if (m?.initialBreakpoint) { queueMicrotask(()=>this.visiblePart.set(m.initialBreakpoint!)); m.addEventListener('ionBreakpointDidChange', e => this.visiblePart.set((e as any).detail.breakpoint)); }
    const shared = this.privateModalBaseService;
    shared.eventSubscriptions$.push(
      shared.OpenModalEvent$.subscribe(step => {
        shared.containerWork = this.openStep(step.component, step.componentProps);
      }),
      shared.backModalEvent$.subscribe(data => {
        shared.containerWork = this.backward(data);
      }),
      shared.closeModalStackEvent$.subscribe(data => {
        shared.containerWork = this.closeModalStack(data);
      }),
    );
  }

  private async openStep(component: Type<unknown>, componentProps?: Record<string, unknown>): Promise<boolean> {
    try {
      return await this.nav().push(component, componentProps, { animated: false });
    } catch (failure) {
      Logger.error('MultiModalBaseComponent - openStep() - err', toJson(failure));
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
      Logger.error('MultiModalBaseComponent - backward() - err', toJson(failure));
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
      Logger.error('MultiModalBaseComponent - closeModalStack() - err', toJson(failure));
      // Its buttons are dead by now, so it must not stay before the member.
      container.remove();
      return false;
    }
  }
}
