import type { AbstractControl, ValidationErrors } from '@angular/forms';
import type { ConfigOption } from '@ngx-formly/core';
import { IbanValidator } from '@core/rules/iban-validator';
import { rememberFindings } from './rules';
import { EFormsContraceptiveSearchFieldComponent } from './search/e-forms-contraceptive-search-field-component';
import {
  EFormsAcupuncturistSearchFieldComponent,
  EFormsAllergySearchFieldComponent,
  EFormsChiropractorSearchFieldComponent,
  EFormsDiabeteMedicineSearchFieldComponent,
  EFormsDietsSearchFieldComponent,
  EFormsHomeopathicMedicineSearchFieldComponent,
  EFormsMmsSearchFieldComponent,
  EFormsOsteopathSearchFieldComponent,
  EFormsPsychologistSearchFieldComponent,
  EFormsSmokingCessationMedicineSearchFieldComponent,
  EFormsVaccinSearchFieldComponent,
} from './search/search-field-types';
import { EFormsCheckboxFieldComponent } from './types/e-forms-checkbox-field-component';
import { EFormsDatetimeFieldComponent } from './types/e-forms-datetime-field-component';
import { EFormsFieldTypeAmountComponent } from './types/e-forms-field-type-amount-component';
import { EFormsFieldTypeSectionComponent } from './types/e-forms-field-type-section-component';
import { EFormsFileUploadFieldTypeComponent } from './types/e-forms-file-upload-field-type-component';
import { EFormsHelpFieldComponent } from './types/e-forms-help-field-component';
import { EFormsLabelFieldComponent } from './types/e-forms-label-field-component';
import { EFormsRadioFieldComponent } from './types/e-forms-radio-field-component';
import { EFormsSelectFieldComponent } from './types/e-forms-select-field-component';
import { EFormsTextareaFieldComponent } from './types/e-forms-textarea-field-component';
import { EFormsTileFieldTypeComponent } from './types/e-forms-tile-field-type-component';
import { validateGroupsOnce } from './validate-groups-once';
import { EFormsFieldWrapperComponent } from './wrappers/e-forms-field-wrapper-component';
import { EFormsHelpWrapperComponent } from './wrappers/e-forms-help-wrapper-component';
import { EFormsSubSectionWrapperComponent } from './wrappers/e-forms-sub-section-wrapper-component';
import {
  EFormsHorizontalSeparatorWrapperComponent,
  EFormsLabelWrapperComponent,
  EFormsLineBreakWrapperComponent,
  EFormsLinkWrapperComponent,
  EFormsTextWrapperComponent,
  EFormsTitleDocumentWrapperComponent,
  EFormsValidatorVisualWrapperComponent,
} from './wrappers/presentation-wrappers';

/** The types that show their errors through the field wrapper, unless a definition names wrappers of its own. */
const WRAPPED_TYPES = {
  checkbox: EFormsCheckboxFieldComponent,
  radio: EFormsRadioFieldComponent,
  textarea: EFormsTextareaFieldComponent,
  select: EFormsSelectFieldComponent,
  datetime: EFormsDatetimeFieldComponent,
  input: EFormsLabelFieldComponent,
  amount: EFormsFieldTypeAmountComponent,
  tile: EFormsTileFieldTypeComponent,
  help: EFormsHelpFieldComponent,
  fileUpload: EFormsFileUploadFieldTypeComponent,
  psychologist: EFormsPsychologistSearchFieldComponent,
  osteopath: EFormsOsteopathSearchFieldComponent,
  chiropractor: EFormsChiropractorSearchFieldComponent,
  mms: EFormsMmsSearchFieldComponent,
  acupuncturist: EFormsAcupuncturistSearchFieldComponent,
  diet: EFormsDietsSearchFieldComponent,
  vaccin: EFormsVaccinSearchFieldComponent,
  allergy: EFormsAllergySearchFieldComponent,
  homeo: EFormsHomeopathicMedicineSearchFieldComponent,
  smoking: EFormsSmokingCessationMedicineSearchFieldComponent,
  diabete: EFormsDiabeteMedicineSearchFieldComponent,
};

const WRAPPERS = {
  eFormsFieldWrapper: EFormsFieldWrapperComponent,
  eFormsHelp: EFormsHelpWrapperComponent,
  eFormsSubSection: EFormsSubSectionWrapperComponent,
  eFormsHorizontalSeparator: EFormsHorizontalSeparatorWrapperComponent,
  eFormsLabel: EFormsLabelWrapperComponent,
  eFormsLineBreak: EFormsLineBreakWrapperComponent,
  eFormsLink: EFormsLinkWrapperComponent,
  eFormsText: EFormsTextWrapperComponent,
  eFormsTitleDocument: EFormsTitleDocumentWrapperComponent,
  eFormsValidatorVisual: EFormsValidatorVisualWrapperComponent,
};

/** What form definitions may name. These names are the contract with the server. */
export const eFormsConfig: ConfigOption = {
  types: [
    ...Object.entries(WRAPPED_TYPES).map(([name, component]) => ({
      name,
      component,
      wrappers: ['eFormsFieldWrapper'],
    })),
    { name: 'contraceptive', component: EFormsContraceptiveSearchFieldComponent },
    {
      name: 'eFormsSection',
      component: EFormsFieldTypeSectionComponent,
      wrappers: [
        'eFormsSubSection',
        'eFormsValidatorVisual',
        'eFormsLineBreak',
        'eFormsHorizontalSeparator',
        'eFormsLabel',
      ],
    },
  ],
  wrappers: Object.entries(WRAPPERS).map(([name, component]) => ({ name, component })),
  extensions: [
    { name: 'validate-groups-once', extension: validateGroupsOnce },
    { name: 'remember-findings', extension: rememberFindings },
  ],
  validators: [{ name: 'iban', validation: validateIban }],
  validationMessages: [
    { name: 'iban', message: 'IBAN-VALIDATOR.INVALID' },
    { name: 'max', message: 'EFORMS.EFORMS-FIELD.MAX' },
    { name: 'min', message: 'EFORMS.EFORMS-FIELD.MIN' },
  ],
};

/** Only "required" refuses an empty field. */
function validateIban({ value }: AbstractControl): ValidationErrors | null {
  return !value || IbanValidator.isValid(String(value)) ? null : { iban: true };
}
