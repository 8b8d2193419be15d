/*
 * Lays out the refund account and the direct debits purely from its inputs, and reports taps
 * through its outputs. If the data is unavailable, one line replaces both sections; otherwise each
 * section has its own skeleton. `mandateRows` pairs each row with the output to fire, so the
 * template needs no knowledge of which mandate was tapped or whether it exists yet. What a tap
 * leads to is up to the parent.
 */
import { Component, type OutputEmitterRef, computed, input, output } from '@angular/core';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import { createMandateRow, maintenanceRow } from '../data/bank-accounts-rows';
import { MUTUALITY_MANDATE, SMA_MANDATE } from '../data/bank-mandates';
import type { NightlyMaintenancePeriod } from '../data/bank-mandates-service';

/** A row without an event cannot be tapped. */
interface MandateRow {
  row: RowLargeData;
  event?: OutputEmitterRef<void>;
}

/** The account that refunds are paid to, and the direct debits. */
@Component({
  selector: 'app-bank-accounts-template',
  imports: [PageComponent, RowGroupComponent, RowLargeComponent, UnavailableLineComponent],
  template: `
    <app-page isGrey [header]="navBarDetailsData()">
      @if (isUnavailable()) {
        <app-unavailable-line />
      } @else {
        <app-row-group
          label="BANK-ACCOUNTS.REFUND-ACCOUNTS.TITLE"
          description="BANK-ACCOUNTS.REFUND-ACCOUNTS.DESCRIPTION"
        >
          @if (showSkeletonAccounts()) {
            <app-row-large [rowLargeData]="{ isLoading: true }" />
          } @else {
            <app-row-large
              [isTappable]="!!canEditBankMutualityAccount()"
              [rowLargeData]="mutualityAccountRowLargeData()"
              (click)="canEditBankMutualityAccount() ? modifyMutualityAccountEvent.emit() : null"
            />
          }
        </app-row-group>
        <app-row-group label="BANK-ACCOUNTS.MANDATES.TITLE" description="BANK-ACCOUNTS.MANDATES.DESCRIPTION">
          @for (mandate of mandateRows(); track $index) {
            <app-row-large
              [isTappable]="!!mandate.event"
              [rowLargeData]="mandate.row"
              (click)="mandate.event?.emit()"
              (pictoBtnClickedEvent)="mandate.event?.emit()"
            />
          } @empty {
            <app-row-large [rowLargeData]="{ description: 'BANK-ACCOUNTS.MANDATES.NONE' }" />
          }
        </app-row-group>
      }
    </app-page>
  `,
  host: { class: 'ion-page' },
})
export class BankAccountsTemplateComponent {
  readonly navBarDetailsData = input<NavBarDetailsData>();
  readonly showSkeletonAccounts = input<boolean>();
  readonly showSkeletonMandates = input<boolean>();
  /** The bank data could not be read. */
  readonly isUnavailable = input<boolean>();
  readonly mutualityAccountRowLargeData = input<RowLargeData>();
  /**
   * Guards both the tappable look of the account row and the emit on click. Undefined counts as
   * no.
   */
  readonly canEditBankMutualityAccount = input<boolean>();
  /**
   * Undefined stands for no such mandate, which is what makes `openAndMissingMandates` offer to
   * create one.
   */
  readonly mutualityMandateRowLargeData = input<RowLargeData>();
  readonly smaMandateRowLargeData = input<RowLargeData>();
  readonly hasSmaContract = input<boolean>();
  readonly nightlyMaintenancePeriod = input<NightlyMaintenancePeriod | null>();
  readonly isMandateServiceAvailable = input<boolean>();
  /** No mandate can be created. */
  readonly readonly = input<boolean>();

  readonly modifyMutualityAccountEvent = output();
  readonly modifyMutualityMandateEvent = output();
  readonly modifySmaMandateEvent = output();
  readonly createMutualityMandateEvent = output();
  readonly createSmaMandateEvent = output();

  /**
   * The skeleton is tested first. While loading, the row inputs may still be undefined, and
   * without this test they would be taken for missing mandates and offered for creation.
   */
  protected readonly mandateRows = computed((): MandateRow[] => {
    if (this.showSkeletonMandates()) {
      return [{ row: { isLoading: true } }];
    }
    // Undefined counts as not available, so the parent has to set this input to true before real
    // mandates appear.
    return this.isMandateServiceAvailable() ? this.openAndMissingMandates() : this.maintenanceRows();
  });

  private openAndMissingMandates(): MandateRow[] {
    const mutuality = this.mutualityMandateRowLargeData();
    const sma = this.smaMandateRowLargeData();
    const canCreate = !this.readonly();
    return [
      mutuality && { row: mutuality, event: this.modifyMutualityMandateEvent },
      sma && { row: sma, event: this.modifySmaMandateEvent },
      canCreate && !mutuality && { row: createMandateRow(MUTUALITY_MANDATE), event: this.createMutualityMandateEvent },
      canCreate &&
        !sma &&
        this.hasSmaContract() && { row: createMandateRow(SMA_MANDATE), event: this.createSmaMandateEvent },
    ].filter(mandate => !!mandate);
  }

  /**
   * These rows have no event, so they cannot be tapped. The mutuality row is there in any case,
   * the SMA row only with a contract, and existing mandates are not looked at.
   */
  private maintenanceRows(): MandateRow[] {
    const types = this.hasSmaContract() ? [MUTUALITY_MANDATE, SMA_MANDATE] : [MUTUALITY_MANDATE];
    return types.map(type => ({ row: maintenanceRow(type, this.nightlyMaintenancePeriod()) }));
  }
}
