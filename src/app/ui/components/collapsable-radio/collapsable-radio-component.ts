import { Component, inject, input } from '@angular/core';
import { MultiModalBaseService } from '../../modal/multi-modal-base-service';
import { ButtonComponent } from '../button-component';
import { PageComponent } from '../page-component';
import { RadioComponent } from '../radio/radio-component';
import type { CollapsableRadioData } from './collapsable-radio-data';

/**
 * A bottom sheet with one radio group; its buttons hand the group's record back to the opener. The choice is marked in
 * that record at once, so it also stays when the sheet is swiped away.
 */
@Component({
  selector: 'app-collapsable-radio',
  imports: [ButtonComponent, PageComponent, RadioComponent],
  template: `
    <app-page hasNoHeader isGrey [isWaiting]="!collapsableRadioData()">
      <app-radio [radioData]="collapsableRadioData()?.radioData" />
      <app-button [text]="collapsableRadioData()?.contentButton" (tapped)="closeModal()" />
      <div footer>
        <app-button [text]="collapsableRadioData()?.bottomButton" (tapped)="closeModal()" />
      </div>
    </app-page>
  `,
  styles: `
    app-radio {
      display: block;
      padding-top: 1.5rem;
    }
    /* On a short screen the choices scroll under the button, which stays in sight. */
    app-radio + app-button {
      --vl-rem: var(--vl-fitting-rem);
      position: sticky;
      bottom: calc(-1 * var(--vl-gap));
      z-index: 1;
      margin: 0.5rem 0 calc(-1 * var(--vl-gap));
      padding: 0.5rem var(--vl-gap) var(--vl-gap);
      background: var(--vl-page);
    }
  `,
  host: { class: 'ion-page' },
})
export class CollapsableRadioComponent {
  readonly collapsableRadioData = input<CollapsableRadioData | null>();
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  protected closeModal(): void {
    this.multiModalBaseService.goBack(this.collapsableRadioData()?.radioData);
  }
}
