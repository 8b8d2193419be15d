import { Injectable, inject } from '@angular/core';
import { RouterEvent } from '@angular/router';
import { ModalController } from '@ionic/angular/standalone';
import { Subject, filter, firstValueFrom } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { Logger } from '@core/logging/logger';
import { LockState, OPENS_WHILE_LOCKED } from '@core/store/lock-state';
import { PageChanges } from '../page-changes';
import type { LeftModalStep, ModalStep } from './modal-step';
import { MultiModalBaseComponent } from './multi-modal-base-component';
import { PrivateModalBaseService } from './private-modal-base-service';

type Dismissal = ReturnType<HTMLIonModalElement['onWillDismiss']>;

/**
 * Every modal screen and bottom sheet is a step in one container, which holds them as a stack. To show one and read its
 * answer:
 *
 * `const isConfirmed = await this.multiModalBaseService.openStepAndWait(step, value => value === true);`
 *
 * | what ends a step                              | steps it ends | answer of each      |
 * | `goBack(value)`, called by the step's screen  | the top one   | the value           |
 * | `closeAllModals(value)`                       | all           | the value           |
 * | swiped down, a tap beside it, a page change   | all           | none                |
 * | the lock                                      | all           | none                |
 *
 * Opening, going back and closing run one after the other, in the order in which they were asked for.
 */
@Injectable({ providedIn: 'root' })
export class MultiModalBaseService {
  /** Emits each step just before its component is created. */
  readonly modalEnterSubscription = new Subject<ModalStep>();
  /**
   * Emits the leave value of every step, while that step is still on screen. A closing container emits the value of its
   * last step once more. To wait for one particular step's answer, use `openStepAndWait`.
   */
  readonly modalLeaveSubscription = new Subject<unknown>();
  /** Each step that was on `modalEnterSubscription`, once, as soon as it has left the screen. */
  readonly stepLeaveSubscription = new Subject<LeftModalStep>();

  private readonly lockState = inject(LockState);
  private readonly modalController = inject(ModalController);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly pageChanges = inject(PageChanges);
  private readonly privateModalBaseService = inject(PrivateModalBaseService);

  private queue: Promise<unknown> = Promise.resolve();
  private lastContainer?: HTMLIonModalElement;
  /** The steps of the last container, the lowest first; each container has a list of its own. */
  private steps: ModalStep[] = [];
  private readonly screensOpenedOnTap = new Set<ModalStep['component']>();

  /**
   * Opens the step and gives its own answer once it has left the screen, so that what follows may open the next one.
   * A value that `isExpected` refuses is no answer.
   */
  async openStepAndWait<T>(step: ModalStep, isExpected: (value: unknown) => value is T): Promise<T | undefined> {
    // The same record may be open twice.
    const ownStep = { ...step };
    const left = firstValueFrom(this.stepLeaveSubscription.pipe(filter(({ step: leftStep }) => leftStep === ownStep)));
    const container = await this.openModalStep(ownStep);
    const value = container && (await left).value;
    return isExpected(value) && !(value instanceof RouterEvent) ? value : undefined;
  }

  /** The same for a step that a tap opens: until it has left, a second call for its screen opens nothing. */
  async openStepOnTap<T>(step: ModalStep, isExpected: (value: unknown) => value is T): Promise<T | undefined> {
    if (this.screensOpenedOnTap.has(step.component)) {
      return undefined;
    }
    this.screensOpenedOnTap.add(step.component);
    return this.openStepAndWait(step, isExpected).finally(() => this.screensOpenedOnTap.delete(step.component));
  }

  /**
   * Waits for a step's code to download. Gives nothing if the page has changed meanwhile: that would have closed the
   * step, which must not open over the next page.
   */
  async unlessPageChanges<T>(loading: Promise<T>): Promise<T | undefined> {
    const hasPageChanged = this.pageChanges.watch();
    const loaded = await loading;
    return hasPageChanged() ? undefined : loaded;
  }

  /** Gives the container that shows the step, or none when it could not be opened. Never fails. */
  openModalStep(step: ModalStep): Promise<HTMLIonModalElement | undefined> {
    this.privateModalBaseService.setIsModalContainerOpened(true);
    return this.inTurn(async () => {
      if (this.lockState.coversScreen() && !step.opensWhileLocked) {
        this.privateModalBaseService.setIsModalContainerOpened(!!this.getModalContainer());
        return undefined;
      }
      return this.getModalContainer() ? this.launchModalEvent(step) : this.initAndOpenMultiModalBaseContainer(step);
    });
  }

  /** Closes the top step. The container closes with its last step. */
  goBack(data?: unknown): void {
    this.leave(data, -1, () => this.privateModalBaseService.triggerBackModalEvent(data));
  }

  closeAllModals(data?: unknown): void {
    this.leave(data, 0, () => this.privateModalBaseService.triggerCloseModalStackEvent(data));
  }

  /** For a change of page. It also closes a step that is still opening, which would otherwise lie over the next page. */
  closeWithPage(event?: RouterEvent): void {
    this.leave(event, 0, () => this.privateModalBaseService.triggerCloseModalStackEvent(event), true);
  }

  /** True as soon as a step has been asked for. */
  getIsModalContainerOpened(): boolean {
    return this.privateModalBaseService.getIsModalContainerOpened();
  }

