/*
 * Shows one insurance with its holders and benefits, starting from a record that the opener passes
 * along in the navigation. The init method checks that record, builds the displayed one from it,
 * and then adds the benefits once they have been read. When the page is entered with a record in
 * place, the contract and the invoices are read again for the payment button. The results are
 * written into the existing objects, so the template and the payment redirect both see them.
 */
import { Component, inject } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { forkJoin } from 'rxjs';
import { CoverageStatus } from '@core/model/policy/coverage-status';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import { isRecordWith } from '@ui/modal/is-record-with';
import { injectTranslate } from '@ui/translate';
import { HubPeopleGroupeForInsuranceTemplateComponent } from '../../components/hub-people-groupe-for-insurance-template-component';
import { BaseSmaPagesService } from '../../data/base-sma-pages-service';
import {
  type HubPeopleGroupeForInsuranceData,
  type InsuranceForPeopleToShow,
  buildInsuranceGroup,
  groupAdvantageBlocks,
} from '../../data/insurance-group-data';
import { SMAService } from '../../data/sma-service';

/** One insurance of the payment hub, with the people who hold it. */
@Component({
  selector: 'app-hub-grouping-people-for-insurance',
  imports: [HubPeopleGroupeForInsuranceTemplateComponent],
  template: `<app-hub-people-groupe-for-insurance-template
    [data]="record"
    (footerButtonClickedEvent)="clickOnPay()"
  />`,
})
export class HubGroupingPeopleForInsurancePage extends BasePage implements ViewWillEnter {
  private readonly baseSmaPagesService = inject(BaseSmaPagesService);
  private readonly smaService = inject(SMAService);
  private readonly translate = injectTranslate();

  /** Read once, because the record is only a text when the URL comes back from the browser's history. */
  private readonly handedOver: unknown = inject(ActivatedRoute).snapshot.queryParams['data'];
  /**
   * Set together with record, and only when init accepts the hand-over. Until then it is
   * undefined, although its type does not say so.
   */
  private insuranceForPeopleToShow!: InsuranceForPeopleToShow;
  protected record?: HubPeopleGroupeForInsuranceData;

  constructor() {
    super('personal-data/sma/hub-grouping-people-for-insurance');
    readAgainAfterLateWrites(this);
  }

  override init(): void {
    const group = this.handedOver;
    if (!isRecordWith<InsuranceForPeopleToShow>('insuranceType')(group)) {
      // After the lock, the list of insurances can open this one again.
      void this.navigateForward('/personal-data/sma/hub-people-suffixes', { replaceUrl: true });
      return;
    }
    // This stays the same object for the life of the page. The reads in ionViewWillEnter change it
    // in place.
    this.insuranceForPeopleToShow = group;
    this.record = {
      ...buildInsuranceGroup(group),
      scrollDownButtonData: this.baseSmaPagesService.getScrollDownButton(
        group.beneficiariesCoveragesByContract,
        group.invoices,
        true,
      ),
    };
    this.loadAdvantages(group, this.record);
  }

  /** The member may come back from reporting a transfer. */
  ionViewWillEnter(): void {
    const { record, insuranceForPeopleToShow: group } = this;
    // After a rejected hand-over there is no record and no group, so nothing may be read from the
    // group before this check.
    if (record) {
      const { policyNum } = group.beneficiariesCoveragesByContract;
      // forkJoin answers only when both reads have succeeded, so a new contract is not combined
      // with older invoices. If either one fails, the error branch runs.
      const reads = forkJoin([
        this.smaService.getBeneficiariesCoveragesByContract(policyNum, group.financialStatus),
        this.smaService.getInvoicesInformation(policyNum),
      ]);
      this.load(reads, {
        label: 'HubGroupingPeopleForInsurancePage - ionViewWillEnter() - err',
        next: ([contract, invoices]) => {
          // Stored for clickOnPay, which takes its invoices from this object and not from the
          // button data.
          group.invoices = invoices;
          record.scrollDownButtonData =
            contract && this.baseSmaPagesService.getScrollDownButton(contract, invoices, true);
        },
        // Takes the button away, because the amount from before this entry may be out of date.
        error: () => (record.scrollDownButtonData = null),
      });
    }
  }

  protected clickOnPay(): void {
    void this.baseSmaPagesService.redirectsToRightPaymentPage(this.insuranceForPeopleToShow.invoices);
  }

  private loadAdvantages(group: InsuranceForPeopleToShow, record: HubPeopleGroupeForInsuranceData): void {
    this.load(this.smaService.getAllSMACoverAdvantages(), {
      label: 'HubGroupingPeopleForInsurancePage - loadAdvantages() - err',
      next: advantages => {
        // The status passed here is the fixed value couvert, whatever the financial status of the
        // group is.
        const stacks = this.smaService.completeAdvantages(advantages, group.insuranceType, CoverageStatus.couvert);
        record.coverBlocks = groupAdvantageBlocks(group, stacks, this.translate);
      },
      // A failure leaves an empty list, and the rest of the record stays on the page.
      error: () => (record.coverBlocks = []),
    });
  }
}
