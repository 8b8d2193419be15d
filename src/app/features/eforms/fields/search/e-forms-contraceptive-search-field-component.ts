import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { type Contraceptive, ContraceptiveType } from '@core/model/eforms/contraceptive';
import { EFormsContraceptiveService } from '@core/model/eforms/e-forms-contraceptive-service';
import type { Dto } from '@core/model/readers';
import { TextPipe } from '@ui/components/text-pipe';
import { readStoredRecord } from '../../data/stored-value';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import { FieldMessagesComponent } from '../field-messages-component';
import { SelectInputComponent, type SelectInputOption } from '../inputs/select-input-component';
import { EFormsSearchFieldComponent } from './e-forms-search-field-component';

const ALL_TYPES = '*';
const TYPE_OPTIONS = Object.entries(ContraceptiveType).map(([value, label]) => ({ value, label }));

/** A search field with a filter by kind of contraception. It has no wrapper, and shows its own label and messages. */
@Component({
  selector: 'app-e-forms-contraceptive-search-field',
  imports: [EFormsSearchFieldComponent, FieldMessagesComponent, SelectInputComponent, TextPipe],
  template: `
    @if (props.label) {
      <p class="C05AL">{{ props.label }}{{ props.required ? '&nbsp;*' : '' }}</p>
    }
    @if (props['methodFilter']) {
      <app-select-input
        [label]="'EFORMS.EFORMS-CONTRACEPTIVE-SEARCH.LABEL.TYPE' | text"
        [disabled]="props.disabled"
        [options]="typeOptions"
        [value]="shownType"
        (valueChange)="onTypeChange($event)"
      />
    }
    <app-e-forms-search-field
      list="contraceptive"
      [field]="field"
      [label]="'EFORMS.EFORMS-CONTRACEPTIVE-SEARCH.LABEL.CONTRACEPTIVE' | text"
      [placeholder]="'EFORMS.EFORMS-CONTRACEPTIVE-SEARCH.PLACEHOLDER' | text"
      [criteria]="{ type: searchedType }"
      [toStored]="withMethod"
    />
    <app-field-messages [field]="field" />
  `,
  styles: `
    p {
      padding: 0 0.25rem 0.5rem;
    }
    app-select-input {
      margin-bottom: var(--vl-gap);
    }
  `,
})
export class EFormsContraceptiveSearchFieldComponent extends BaseEFormsFieldType {
  private readonly eFormsContraceptiveService = inject(EFormsContraceptiveService);

  protected readonly typeOptions: SelectInputOption[] = [
    {
      value: ALL_TYPES,
      label: inject(TranslateService).instant('EFORMS.EFORMS-CONTRACEPTIVE-SEARCH.ALL-TYPES'),
      isDefault: true,
    },
    ...TYPE_OPTIONS,
  ];
  protected shownType = ALL_TYPES;
  /** A reopened field shows the kind of its stored item, but searches all kinds until the member chooses one. */
  protected searchedType?: ContraceptiveType;

  protected readonly withMethod = (item: Dto) =>
    this.eFormsContraceptiveService.mapToEformsContraceptive(item as Contraceptive);

  override ngOnInit(): void {
    super.ngOnInit();
    const storedType = readStoredRecord(this.formControl.value)?.['type'];
    this.shownType = TYPE_OPTIONS.find(({ label }) => label === storedType)?.value ?? ALL_TYPES;
  }

  protected onTypeChange(chosen: unknown): void {
    const option = TYPE_OPTIONS.find(({ value }) => value === chosen);
    this.shownType = option?.value ?? ALL_TYPES;
    this.searchedType = option?.label;
    this.storeAnswer('');
  }
}
