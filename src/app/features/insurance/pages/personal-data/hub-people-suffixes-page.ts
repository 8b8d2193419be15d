/*
 * Lists what is still to be paid under the active policy and leads to one insurance or to the
 * payment. Each entry reads the policies, then the contract, and then the invoices if the contract
 * has something to pay. Only the last step replaces the content. With nothing to pay the page is
 * left instead, in a way that depends on whether an earlier entry already had an answer. The
 * financial statement must be in SMAService before the page opens, otherwise the member is sent to
 * the home page.
 */
import { Component, inject } from '@angular/core';
import { NavigationEnd } from '@angular/router';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, filter, firstValueFrom, switchMap } from 'rxjs';
import { Logger } from '@core/logging/logger';
import type { MemberData } from '@core/model/member/member-data';
import type { BeneficiariesCoveragesByContract } from '@core/model/policy/beneficiaries-coverages';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import { CurrentUserService } from '@core/store/current-user-service';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import { injectTranslate } from '@ui/translate';
import { HubPeopleSuffixesTemplateComponent } from '../../components/hub-people-suffixes-template-component';
import { BaseSmaPagesService } from '../../data/base-sma-pages-service';
import type { InsuranceForPeopleToShow } from '../../data/insurance-group-data';
import { isReported } from '../../data/invoice-rules';
import {
  type HubPeopleSuffixesData,
  type HubRow,
  type HubStatus,
  buildHub,
  initHubPeopleSuffixesTemplateData,
  getPeopleFullName,
  hasSomethingToPay,
  hubStatusOf,
} from '../../data/payment-hub-data';
import { SmaContactService } from '../../data/sma-contact-service';
import { SMAService } from '../../data/sma-service';

