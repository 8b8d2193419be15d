import { Component } from '@angular/core';
import { MessageComponent } from '@ui/components/message-component';
import { RowAmountComponent } from '@ui/components/row-amount/row-amount-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { SkeletonLinesComponent } from '@ui/components/skeleton-lines-component';
import { PeriodComponent } from './period-component';
import { RowIndemnityComponent } from './row-indemnity-component';

/** The outline of an incapacity file, while it is being read. */
@Component({
  selector: 'app-indemnity-details-skeleton',
  imports: [
    MessageComponent,
    PeriodComponent,
    RowAmountComponent,
    RowGroupComponent,
    RowIndemnityComponent,
    RowLargeComponent,
    SkeletonLinesComponent,
  ],
  template: `
    <app-message class="start band">
      <app-skeleton-lines [widths]="[30, 70]" />
      <app-period />
    </app-message>
    <app-skeleton-lines class="texts" [widths]="[80, 40, 60, 35]" />
    <app-row-group><app-row-amount /><app-row-amount /><app-row-amount /><app-row-amount /></app-row-group>
    <app-skeleton-lines class="texts" [widths]="[30, 100, 100, 70, 35]" />
    <app-row-group><app-row-amount /><app-row-amount /></app-row-group>
    <app-skeleton-lines class="texts" [widths]="[40, 70]" />
    <app-row-group><app-row-large showSkeletonRow /><app-row-large showSkeletonRow /></app-row-group>
    <app-skeleton-lines class="texts" [widths]="[40, 60]" />
    <app-row-group><app-row-indemnity /></app-row-group>
  `,
  styles: `
    :host {
      display: block;
    }
    app-message app-skeleton-lines {
      width: 100%;
    }
    .texts {
      padding: 1.5rem calc(var(--vl-gap) + 0.25rem) 0;
    }
  `,
  host: { role: 'status', 'aria-label': 'Chargement' },
})
export class IndemnityDetailsSkeletonComponent {}
