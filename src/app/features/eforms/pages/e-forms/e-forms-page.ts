import { NgTemplateOutlet } from '@angular/common';
import {
  Component,
  type DoCheck,
  ElementRef,
  Injector,
  NgZone,
  type TemplateRef,
  afterNextRender,
  inject,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { NavigationEnd } from '@angular/router';
import { FormlyConfig, type FormlyFieldConfig, FormlyForm, FormlyFormBuilder } from '@ngx-formly/core';
import { TranslateService } from '@ngx-translate/core';
import { type Observable, filter, forkJoin, map, of } from 'rxjs';
import type { ButtonActionData } from '@core/model/app/button-action';
import type { EFormDocument } from '@core/model/eforms/eform';
import { EFormSaveAction } from '@core/model/eforms/eform-save-action';
import { type Dto, unwrap } from '@core/model/readers';
import { Channel } from '@core/model/sign-in/channel';
import { escapeMarkup } from '@core/rules/escape-markup';
import { titleCase } from '@core/rules/title-case';
import { CurrentUserService } from '@core/store/current-user-service';
import type { GtmValues } from '@shell/analytics/gtm-analytics-item';
import {
  GtmOriginClick,
  GtmToolCategory,
  GtmToolStep,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { VIEW_DID_CHANGE } from '@shell/page/ignore-second-taps';
import { LateWrites } from '@shell/page/late-writes';
import { takeBackButton } from '@shell/page/take-back-button';
import { ButtonComponent } from '@ui/components/button-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { TileComponent } from '@ui/components/tile-component';
import { InfoPictoTemplateComponent } from '@ui/templates/info-picto/info-picto-template-component';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import type { ListLargeGroupItem } from '@ui/templates/list-large/list-large-data';
import { ListLargeTemplateComponent } from '@ui/templates/list-large/list-large-template-component';
import { EformsFileUploadComponentService } from '../../components/file-upload/eforms-file-upload-component-service';
import { EFormsCoreService } from '../../data/e-forms-core-service';
import { MobileEFormsService } from '../../data/mobile-e-forms-service';
import { getFirstSection, sectionIdOf } from '../../data/sections';
import { type FormOfMember, SetAsideAnswersService } from '../../data/set-aside-answers-service';
import { isRecord } from '../../data/stored-value';
import type { ChildDocumentToComplete, SubmissionResult } from '../../data/submission-result';
import { breakDownEForms, displaySummary } from '../../data/summary';
import {
  type SummaryRowArgs,
  completeListLargeGroupItem,
  concernedPersonOf,
  namedFilesOf,
} from '../../data/summary-rows';
import { checkFieldNames } from '../../fields/check-field-names';
import { EFORMS_DETAILS_TOOL } from '../../fields/e-forms-tool';
import { FormFieldTreeService } from '../../fields/form-field-tree-service';
import { provideEForms } from '../../fields/provide-e-forms';
import { askRulesAgain } from '../../fields/rules';
import { UNREADABLE } from '../../fields/types/e-forms-datetime-field-component';
import { EFormsServiceFactory, FUNCTION_LIBRARY } from '../../library/eforms-service-factory';
import { copyOf } from '../../library/script-values';
import { DraftKeeper } from './draft-keeper';
import { EFormsDialogs } from './e-forms-dialogs';
import { type EFormsPageState, createPageState } from './e-forms-page-state';
import { injectSwipeBackSwitch } from './swipe-back-switch';
import { UploadedFilePreviewService } from './uploaded-file-preview-service';

const PAGE_NAME = 'e-forms/forms';
const MAX_ROUNDS_PER_TURN = 5;

/**
 * A form of the gateway: its sections one by one, the summary if it asks for one, the sending screen, and then each
 * form that the gateway chains after it. `DraftKeeper` decides what becomes of a form that is left unsent.
 */
@Component({
  selector: 'app-e-forms',
  imports: [
    ButtonComponent,
    FormlyForm,
    InfoPictoTemplateComponent,
    ListLargeTemplateComponent,
    NgTemplateOutlet,
    PageComponent,
    TileComponent,
  ],
  providers: [provideEForms(), FUNCTION_LIBRARY],
  // The next section has its buttons where those of the one before were.
  host: { 'data-single-tap': 'bars' },
  templateUrl: './e-forms-page.html',
  styleUrl: './e-forms-page.scss',
})
export class EFormsPage extends BasePage implements DoCheck {
  private readonly eFormsCoreService = inject(EFormsCoreService);
  private readonly mobileEFormsService = inject(MobileEFormsService);
  private readonly eFormsServiceFactory = inject(EFormsServiceFactory);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly setAsideAnswers = inject(SetAsideAnswersService);
  private readonly uploads = inject(EformsFileUploadComponentService);
  private readonly filePreview = inject(UploadedFilePreviewService);
  private readonly draftKeeper = inject(DraftKeeper);
  private readonly lateWrites = inject(LateWrites);
  private readonly dialogs = inject(EFormsDialogs);
  private readonly formFieldTreeService = inject(FormFieldTreeService);
  private readonly formlyBuilder = inject(FormlyFormBuilder);
  private readonly formlyConfig = inject(FormlyConfig);
  private readonly translateService = inject(TranslateService);
  private readonly injector = inject(Injector);
  private readonly zone = inject(NgZone);
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly holdSwipeBack = injectSwipeBackSwitch();
  private readonly tracker = injectTracker(EFORMS_DETAILS_TOOL);
  private readonly confirmation = viewChild.required<TemplateRef<InfoPictoTextData>>('confirmation');

  protected state = this.createState();
  private readonly currentForm = this.eFormsCoreService.getCurrentForm();
  private readonly niss = this.currentUserService.getSelectedMember()?.userId;
  /** The page for which the member has left this one. */
  private destination?: string;
  private rounds = 0;

  constructor() {
    super(PAGE_NAME);
    // Not `ionViewWillLeave`: it also fires for a swipe that is given up, and it doesn't say where the member goes.
    this.router.events
      .pipe(
        filter(event => event instanceof NavigationEnd),
        map(({ urlAfterRedirects }) => urlAfterRedirects.slice(1).split(/[?#]/)[0]),
        takeUntilDestroyed(),
      )
      .subscribe(page => (this.isOnScreen ? this.onReturn() : this.withOwnSubjects(() => this.onLeave(page))));
    takeBackButton(
      this,
      () => this.leavingLosesAnswers || this.fileIsUploading(),
      () => this.backButtonClicked(),
    );
  }

  /** Ionic no longer refreshes a page that the member has left, so `onLeave` frees the swipe. */
  ngDoCheck(): void {
    this.holdSwipeBack(this.leavingLosesAnswers && !this.destination);
  }

  override init(): void {
    this.state = this.createState();
    this.state.currentForm = this.currentForm;
    this.uploads.resetFileUploadData();
    this.initFormPageData();
  }

  // ---- What the template shows

  protected getNavBarDetailsData(): NavBarDetailsData {
    const { currentForm, model, submitting } = this.state;
    const forWhom = `${this.translateService.instant('SHARED.FOR')} ${concernedPersonOf(model['ef'])}`;
    return {
      title: currentForm?.label ?? '',
      topTitle: model['ef'] && titleCase(forWhom),
      showNoActionBackButton: true,
      shouldUpperLeftButtonBeAnArrow: true,
      defaultBackUrl: this.backRoute,
      disableBackButtonWhenShowSkeleton: submitting,
    };
  }

  /** Angular would take a record of a script for a template, so it gets a copy that holds nothing but data. */
  protected getSubmitTemplate(): InfoPictoTextData {
    return copyOf(this.state.submitTemplate);
  }

  protected isAtTheEnd(): boolean {
    return !this.state.eFormsTemplateData.useSections || this.eFormsCoreService.isAtTheEnd(this.sectionContainer);
  }

  protected formHasASummary(): boolean {
    return displaySummary(this.state.prefilledForm);
  }

  protected fileIsUploading(): boolean {
    return this.uploads.fileIsUploading.value;
  }

  protected draftIsEnabled(): boolean {
    return !this.state.currentForm?.isDraftDisabled;
  }

  /**
   * This is asked at every key, so only the fields on the screen are looked at; the summary shows those of all sections. A
   * group whose answers do not go together may show no message, and the summary does not list every field. There the
   * button stays on, and `sendData` says why.
   */
  protected canSend(): boolean {
    const { currentSection, fields, form, showSummary } = this.state;
    const wrongFields = this.formFieldTreeService.getWrongFields(showSummary ? fields : currentSection?.fieldGroup);
    return !form.pending && !wrongFields.some(field => !field.fieldGroup && (!showSummary || this.isInSummary(field)));
  }

  /**
   * Formly announces each answer once the conditions have run. Only what is marked already is judged again: a new message
   * would move what the member is about to tap, and with a rule about a total, the "1" of "1200" is not wrong yet.
   * `finishAnswers` sees to the rest.
   *
   * What a rule writes is announced too. The rounds are limited, because one can write something else each time.
   */
  protected onAnswer(): void {
    if (this.rounds === 0) {
      this.zone.runOutsideAngular(() => setTimeout(() => (this.rounds = 0)));
    }
    if (this.rounds++ < MAX_ROUNDS_PER_TURN) {
      const { currentSection, form } = this.state;
      const fields = this.formFieldTreeService.getLeafFields(currentSection?.fieldGroup);
      askRulesAgain(
        fields.filter(({ formControl }) => formControl?.errors),
        form,
      );
    }
  }

  // ---- Loading

  private initFormPageData(): void {
    const { idForm, idDraft } = this.currentForm;
    if (!idForm) {
      void this.navigateRoot('/home');
      return;
    }
    this.state.eFormsTemplateData.idForm = idForm;
    if (idDraft) {
      this.initializeDocument(idDraft);
    } else {
      this.loadForm(
        this.eFormsCoreService.getPrefilledDocumentEForms(Channel.MOBILE, idForm),
        'EFormsPage - initFormPageData() - Error loading a pre-filled document, or creating a draft',
      );
    }
  }

  private initializeDocument(documentId: string): void {
    this.track({ ToolStep: GtmToolStep.START });
    this.state.eFormsTemplateData.idDocument = documentId;
    this.loadForm(
      this.eFormsCoreService.getDocumentEForms(Channel.MOBILE, documentId),
      'EFormsPage - initializeDocument() - getDocumentEForms',
    );
  }

  private loadForm(request: Observable<EFormDocument | undefined>, label: string): void {
    const { state } = this;
    // Looked up before the request: a draft that is saved meanwhile drops these answers, and the loaded form lacks them.
    const answers = this.setAsideAnswers.find(this.formOfMember);
    // A form that the lock has interrupted opens only with the files that were on their way.
    this.load(forkJoin([request, answers ? this.uploads.untilUploaded(answers) : of(true)]), {
      label,
      // The page may have begun another form in the meantime.
      next: ([document, isComplete]) => {
        if (state === this.state) {
          this.initForm(document, answers);
          return isComplete || this.dialogs.showMissingFile();
        }
        return undefined;
      },
      error: () => state === this.state && this.showLoadError(),
    });
  }

  private initForm(document: EFormDocument | undefined, answers: Dto | undefined): void {
    const { form, model } = document?.jsonForm ?? {};
    if (!Array.isArray(form) || !isRecord(model)) {
      throw new Error('The document lacks its form or its model');
    }
    this.state.prefilledForm = form;
    this.state.options.formState.holdsEarlierAnswers = !!(answers || this.state.eFormsTemplateData.idDocument);
    this.initializeEFormsLibrary(answers ? { ...model, ef: answers } : model);
    if (answers) {
      this.state.form.markAsDirty();
    }
    this.state.eFormsTemplateData.serviceIsLoading = false;
    this.state.formGenerated = true;
  }

  private initializeEFormsLibrary(model: object): void {
    const { state } = this;
    this.eFormsServiceFactory.eFormsConfigurationService.parseFormConfiguration(
      { model, fields: state.prefilledForm },
      state,
    );
    // Built before it is drawn, a faulty definition still ends in the load error, and conditions can hide the first section.
    this.formlyBuilder.buildForm(state.form, state.fields, state.model, state.options);
    checkFieldNames(state.fields, this.formlyConfig);
    // Nothing is outdated yet, but the answers in sections that are not shown have to be seen among their options.
    this.formFieldTreeService.forgetOutdatedAnswers(state.fields);
    this.eFormsCoreService.setUseSections(state.eFormsTemplateData.useSections);
    this.eFormsCoreService.setCurrentSectionId(getFirstSection(this.sectionContainer?.fieldGroup));
    this.saveCurrentSectionData();
  }

  private async showLoadError(): Promise<void> {
    this.state.formGenerated = false;
    this.state.eFormsTemplateData.serviceIsLoading = false;
    if (this.isOnScreen) {
      await this.dialogs.errorLoadEFormMessage();
      // However the message was closed, this page has nothing to show, and nothing to come back to.
      await this.navigateForward(this.mobileEFormsService.getEFormsListRoute(), { replaceUrl: true });
    }
  }

  // ---- Sections and summary

  protected showNextSection(): void {
    if (this.staysForUnreadableDate()) {
      return;
    }
    this.track({ ToolStepName: GtmToolStepName.NEXT, ToolStep: String(++this.state.pageNumber) });
    this.changeSection(() => this.eFormsCoreService.showNextSection(this.sectionContainer));
  }

  protected backButtonClicked(): void {
    // An upload that ends after its field is gone would be recorded nowhere.
    if (this.state.submitting || this.fileIsUploading()) {
      return;
    }
    if (this.state.showSummary) {
      // The member comes back to the last section, which now marks what it lacks.
      this.state.options.formState.hideEmptyRequiredFieldMesssage = false;
      this.showOrNotSummary(false);
    } else if (this.hasPreviousSection()) {
      this.showPreviousSection();
    } else {
      void this.navigateBack(this.backRoute);
    }
  }

  protected completeSummaryListLargeTemplate(): void {
    if (this.staysForUnreadableDate()) {
      return;
    }
    this.track({ ToolCategory: GtmToolCategory.CONSULT, ToolStepName: GtmToolStepName.RECAP });
    this.finishAnswers();
    // Formly first runs the conditions that the last answer has set off.
    setTimeout(() => {
      const { currentForm, model, prefilledForm } = this.state;
      const formLabel = currentForm?.label ?? '';
      const hasMail = !!this.currentUserService.getUser()?.email;
      this.state.listLargeData = {
        navBarDetailsData: { ...this.getNavBarDetailsData(), title: 'EFORMS-SUMMARY.TITLE', topTitle: formLabel },
        smallTitle: hasMail ? 'EFORMS-SUMMARY.INFORMATION' : 'EFORMS-SUMMARY.INFORMATION-WITHOUT-MAIL',
        listLargeGroupItem: completeListLargeGroupItem({
          formLabel,
          ef: model['ef'],
          pages: breakDownEForms(prefilledForm, this.formFieldTreeService),
          canPreviewFiles: this.uploads.getFileUploadedData().length > 0 && !currentForm?.idDraft,
        }),
      };
      this.showOrNotSummary(true);
    });
  }

  protected dividerClicked({ rowsLargeData }: ListLargeGroupItem): void {
    this.trackSummaryTap(GtmOriginClick.DIVIDER);
    this.redirectToRightEFormsSection(rowsLargeData?.[0]?.args);
  }

  protected uploadedFileNameClicked({ row, index }: { row: RowLargeData; index: number }): void {
    this.trackSummaryTap(GtmOriginClick.ROW);
    const files = namedFilesOf((row.args as SummaryRowArgs).field?.formControl?.value);
    this.submit(() => this.filePreview.show(files[index]), {
      label: 'EFormsPage - uploadedFileNameClicked() - Error lopening PDF',
      error: failure => this.showFailure(failure),
    });
  }

  /** The text would go with its box, and unlike a required date, an optional one is not asked for again. */
  private staysForUnreadableDate(): boolean {
    const wrongFields = this.formFieldTreeService.getWrongFields(this.state.currentSection?.fieldGroup);
    const stays = wrongFields.some(({ formControl, props }) => !props?.required && formControl?.hasError(UNREADABLE));
    if (stays) {
      void this.leadToUnreadableDate();
    }
    return stays;
  }

  /** On a long screen the date may be out of sight. */
  private async leadToUnreadableDate(): Promise<void> {
    await this.dialogs.invalidFieldsMessage();
    this.element.querySelector('app-date-input p:not([hidden] *)')?.scrollIntoView({ block: 'center' });
  }

  private showOrNotSummary(isShown: boolean): void {
    this.state.showSummary = isShown;
    this.startReadingAtTheTop();
  }

  private redirectToRightEFormsSection(args: SummaryRowArgs | undefined): void {
    if (args?.sectionID) {
      this.state.showSummary = false;
      this.changeSection(() => this.eFormsCoreService.setCurrentSectionId(args.sectionID));
    }
  }

  private isInSummary(field: FormlyFieldConfig): boolean {
    const rows = this.state.listLargeData?.listLargeGroupItem?.flatMap(group => group?.rowsLargeData ?? []);
    return !!rows?.some(({ args }) => (args as SummaryRowArgs | undefined)?.field === field);
  }

  private async leadToWrongAnswer(): Promise<void> {
    await this.dialogs.invalidFieldsMessage();
    const section = this.sectionContainer?.fieldGroup?.find(
      one => this.formFieldTreeService.getWrongFields([one]).length > 0,
    );
    if ((this.state.showSummary || section !== this.state.currentSection) && this.isOnScreen) {
      this.redirectToRightEFormsSection({ sectionID: sectionIdOf(section) ?? '' });
    }
  }

  private hasPreviousSection(): boolean {
    return this.eFormsCoreService.hasPreviousSection(this.sectionContainer);
  }

  private showPreviousSection(): void {
    this.track({ ToolStepName: GtmToolStepName.PREVIOUS, ToolStep: String(--this.state.pageNumber) });
    this.changeSection(() => this.eFormsCoreService.showPreviousSection(this.sectionContainer));
  }

  private changeSection(move: () => void): void {
    const { state } = this;
    this.finishAnswers();
    state.refreshForm = true;
    move();
    this.saveCurrentSectionData();
    setTimeout(() => {
      state.refreshForm = false;
      this.startReadingAtTheTop();
    });
  }

  private saveCurrentSectionData(): void {
    const { state } = this;
    const leftId = sectionIdOf(state.currentSection);
    if (leftId && !this.getSectionHasBeenVisited(leftId)) {
      state.visitedSectionIds.push(leftId);
    }
    const id = this.eFormsCoreService.getCurrentSectionId();
    state.currentSection = this.sectionContainer?.fieldGroup?.find(section => sectionIdOf(section) === id);
    const { nextButtonLabel, confirmButtonLabel } = state.currentSection?.props ?? {};
    state.nextButtonLabel = nextButtonLabel || this.translateService.instant('EFORMS.EFORMS.NEXT');
    state.confirmButtonLabel = confirmButtonLabel || this.thematicText('EFORMS.EFORMS.VALIDATE');
    state.options.formState.hideEmptyRequiredFieldMesssage = !this.getSectionHasBeenVisited(id);
  }

  private getSectionHasBeenVisited(id: string): boolean {
    return this.state.visitedSectionIds.includes(id);
  }

  // ---- Saving and sending

  protected saveDraft(): void {
    this.track({ ToolCategory: GtmToolCategory.SAVE, ToolStepName: GtmToolStepName.RECAP });
    this.finishAnswers();
    const { state, formOfMember } = this;
    this.submit(() => this.draftKeeper.saveDraftData(state, formOfMember), {
      label: 'EFormsPage - saveDraftData() - err',
      setLoading: isLoading => (state.saveDraftIsLoading = isLoading),
      next: () => {
        state.disableIonViewWillLeave = this.isOnScreen;
        // The list under a form that was opened automatically is a screen that the member has never seen.
        return this.navigateBack(this.mobileEFormsService.getEFormsContext()?.autoSelect ? this.backRoute : undefined);
      },
      receipt: () => undefined,
      error: () => {
        state.saveDraftIsLoading = false;
        return this.isOnScreen && this.dialogs.showCreationError();
      },
    });
  }

  protected sendData(): void {
    this.finishAnswers();
    if (this.state.form.pending || this.formFieldTreeService.getWrongFields(this.state.fields).length > 0) {
      void this.leadToWrongAnswer();
      return;
    }
    const { state, formOfMember } = this;
    const redirection = this.mobileEFormsService.getEFormsContext()?.eFormsPageBackNavigation || '/home';
    this.submit(() => this.startSubmission(), {
      label: 'EFormsPage - sendData() - Error when create document eForms',
      setLoading: isSubmitting => this.setSubmitting(state, isSubmitting),
      next: result => this.onSent(state, formOfMember, result, redirection),
      receipt: () => ({
        result: this.dialogs.buildLateConfirmation(state),
        // By now the current form is the next one of the chain, if there is one.
        page: this.currentForm.idForm ? PAGE_NAME : undefined,
      }),
      error: failure => {
        this.setSubmitting(state, false);
        return this.isOnScreen
          ? this.dialogs.showCreationError(failure)
          : this.draftKeeper.putAside(state, formOfMember);
      },
    });
  }

  private startSubmission(): Observable<SubmissionResult> {
    const { state } = this;
    this.track({
      ToolCategory: GtmToolCategory.SEND,
      ToolStepName: GtmToolStepName.COMPLETE,
      ToolStep: GtmToolStep.END,
    });
    const mail = escapeMarkup(this.currentUserService.getUser()?.email);
    const tile = this.thematicText('EFORMS.VALIDATE.TILE');
    const content = this.thematicText('EFORMS.VALIDATE.CONTENT');
    // Without an address the sentence would promise an e-mail to nobody.
    state.validationModalContent =
      !mail && content.includes('{{mail}}')
        ? this.translateService.instant('EFORMS.VALIDATE.CONTENT-WITHOUT-MAIL')
        : content.replace('{{mail}}', () => mail);
    state.validationModalTile = tile === '<NONE>' ? '' : tile;
    state.showSummary = false;
    return this.eFormsCoreService
      .createDocumentEForms(Channel.MOBILE, state.eFormsTemplateData.idForm, state.model['ef'], EFormSaveAction.Submit)
      .pipe(map(requireDocument));
  }

  private async onSent(
    state: EFormsPageState,
    form: FormOfMember,
    result: SubmissionResult,
    redirection: string,
  ): Promise<void> {
    this.setAsideAnswers.drop(form);
    state.eFormsTemplateData.idForm = '';
    if (state.eFormsTemplateData.idDocument) {
      // The list under a chain that is given up would still offer the draft.
      this.mobileEFormsService.modalEFormsLeaveSubscription.next(true);
    }
    if (state === this.state && !this.hasLeft) {
      this.mobileEFormsService.EnqueueNextForms(
        unwrap(result, 'childDocumentsToComplete') as ChildDocumentToComplete[],
      );
    }
    const lateConfirmation = this.dialogs.buildLateConfirmation(state);
    let answer: ButtonActionData | undefined;
    if (this.isOnScreen) {
      const confirm = () => this.dialogs.confirmSubmission(this.confirmation(), redirection);
      answer = await this.lateWrites.showTaken(lateConfirmation, confirm);
    } else {
      await this.lateWrites.showTaken(lateConfirmation);
    }
    // Recorded in every case: after unlocking, the app opens the current form, which must not be the one that was sent.
    const hasNextForm = this.recordNextForm();
    if (hasNextForm && this.isOnScreen) {
      this.init();
    } else {
      await this.navigateRoot(answer?.redirection ?? '/home');
    }
  }

  private recordNextForm(): boolean {
    // By now the queue may be that of another form.
    const next = this.hasLeft ? null : this.mobileEFormsService.DequeueNextForm();
    const { formId, docId: idDraft = null, label = null, isDraftDisabled = null } = next ?? {};
    Object.assign(this.currentForm, { idForm: formId ? String(formId) : null, idDraft, label, isDraftDisabled });
    return !!next;
  }

  private setSubmitting(state: EFormsPageState, isSubmitting: boolean): void {
    // A form that was sent is not shown again, not even while the page slides away.
    state.submitting = isSubmitting || !state.eFormsTemplateData.idForm;
    state.eFormsTemplateData.footerData.footerButtonIsLoading = isSubmitting;
  }

  // ---- Leaving and coming back

  private onLeave(destination: string): void {
    if (this.destination) {
      return;
    }
    this.destination = destination;
    this.holdSwipeBack(false);
    this.finishAnswers();
    void this.draftKeeper.saveDraftOrDeleteDocument(this.state, this.formOfMember, destination);
    if (this.hasLeft) {
      this.mobileEFormsService.ClearNextFormsQueue();
    }
  }

  /** A form that has been sent meanwhile is not shown again, and one that could not be loaded is loaded anew. */
  private onReturn(): void {
    this.uploads.followUploads();
    const hasForm = this.state.formGenerated && this.state.eFormsTemplateData.idForm;
    if (this.destination && !hasForm) {
      this.init();
    }
    this.destination = undefined;
  }

  // ---- Helpers

  private get sectionContainer(): FormlyFieldConfig | undefined {
    return this.state.fields[1];
  }

  private get leavingLosesAnswers(): boolean {
    const hasEarlierView = this.state.showSummary || this.hasPreviousSection();
    return this.state.submitting || (hasEarlierView && !this.draftIsEnabled());
  }

  /** The lock doesn't count: the member finds the form, or the next one, after the PIN. */
  private get hasLeft(): boolean {
    return !!this.destination && this.destination !== 'unlock';
  }

  private get backRoute(): string {
    return (
      this.mobileEFormsService.getEFormsContext()?.eFormsPageBackNavigation ||
      this.mobileEFormsService.getEFormsListRoute()
    );
  }

  private get formOfMember(): FormOfMember {
    const { idForm, idDraft } = this.currentForm;
    return { niss: this.niss, idForm, idDraft };
  }

  /**
   * Some fields store their text when they lose the focus, which a tap on a button doesn't take on every phone. An
   * answer that is no longer among the options of its field is forgotten, once the conditions have set those options.
   */
  private finishAnswers(): void {
    this.element.querySelector<HTMLElement>('input:focus, textarea:focus')?.blur();
    const { fields, form, options } = this.state;
    if (fields[0]?.parent) {
      options.checkExpressions?.(fields[0].parent);
    }
    this.formFieldTreeService.forgetOutdatedAnswers(fields);
    askRulesAgain(this.formFieldTreeService.getLeafFields(fields), form);
  }

  /** The button that was used is gone, so keyboards and screen readers go on from the top of the new view. */
  private startReadingAtTheTop(): void {
    const start = async () => {
      this.element.dispatchEvent(new Event(VIEW_DID_CHANGE));
      const scroller = await this.element.querySelector('ion-content')?.getScrollElement?.();
      scroller?.scrollTo(0, 0);
      if (!scroller?.matches(':focus-within')) {
        scroller?.focus();
      }
    };
    afterNextRender(start, { injector: this.injector });
  }

  private createState(): EFormsPageState {
    const sendingTitle =
      this.mobileEFormsService.computeTranslationKeyDependingThematic('EFORMS.EFORMS.SUBMIT-LOADING');
    return createPageState(this.eFormsServiceFactory, sendingTitle);
  }

  private thematicText(key: string): string {
    return this.mobileEFormsService.getTranslationDependingThematic(key);
  }

  private trackSummaryTap(OriginClick: GtmOriginClick): void {
    this.track({ ToolCategory: GtmToolCategory.COMPLETE_DATA, ToolStepName: GtmToolStepName.RECAP, OriginClick });
  }

  private track(step: GtmValues): void {
    this.tracker({ eFormsID: this.state.currentForm?.idForm, ...step });
  }
}

/** An answer that names no document has not taken the form. */
function requireDocument(result: SubmissionResult | null): SubmissionResult {
  if (!result?.id) {
    throw new Error('The answer names no document');
  }
  return result;
}
