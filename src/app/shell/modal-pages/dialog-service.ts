import { Injectable, inject } from '@angular/core';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { isRecordWith } from '@ui/modal/is-record-with';
import type { ModalStep } from '@ui/modal/modal-step';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import type { ValidationData } from '@ui/templates/validation/validation-data';

/** The action of the tapped button. There is none after a button without action, a swipe or a navigation. */
type DialogAnswer = Promise<ButtonActionData | undefined>;

type DialogOptions = Pick<ModalStep, 'opensWhileLocked'>;

export interface InfoModal extends InfoPictoTextData {
  /** Adds "SHARED.CONTACT-VELORA" as a second button. Its answer has the action `MODAL`. */
  contactButton?: boolean;
}

/**
 * The standard dialogs. Each call ends when its dialog has left the screen, and never fails.
 *
 * A double tap opens one dialog: a call for texts that are already shown waits for that dialog and gets no answer, so
 * that what follows an answer happens once.
 */
@Injectable({ providedIn: 'root' })
export class DialogService {
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly openDialogs = new Map<string, DialogAnswer>();

  /** An explanation with a close button and "C'est compris !". Any other field of the record may be added or replaced. */
  openInfoModal({ contactButton, ...content }: InfoModal): DialogAnswer {
    return this.openInfoPictoTextModal({
      navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
      ...(contactButton && {
        secondaryBottomBtnContent: 'SHARED.CONTACT-VELORA',
        secondaryBottombtnActionData: { action: ButtonAction.MODAL },
      }),
      ...content,
    });
  }

  /** Information or a question, with the buttons that the record names. */
  openInfoPictoTextModal(infoPictoTextData: InfoPictoTextData, options?: DialogOptions): DialogAnswer {
    return this.openOnce(['info', infoPictoTextData.title, infoPictoTextData.subtitle], async () => ({
      component: (await import('./info-picto-text-modal-page')).InfoPictoTextModalPage,
      componentProps: { infoPictoTextData },
      ...options,
    }));
  }

  /** How something ended. `ValidationModalPage` carries out the actions that navigate, and these give no answer. */
  openValidationModal(validationData: ValidationData, options?: DialogOptions): DialogAnswer {
    return this.openOnce(['result', validationData.title, validationData.text], async () => ({
      component: (await import('./validation-modal-page')).ValidationModalPage,
      componentProps: { validationData },
      ...options,
    }));
  }

  private openOnce(texts: (string | undefined)[], loadStep: () => Promise<ModalStep>): DialogAnswer {
    const key = JSON.stringify(texts);
    const open = this.openDialogs.get(key);
    if (open) {
      return open.then(() => undefined);
    }
    const answer = this.waitForAnswer(loadStep).finally(() => this.openDialogs.delete(key));
    this.openDialogs.set(key, answer);
    return answer;
  }

  private async waitForAnswer(loadStep: () => Promise<ModalStep>): DialogAnswer {
    try {
      const step = await this.multiModalBaseService.unlessPageChanges(loadStep());
      return step && (await this.multiModalBaseService.openStepAndWait(step, isRecordWith<ButtonActionData>('action')));
    } catch (failure) {
      Logger.failure('DialogService - waitForAnswer() - err', failure);
      return undefined;
    }
  }
}
