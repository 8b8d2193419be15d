import { FormGroup, PristineChangeEvent } from '@angular/forms';
import type { FormlyFieldConfig, FormlyFormOptions } from '@ngx-formly/core';
import type { Dto } from '@core/model/readers';
import type { InfoPictoTextData } from '@ui/templates/info-picto/info-picto-text-data';
import type { ListLargeData } from '@ui/templates/list-large/list-large-data';
import type { CurrentForm } from '../../data/current-form';
import type { EFormsServiceFactory } from '../../library/eforms-service-factory';

/**
 * What the page knows of one loaded form. It is also the `this` of the form's scripts, which read and change every
 * member by these names. So it is a plain record, and must never hold a service of the app: those lead to the tokens.
 */
export interface EFormsPageState {
  eFormsTemplateData: {
    serviceIsLoading: boolean;
    /** Empty once the form is sent. */
    idForm: string;
    /** The document that was loaded, or the draft that the first save has created. */
    idDocument: string;
    useSections: boolean;
    footerData: { footerButtonIsLoading: boolean };
  };
  currentForm?: CurrentForm;
  prefilledForm?: FormlyFieldConfig[];
  /** The parser sets these two. The values of the form are in `model.ef`. */
  fields: FormlyFieldConfig[];
  model: Dto;
  readonly form: FormGroup;
  readonly options: FormlyFormOptions;
  submitting: boolean;
  formGenerated: boolean;
  /** Takes the form off the screen for a moment. Built again, it shows what scripts have written into the model. */
  refreshForm: boolean;
  showSummary: boolean;
  saveDraftIsLoading: boolean;
  /** Leaving the page asks nothing. */
  disableIonViewWillLeave: boolean;
  /** Counts the sections for analytics. */
  pageNumber: number;
  /** The sections that the member has left at least once. */
  visitedSectionIds: string[];
  currentSection?: FormlyFieldConfig;
  nextButtonLabel?: string;
  confirmButtonLabel?: string;
  summaryButtonLabel: string;
  /** The two texts of the confirmation, as markup. */
  validationModalContent?: string;
  validationModalTile?: string;
  submitTemplate: InfoPictoTextData;
  listLargeData?: ListLargeData;
  readonly eFormsServiceFactory: EFormsServiceFactory;
}

/** Each form gets its own. With the form group and options of another, Formly would run that form's conditions. */
export function createPageState(eFormsServiceFactory: EFormsServiceFactory, sendingTitle: string): EFormsPageState {
  const state: EFormsPageState = {
    eFormsTemplateData: {
      serviceIsLoading: true,
      idForm: '',
      idDocument: '',
      useSections: true,
      footerData: { footerButtonIsLoading: false },
    },
    fields: [],
    model: {},
    submitting: false,
    formGenerated: false,
    refreshForm: false,
    showSummary: false,
    saveDraftIsLoading: false,
    disableIonViewWillLeave: false,
    pageNumber: 1,
    visitedSectionIds: [],
    summaryButtonLabel: 'SHARED.NEXT',
    submitTemplate: {
      navBarDetailsData: { hideNavBar: true },
      title: sendingTitle,
      pictogram: './assets/icons/icon_sent_accent.svg',
    },
    form: createFormGroup(),
    options: { formState: { hideEmptyRequiredFieldMesssage: true } },
    eFormsServiceFactory,
  };
  // Formly draws a form also when it could not build it, and would then trust everything that a script has put there.
  for (const name of ['form', 'options', 'eFormsServiceFactory']) {
    Object.defineProperty(state, name, { writable: false, configurable: false });
  }
  return state;
}

/**
 * Once changed, the form stays dirty. Angular counts only enabled controls, so locking a corrected block would make the
 * form look untouched, and leaving it would lose the correction without a question.
 */
function createFormGroup(): FormGroup {
  const form = new FormGroup({});
  form.events.subscribe(event => event instanceof PristineChangeEvent && event.pristine && form.markAsDirty());
  return form;
}