/** What the household owes for its insurances. The opener sets the financial statement that it is about. */
@Component({
  selector: 'app-hub-people-suffixes',
  imports: [HubPeopleSuffixesTemplateComponent],
  template: `
    <app-hub-people-suffixes-template
      [hubPeopleSuffixesData]="hubPeopleSuffixesData"
      [showSkeleton]="showSkeleton"
      (rowClickedEvent)="rowClicked($event)"
      (scrollDownButtonClickedEvent)="scrollDownButtonClicked()"
    />
  `,
})
export class HubPeopleSuffixesPage extends BasePage implements ViewWillEnter {
  private readonly baseSmaPagesService = inject(BaseSmaPagesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly smaContactService = inject(SmaContactService);
  private readonly smaService = inject(SMAService);
  private readonly translate = injectTranslate();

  protected hubPeopleSuffixesData?: HubPeopleSuffixesData;
  protected showSkeleton = true;
  private financialStatus!: HubStatus;
  /**
   * True once a contract read has succeeded, even if the invoices then fail or nothing is to be
   * paid. A failed contract read leaves it unchanged, so after a first failure the next entry
   * still counts as the first load.
   */
  private hasAnswer = false;
  private user!: MemberData;
  /**
   * Contract and invoices are set together, after both have arrived, so that a tapped row hands
   * over a pair that belongs together.
   */
  private contract!: BeneficiariesCoveragesByContract;
  private invoices?: SmaInvoices;

  constructor() {
    super('personal-data/sma/hub-people-suffixes');
    readAgainAfterLateWrites(this);
  }

  /** The member may come back from reporting a transfer. The earlier content stays until the new one has arrived. */
  ionViewWillEnter(): void {
    const statement = this.smaService.getFinancialStatement();
    const user = this.currentUserService.getUser();
    if (!statement || !user) {
      Logger.error('HubPeopleSuffixesPage - init() - Pas de statut financier envoyé');
      void this.navigateRoot('/home');
      return;
    }
    // Taken before the read starts, because hasAnswer is already true when leave is called. On the
    // first entry leave receives true. After a return from the payment pages it receives false.
    const isFirstLoad = !this.hasAnswer;
    this.user = user;
    this.financialStatus = hubStatusOf(statement);
    if (isFirstLoad) {
      this.hubPeopleSuffixesData = initHubPeopleSuffixesTemplateData(this.financialStatus);
      this.showSkeleton = true;
    }
    // Both failures, of the contract here and of the invoices later, end in showUnavailable, so
    // the skeleton does not stay.
    this.loadWhileShown(this.readContract(), {
      label: 'HubPeopleSuffixesPage - initCoverBlocks() - err',
      next: contract => {
        this.hasAnswer = true;
        return hasSomethingToPay(contract) ? this.loadInvoices(contract) : this.leave(isFirstLoad);
      },
      error: () => this.showUnavailable(),
    });
  }

  protected rowClicked({ buttonAction }: HubRow): void {
    // The row gives only the people and the type of insurance. The contract and invoices are
    // passed whole, and the receiving page works out its own part from them.
    const data: InsuranceForPeopleToShow = {
      userNames: getPeopleFullName(buttonAction?.args.beneficiaries, this.user),
      insuranceType: buttonAction?.args.coverageType,
      financialStatus: this.financialStatus,
      beneficiariesCoveragesByContract: this.contract,
      invoices: this.invoices,
    };
    void this.navigateForward('/personal-data/sma/hub-grouping-people-for-insurance', { queryParams: { data } });
  }

  protected scrollDownButtonClicked(): void {
    void this.baseSmaPagesService.redirectsToRightPaymentPage(this.invoices);
  }

  private readContract(): Observable<BeneficiariesCoveragesByContract | undefined> {
    // The contract can only be asked for with the active policy number, so the policies come
    // first. Without policies the number passed on is undefined.
    return this.smaService
      .getPoliciesToPay()
      .pipe(
        switchMap(policies =>
          this.smaService.getBeneficiariesCoveragesByContract(policies?.activePolicyNum, this.financialStatus),
        ),
      );
  }

  private loadInvoices(contract: BeneficiariesCoveragesByContract): void {
    this.loadWhileShown(this.smaService.getInvoicesInformation(contract.policyNum), {
      label: 'HubPeopleSuffixesPage - initCoverBlocks() - getInvoicesInformation() - err',
      next: invoices => {
        this.contract = contract;
        this.invoices = invoices;
        this.show({
          ...buildHub(this.financialStatus, contract, this.user, this.translate),
          scrollDownButtonData: this.baseSmaPagesService.getScrollDownButton(contract, invoices),
        });
      },
      error: () => this.showUnavailable(),
    });
  }

  /** An amount shown earlier goes too, because the member may have paid it meanwhile. */
  private showUnavailable(): void {
    // Starts again from the initial record, which depends only on the financial status, so no row
    // or amount of an earlier answer is carried over.
    this.show({ ...initHubPeopleSuffixesTemplateData(this.financialStatus), isUnavailable: true });
  }

  private show(record: HubPeopleSuffixesData): void {
    this.hubPeopleSuffixesData = record;
    this.showSkeleton = false;
  }

  /** At first the member was told to pay, so this needs an explanation. Later it means that all has been paid. */
  private async leave(isFirstLoad: boolean): Promise<void> {
    if (!this.isOnScreen) {
      // A swipe back shows the page before the router has arrived there.
      await firstValueFrom(this.router.events.pipe(filter(event => event instanceof NavigationEnd)));
    }
    // Checked again after the wait, because the navigation that ended may have led to another
    // page. In that case nothing more is opened or closed.
    if (this.isOnScreen) {
      await (isFirstLoad ? this.explainNothingToPay() : this.navigateBack());
    }
  }

  /** The home page goes on asking until the money has arrived: the list then shows the reported transfer. */
  private explainNothingToPay(): void {
    // The policies are read again for their active number, because the contract may be missing
    // when there is nothing to pay.
    const readInvoices = this.smaService
      .getPoliciesToPay()
      .pipe(switchMap(policies => this.smaService.getInvoicesInformation(policies?.activePolicyNum)));
    this.loadWhileShown(readInvoices, {
      label: 'HubPeopleSuffixesPage - explainNothingToPay() - err',
      // One reported transfer is enough: with three requests of which one is reported, the list
      // opens. Without invoices, or with an empty list, the member gets the contact options.
      next: invoices =>
        invoices?.suffixAndCommunicationsAssociation.some(isReported)
          ? this.navigateForward('/personal-data/sma/sma-payment')
          : this.smaContactService.openMailAndPhone(),
      error: async () => {
        // The contact options wait for the error cards to close. The member may have left the page
        // during that time, hence the check that follows.
        await this.errorCardsService.untilClosed();
        if (this.isOnScreen) {
          await this.smaContactService.openMailAndPhone();
        }
      },
    });
  }
}
