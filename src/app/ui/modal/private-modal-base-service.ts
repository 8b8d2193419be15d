import { Injectable } from '@angular/core';
import { Subject, type Subscription } from 'rxjs';
import type { ModalStep } from './modal-step';

/**
 * The state shared by `MultiModalBaseService` and the container component. No other class should use it.
 *
 * | state   | open flag | stored container |
 * | closed  | false     | none             |
 * | opening | true      | none             |
 * | open    | true      | the container    |
 * | closing | false     | none             |
 */
@Injectable({ providedIn: 'root' })
export class PrivateModalBaseService {
  readonly OpenModalEvent$ = new Subject<ModalStep>();
  readonly backModalEvent$ = new Subject<unknown>();
  readonly closeModalStackEvent$ = new Subject<unknown>();
  readonly eventSubscriptions$: Subscription[] = [];

  /** The result of the container's handling of the latest event: true when it succeeded. */
  containerWork = Promise.resolve(false);

  private isModalContainerOpened = false;
  private modalContainer?: HTMLIonModalElement;

  triggerOpenModalEvent(step: ModalStep): Promise<boolean> {
    this.OpenModalEvent$.next(step);
    return this.containerWork;
  }

  triggerBackModalEvent(data: unknown): Promise<boolean> {
    this.backModalEvent$.next(data);
    return this.containerWork;
  }

  triggerCloseModalStackEvent(data: unknown): Promise<boolean> {
    this.closeModalStackEvent$.next(data);
    return this.containerWork;
  }

  getIsModalContainerOpened(): boolean {
    return this.isModalContainerOpened;
  }

  setIsModalContainerOpened(isOpened: boolean): void {
    this.isModalContainerOpened = isOpened;
  }

  getModalContainer(): HTMLIonModalElement | undefined {
    return this.modalContainer;
  }

  setModalContainer(container: HTMLIonModalElement): void {
    this.modalContainer = container;
  }

  /** From now on the container ignores all events, even while its closing animation runs. */
  modalDestroyed(): void {
    this.modalContainer = undefined;
    this.isModalContainerOpened = false;
    this.eventSubscriptions$.splice(0).forEach(subscription => subscription.unsubscribe());
  }
}
