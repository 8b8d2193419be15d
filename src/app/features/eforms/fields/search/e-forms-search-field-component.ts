import { Component, type TemplateRef, computed, inject, input, viewChild } from '@angular/core';
import { type Observable, map } from 'rxjs';
import type { PagedSearchResult } from '@core/model/eforms/search-results';
import type { Dto } from '@core/model/readers';
import { readStoredRecord } from '../../data/stored-value';
import { VeloraWebApiService, type WebApiSearchCriteria } from '../../data/velora-web-api-service';
import { BaseEFormsFieldType } from '../base-e-forms-field-type';
import {
  type AsyncDataProvider,
  type AsyncDataResult,
  AsyncSelectInputComponent,
} from '../inputs/async-select-input-component';
import { rememberLast } from '../remember-last';
import { EFormsMedicineItemComponent } from './e-forms-medicine-item-component';
import { EFormsPractitionerItemComponent } from './e-forms-practitioner-item-component';
import { SEARCH_LISTS, type SearchList, compareItems, criteriaOf } from './search-lists';

const PAGE_SIZE = 25;

/** The body of every search field: it searches one of the fund's lists, and holds the chosen item as a JSON text. */
@Component({
  selector: 'app-e-forms-search-field',
  imports: [AsyncSelectInputComponent, EFormsMedicineItemComponent, EFormsPractitionerItemComponent],
  template: `
    <ng-template #itemTemplate let-item>
      @let row = searchList().rowInputs(item);
      @if (searchList().row === 'practitioner') {
        <app-e-forms-pratitioner-item
          [lastName]="row['lastName']"
          [firstName]="row['firstName']"
          [address]="row['address']"
          [zipcode]="row['zipcode']"
          [locality]="row['locality']"
          [aggregationNumber]="row['aggregationNumber']"
        />
      } @else {
        <app-e-forms-medicine-item
          [name]="row['name']"
          [cnk]="row['cnk']"
          [laboratory]="row['laboratory']"
          [packing]="row['packing']"
          [type]="row['type']"
        />
      }
    </ng-template>
    <app-async-select-input
      popperHeight="12.5rem"
      [field]="field"
      [label]="label() ?? props.label"
      [placeholder]="placeholder() ?? props.placeholder"
      [required]="props.required"
      [disabled]="props.disabled"
      [invalid]="isInvalid"
      [asyncDataProvider]="asyncDataProvider()"
      [value]="itemOf(answer)"
      (valueChange)="onValueChange($event)"
    />
  `,
})
export class EFormsSearchFieldComponent extends BaseEFormsFieldType {
  readonly list = input.required<keyof typeof SEARCH_LISTS>();
  /** These two replace the texts of the definition. */
  readonly label = input<string>();
  readonly placeholder = input<string>();
  /** Narrows the search further. */
  readonly criteria = input<WebApiSearchCriteria>();
  /** What is kept of the chosen item. */
  readonly toStored = input<(item: Dto) => unknown>(item => item);

  private readonly veloraWebApiService = inject(VeloraWebApiService);
  private readonly itemTemplate = viewChild.required<TemplateRef<{ $implicit: Dto }>>('itemTemplate');

  protected readonly itemOf = rememberLast(readStoredRecord);
  protected readonly searchList = computed((): SearchList => SEARCH_LISTS[this.list()]);
  protected readonly asyncDataProvider = computed((): AsyncDataProvider<Dto> => ({
    provider: (page, pageSize, text) => this.search(page, pageSize, text),
    computeLabel: this.searchList().label,
    pageSize: PAGE_SIZE,
    itemTemplate: this.itemTemplate(),
    compare: (one, other) => compareItems(this.searchList().comparedBy, one, other),
  }));

  protected onValueChange(item: Dto | undefined): void {
    this.storeAnswer(item && JSON.stringify(this.toStored()(item)));
  }

  private search(page: number, pageSize: number, text: string): Observable<AsyncDataResult<Dto>> {
    const { operation, criteria } = this.searchList();
    const result: Observable<PagedSearchResult> = this.veloraWebApiService[operation](
      { page, pageSize },
      { ...criteriaOf(text), ...criteria, ...this.criteria() },
    );
    return result.pipe(map(({ moreData, mappedData }) => ({ moreData, data: mappedData })));
  }
}
