import { Injectable, type TemplateRef, inject } from '@angular/core';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { Dto } from '@core/model/readers';
import { DialogService } from '@shell/modal-pages/dialog-service';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import type { ValidationData } from '@ui/templates/validation/validation-data';
import { MobileEFormsService } from '../../data/mobile-e-forms-service';
import type { EFormsPageState } from './e-forms-page-state';

const ALERT = './assets/icons/icon_alert_accent.svg';
const CHECK = './assets/icons/icon_check_accent.svg';
const ERROR = './assets/icons/icon_error_primary.svg';

/** What the list and the form page ask and tell the member, in the words of the visit's thematic. */
@Injectable({ providedIn: 'root' })
export class EFormsDialogs {
  private readonly dialogService = inject(DialogService);
  private readonly mobileEFormsService = inject(MobileEFormsService);

  /** Nothing when the question is closed without a choice. */
  async askContinueOrNew(): Promise<'CONTINUE' | 'NEW_DEMAND' | undefined> {
    const answer = await this.dialogService.openInfoPictoTextModal({
      navBarDetailsData: { hasToManagedCloseModalInsteadOfBack: true },
      title: this.thematic('EFORMS.EFORMS-DRAFT.QUESTION-CONTINUE-OR-NEW'),
      description: this.thematic('EFORMS.EFORMS-DRAFT.DESCRIPTION-CONTINUE-OR-NEW'),
      primaryBottomBtnContent: 'SHARED.GO-ON',
      primaryBottombtnActionData: { action: ButtonAction.MODAL, args: { type: 'CONTINUE' } },
      secondaryBottomBtnContent: this.thematic('EFORMS.EFORMS-DRAFT.NEW-DEMAND'),
      secondaryBottombtnActionData: { action: ButtonAction.MODAL, args: { type: 'NEW_DEMAND' } },
    });
    return answer?.args?.type;
  }

  /** Nothing when the question is closed without a choice. */
  async askSaveOrDelete(): Promise<'SAVE_DRAFT' | 'DELETE_DRAFT' | undefined> {
    const answer = await this.dialogService.openValidationModal({
      title: this.thematic('EFORMS.EFORMS.TITLE'),
      pictogram: ALERT,
      text: this.thematic('EFORMS.EFORMS-DRAFT.QUESTION-EXIT'),
      primaryBottomBtnContent: this.thematic('EFORMS.EFORMS-DRAFT.SAVE'),
      btnActionData: { action: ButtonAction.OTHER, args: { type: 'SAVE_DRAFT' } },
      secondaryBottomBtnContent: this.thematic('EFORMS.EFORMS-DRAFT.DELETE'),
      secondarybtnActionData: { action: ButtonAction.OTHER, args: { type: 'DELETE_DRAFT' } },
    });
    return answer?.args?.type;
  }

  /** The answer of "Terminer" carries `redirection`. */
  confirmSubmission(
    content: TemplateRef<InfoPictoTextData>,
    redirection: string,
  ): Promise<ButtonActionData | undefined> {
    return this.dialogService.openInfoPictoTextModal({
      navBarDetailsData: { hideNavBar: true },
      title: this.thematic('EFORMS.VALIDATE.TITLE'),
      pictogram: CHECK,
      contentTemplate: content,
      primaryBottomBtnContent: 'SHARED.FINISH',
      primaryBottombtnActionData: { action: ButtonAction.CLOSE_MODAL_AND_NAVIGATE_ROOT, redirection },
    });
  }

  /** The words of `confirmSubmission`, for when the lock has taken away the page and its template. */
  buildLateConfirmation({ validationModalContent, validationModalTile }: EFormsPageState): ValidationData {
    return {
      title: this.thematic('EFORMS.VALIDATE.TITLE'),
      pictogram: CHECK,
      text: [validationModalContent, validationModalTile].map(text => (text ? `<p>${text}</p>` : '')).join(''),
      primaryBottomBtnContent: 'SHARED.FINISH',
    };
  }

  invalidFieldsMessage(): Promise<unknown> {
    return this.dialogService.openValidationModal({
      title: this.thematic('EFORMS.EFORMS.INVALID-FIELDS-TITLE'),
      pictogram: ERROR,
      text: this.thematic('EFORMS.EFORMS.INVALID-FIELDS-TEXT'),
      primaryBottomBtnContent: 'SHARED.UNDERSTOOD',
    });
  }

  errorLoadEFormMessage(): Promise<unknown> {
    return this.showError(ERROR, this.thematic('EFORMS.EFORMS.ERROR-ONLOAD'));
  }

  showStartEFormError(failure: unknown): Promise<unknown> {
    return this.showError(ALERT, messageOf(failure) ?? this.thematic('EFORMS.EFORMS.ERROR-ONLOAD'));
  }

  /** For a submission, and for a draft, that the gateway has not taken. */
  showCreationError(failure?: unknown): Promise<unknown> {
    return this.showError(ALERT, messageOf(failure) ?? this.thematic('EFORMS.EFORMS-CREATED.ERROR'));
  }

  /** For a file that was still on its way when the member left the form. */
  showMissingFile(): Promise<unknown> {
    return this.showError(ALERT, 'EFORMS.EFORMS-FILE-UPLOAD.NOT-SENT');
  }

  private showError(pictogram: string, text: string): Promise<unknown> {
    const title = this.thematic('EFORMS.EFORMS.TITLE');
    return this.dialogService.openValidationModal({ title, pictogram, text, primaryBottomBtnContent: 'SHARED.OK' });
  }

  private thematic(key: string): string {
    return this.mobileEFormsService.computeTranslationKeyDependingThematic(key);
  }
}

/** Not `firstGatewayDetail`: the root screen's card already shows those words. */
function messageOf(failure: unknown): string | undefined {
  const message: unknown = (failure as Dto | undefined)?.['error']?.errorMessage?.moreInformation?.errorMessage;
  return message && typeof message === 'string' ? message : undefined;
}
