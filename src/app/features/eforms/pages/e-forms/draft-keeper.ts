import { Injectable, inject } from '@angular/core';
import { type Observable, firstValueFrom, tap } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { Channel } from '@core/model/sign-in/channel';
import { MemberState } from '@core/store/member-state';
import { GtmToolStepName, GtmToolValidation, injectTracker } from '@shell/analytics/gtm-tracker';
import { isLoginPage } from '@shell/page/app-service';
import { PageSubjects, type PageVisit } from '@shell/page/page-subjects';
import { EformsFileUploadComponentService } from '../../components/file-upload/eforms-file-upload-component-service';
import { deleteDraft } from '../../data/delete-draft';
import { EFormsCoreService } from '../../data/e-forms-core-service';
import { MobileEFormsService } from '../../data/mobile-e-forms-service';
import { type FormOfMember, SetAsideAnswersService } from '../../data/set-aside-answers-service';
import { EFORMS_DETAILS_TOOL } from '../../fields/e-forms-tool';
import { EFormsDialogs } from './e-forms-dialogs';
import type { EFormsPageState } from './e-forms-page-state';

/**
 * Sees to it that no answer is lost when the member leaves a form that is not sent. It outlives the form page. A file
 * that is still on its way counts as an answer, and the draft is saved once it has arrived.
 *
 * | leaving for      | drafts are allowed                  | they are not                    |
 * | the lock         | changed answers are set aside       | the same                        |
 * | a sign-in page   | nothing                             | nothing                         |
 * | the maintenance  | changed answers are saved           | the form's document is deleted  |
 * | any other screen | the member is asked: save or delete | the same deletion               |
 */
@Injectable({ providedIn: 'root' })
export class DraftKeeper {
  private readonly eFormsCoreService = inject(EFormsCoreService);
  private readonly mobileEFormsService = inject(MobileEFormsService);
  private readonly setAsideAnswers = inject(SetAsideAnswersService);
  private readonly uploads = inject(EformsFileUploadComponentService);
  private readonly dialogs = inject(EFormsDialogs);
  private readonly memberState = inject(MemberState);
  private readonly pageSubjects = inject(PageSubjects);
  private readonly track = injectTracker(EFORMS_DETAILS_TOOL);

  saveDraftData(state: EFormsPageState, form: FormOfMember): Observable<unknown> {
    const { eFormsTemplateData: ids, model } = state;
    return this.eFormsCoreService.createDraftEForms(Channel.MOBILE, ids.idForm, model['ef'], form.niss).pipe(
      tap(idDocument => {
        recordDocument(state, ids.idDocument || (idDocument ?? ''));
        this.setAsideAnswers.drop(form);
        this.mobileEFormsService.modalEFormsLeaveSubscription.next(true);
      }),
    );
  }

  putAside(state: EFormsPageState, form: FormOfMember): void {
    if (state.form.dirty) {
      this.setAsideAnswers.putAside(form, state.model['ef']);
    }
  }

  /** `destination` is a page name, without its leading "/". Call this with the subjects of the form's page. */
  async saveDraftOrDeleteDocument(state: EFormsPageState, form: FormOfMember, destination: string): Promise<void> {
    const { idForm, idDocument } = state.eFormsTemplateData;
    if (!state.formGenerated || !idForm) {
      return;
    }
    if (this.uploads.fileIsUploading.value) {
      state.form.markAsDirty();
      this.uploads.letUploadsFinish(state.model['ef']);
    }
    if (destination === 'unlock') {
      this.putAside(state, form);
      return;
    }
    const isTakenCareOf = state.disableIonViewWillLeave || state.submitting;
    if (isTakenCareOf || isLoginPage(destination) || !(idDocument || state.form.dirty)) {
      return;
    }
    if (state.saveDraftIsLoading) {
      this.putAside(state, form);
    } else if (state.currentForm?.isDraftDisabled) {
      await this.deleteDocument(state, form);
    } else if (destination !== 'warnings') {
      await this.closePageAndShowValidationModal(state, form);
    } else if (state.form.dirty) {
      await this.saveOrPutAside(state, form, this.pageSubjects.current);
    }
  }

  private async closePageAndShowValidationModal(state: EFormsPageState, form: FormOfMember): Promise<void> {
    const session = this.memberState.sessionNumber;
    const visit = this.pageSubjects.current;
    const isDeleted = (await this.dialogs.askSaveOrDelete()) === 'DELETE_DRAFT';
    if (session !== this.memberState.sessionNumber) {
      return;
    }
    this.track({
      eFormsID: form.idForm,
      ToolStepName: GtmToolStepName.SAVE_DRAFT,
      ToolStep: String(state.pageNumber),
      ToolValidation: isDeleted ? GtmToolValidation.DELETE : GtmToolValidation.SAVE,
    });
    if (isDeleted) {
      // A member who comes back to the page finds the form without the answers.
      state.formGenerated = false;
      await this.deleteDocument(state, form);
    } else {
      await this.saveOrPutAside(state, form, visit);
    }
  }

  private async saveOrPutAside(state: EFormsPageState, form: FormOfMember, visit: PageVisit): Promise<void> {
    const session = this.memberState.sessionNumber;
    // Until the gateway has the draft, the list offers the form without it.
    this.putAside(state, form);
    const isComplete = await this.uploads.untilUploaded(state.model['ef']);
    if (session !== this.memberState.sessionNumber) {
      return;
    }
    try {
      await firstValueFrom(this.saveDraftData(state, form));
      if (!isComplete && session === this.memberState.sessionNumber) {
        await this.pageSubjects.runFor(visit, () => this.dialogs.showMissingFile());
      }
    } catch (failure) {
      Logger.failure('EFormsPage - saveDraftData() - err', failure);
      if (session === this.memberState.sessionNumber) {
        await this.pageSubjects.runFor(visit, () => this.dialogs.showCreationError());
      }
    }
  }

  /** A document that could not be deleted is still in the list, where the member can try again. */
  private async deleteDocument(state: EFormsPageState, form: FormOfMember): Promise<void> {
    const { idDocument } = state.eFormsTemplateData;
    this.setAsideAnswers.drop(form);
    if (!idDocument) {
      return;
    }
    try {
      await firstValueFrom(deleteDraft(this.eFormsCoreService, idDocument, form.niss));
      recordDocument(state, '');
      this.mobileEFormsService.modalEFormsLeaveSubscription.next(true);
    } catch (failure) {
      Logger.failure('EFormsPage - saveDraftOrDeleteDocument() - err', failure);
    }
  }
}

/** The current form follows, because it is what the app opens again after the lock. */
function recordDocument({ eFormsTemplateData, currentForm }: EFormsPageState, idDocument: string): void {
  eFormsTemplateData.idDocument = idDocument;
  if (currentForm) {
    currentForm.idDraft = idDocument || null;
  }
}
