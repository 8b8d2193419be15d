import { Component } from '@angular/core';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { EFormsSearchFieldComponent } from './e-forms-search-field-component';

// These field types differ only in their line of `SEARCH_LISTS`.

@Component({
  selector: 'app-e-forms-acupuncturist-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="acupuncturist" [field]="field" />`,
})
export class EFormsAcupuncturistSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-chiropractor-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="chiropractor" [field]="field" />`,
})
export class EFormsChiropractorSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-mms-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="mms" [field]="field" />`,
})
export class EFormsMmsSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-osteopath-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="osteopath" [field]="field" />`,
})
export class EFormsOsteopathSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-psychologist-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="psychologist" [field]="field" />`,
})
export class EFormsPsychologistSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-diets-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="diet" [field]="field" />`,
})
export class EFormsDietsSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-vaccin-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="vaccin" [field]="field" />`,
})
export class EFormsVaccinSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-allergy-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="allergy" [field]="field" />`,
})
export class EFormsAllergySearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-homeopathic-medicine-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="homeo" [field]="field" />`,
})
export class EFormsHomeopathicMedicineSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-diabete-medicine-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="diabete" [field]="field" />`,
})
export class EFormsDiabeteMedicineSearchFieldComponent extends BaseEFormsFieldType {}

@Component({
  selector: 'app-e-forms-smoking-cessation-medicine-search-field',
  imports: [EFormsSearchFieldComponent],
  template: `<app-e-forms-search-field list="smoking" [field]="field" />`,
})
export class EFormsSmokingCessationMedicineSearchFieldComponent extends BaseEFormsFieldType {}
