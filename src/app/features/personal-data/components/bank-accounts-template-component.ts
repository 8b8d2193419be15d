import { Component, input, output } from '@angular/core';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import type { BankAccountsRows } from '../data/bank-accounts-rows';
import type { MandateType } from '../data/bank-mandates';

/** The account that refunds are paid to, and the direct debits. Without rows it says that they could not be read. */
@Component({
  selector: 'app-bank-accounts-template',
  imports: [PageComponent, RowGroupComponent, RowLargeComponent, UnavailableLineComponent],
  template: `
    <app-page isGrey [header]="navBarDetailsData()">
      @if (rows(); as rows) {
        <app-row-group
          label="BANK-ACCOUNTS.REFUND-ACCOUNTS.TITLE"
          description="BANK-ACCOUNTS.REFUND-ACCOUNTS.DESCRIPTION"
        >
          <app-row-large
            [isTappable]="rows.account.isTappable"
            [rowLargeData]="rows.account.row"
            (click)="rows.account.isTappable ? modifyMutualityAccountEvent.emit() : null"
          />
        </app-row-group>
        <app-row-group label="BANK-ACCOUNTS.MANDATES.TITLE" description="BANK-ACCOUNTS.MANDATES.DESCRIPTION">
          @for (mandate of rows.mandates; track $index) {
            <app-row-large
              [isTappable]="!!mandate.type"
              [rowLargeData]="mandate.row"
              (click)="mandateClicked(mandate.type)"
              (pictoBtnClickedEvent)="mandateClicked(mandate.type)"
            />
          }
        </app-row-group>
      } @else {
        <app-unavailable-line />
      }
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class BankAccountsTemplateComponent {
  readonly navBarDetailsData = input<NavBarDetailsData>();
  readonly rows = input<BankAccountsRows>();
  readonly modifyMutualityAccountEvent = output();
  /** For an open mandate and for one to create alike. */
  readonly mandateClickedEvent = output<MandateType>();

  protected mandateClicked(type: MandateType | undefined): void {
    if (type) {
      this.mandateClickedEvent.emit(type);
    }
  }
}
