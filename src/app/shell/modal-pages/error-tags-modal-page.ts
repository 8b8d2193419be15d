import { Component, input } from '@angular/core';
import { BasePage } from '../page/base-page';
import { ErrorTagsComponent } from './error-tags-component';
import type { ErrorTagsData } from './error-tags-data';

/** Shows an error card. Only `ErrorCardsService` opens it. */
@Component({
  selector: 'app-error-tags-modal',
  imports: [ErrorTagsComponent],
  template: `<app-error-tags [inputErrorTagsData]="inputErrorTagsData()" />`,
})
export class ErrorTagsModalPage extends BasePage {
  readonly inputErrorTagsData = input.required<ErrorTagsData>();

  constructor() {
    super('modals/error-tags-modal');
  }
}