  /** The container, once it is fully open and `goBack` can act on it. */
  getModalContainer(): HTMLIonModalElement | undefined {
    return this.privateModalBaseService.getModalContainer();
  }

  private inTurn<T>(operation: () => Promise<T>): Promise<T> {
    const result = this.queue.then(operation);
    // The next operation must run even if this one fails.
    this.queue = result.catch(() => undefined);
    return result;
  }

  /**
   * The operation is queued before the value is emitted. A step that a subscriber opens at once is then pushed after
   * the closing step has been popped, and is not popped in its place.
   */
  private leave(
    data: unknown,
    firstStep: number,
    leaveScreen: () => Promise<unknown>,
    includesOpeningSteps = false,
  ): void {
    const meant = this.steps.slice(firstStep);
    void this.inTurn(async () => {
      // A second tap on the same button must close neither the step below nor the next container.
      if (this.steps.some(step => includesOpeningSteps || meant.includes(step))) {
        const steps = this.steps.splice(firstStep);
        await leaveScreen();
        this.reportLeft(steps, data);
      }
    });
    this.modalLeaveSubscription.next(data);
  }

  private reportLeft(steps: ModalStep[], value?: unknown): void {
    steps.reverse().forEach(step => this.stepLeaveSubscription.next({ step, value }));
  }

  /** Only the first step decides whether the container is a sheet. */
  private async initAndOpenMultiModalBaseContainer(step: ModalStep): Promise<HTMLIonModalElement | undefined> {
    await this.untilGone(this.lastContainer);
    // A container that closed after this step was requested has reset the open flag.
    this.privateModalBaseService.setIsModalContainerOpened(true);
    let container: HTMLIonModalElement | undefined;
    let dismissal: Dismissal;
    try {
      container = await this.modalController.create({
        component: MultiModalBaseComponent,
        htmlAttributes: { 'aria-label': 'Fenêtre' },
        cssClass: step.opensWhileLocked ? OPENS_WHILE_LOCKED : undefined,
        presentingElement: this.getPresentingElementIfNecessary(step),
        ...(this.isSheetModal(step) && {
          breakpoints: step.breakpoints,
          initialBreakpoint: hasRoomForPart() ? step.initialBreakpoint : Math.max(...step.breakpoints!),
          cssClass: 'background-opacity',
        }),
      });
      // A quick tap on the backdrop can dismiss the container while it is still being presented.
      dismissal = container.onWillDismiss();
      await container.present();
    } catch (failure) {
      Logger.failure('MultiModalBaseService - initAndOpenMultiModalBaseContainer() - err', failure);
      container?.remove();
      this.privateModalBaseService.modalDestroyed();
      return undefined;
    }
    this.useContainer(container, dismissal);
    return this.launchModalEvent(step);
  }

  private useContainer(container: HTMLIonModalElement, dismissal: Dismissal): void {
    const steps: ModalStep[] = [];
    this.steps = steps;
    this.lastContainer = container;
    this.privateModalBaseService.setModalContainer(container);
    void dismissal.then(async ({ data }) => {
      this.modalLeaveSubscription.next(data);
      if (container === this.getModalContainer()) {
        this.privateModalBaseService.modalDestroyed();
      }
      // The remaining steps were not closed by the app, so their openers get no answer.
      const dismissedSteps = steps.splice(0);
      await this.untilGone(container);
      this.reportLeft(dismissedSteps);
    });
  }

  private async launchModalEvent(step: ModalStep): Promise<HTMLIonModalElement | undefined> {
    const { steps } = this;
    const container = this.getModalContainer();
    steps.push(step);
    this.modalEnterSubscription.next(step);
    const isShown = await this.privateModalBaseService.triggerOpenModalEvent(step);
    if (!isShown && steps.at(-1) === step) {
      this.reportLeft(steps.splice(-1));
      if (steps.length === 0) {
        // Otherwise the member would be left with a blank modal.
        await this.privateModalBaseService.triggerCloseModalStackEvent(undefined);
      }
    }
    return container;
  }

  /** A new container is created only after the previous one has left the screen. */
  private async untilGone(container?: HTMLIonModalElement): Promise<void> {
    if (container?.isConnected) {
      await container.onDidDismiss();
    }
  }

  private isSheetModal({ breakpoints, initialBreakpoint }: ModalStep): boolean {
    return !!breakpoints?.length && !!initialBreakpoint && initialBreakpoint > 0;
  }

  /** On iOS a full modal is a card over the page; any other has no presenting element. */
  private getPresentingElementIfNecessary(step: ModalStep): HTMLElement | undefined {
    return this.mobileDataService.platformIsIOS() && !this.isSheetModal(step) ? this.getRouterOutlet() : undefined;
  }

  /** The root screen gives its page outlet this id. */
  private getRouterOutlet(): HTMLElement | undefined {
    return document.getElementById('ion-router-outlet-content') ?? undefined;
  }
}

/** On a small phone or with large text, part of the screen would show the title and the buttons of a sheet, and no choice. */
function hasRoomForPart(): boolean {
  const rem = parseFloat(getComputedStyle(document.documentElement).fontSize);
  return innerHeight >= 40 * rem;
}
