/*
 * Builds the detail view of the insurance card selected in SMAService, for the member in the
 * current context. The init method stores both and starts the first load, and entries after a
 * leave load again. Invoices and benefits are read side by side, and a failure of either leaves a
 * gap in the view instead of stopping it. Button taps arrive as action data and become a question
 * to the contact service or a navigation, with a tracking event sent first.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/standalone';
import { type Observable, catchError, forkJoin, of } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import { belgianNow } from '@core/rules/belgian-time';
import type { GtmValues } from '@shell/analytics/gtm-analytics-item';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { type MemberContext, MemberContextService } from '@shell/session/member-context-service';
import { injectTranslate } from '@ui/translate';
import { InsuranceDetailsTemplateComponent } from '../../components/insurance-details-template-component';
import { preavisQueryParams, stageQueryParams } from '../../data/delay-pages';
import { type InsuranceDetailsData, buildInsuranceDetails, insuranceTypeOf } from '../../data/insurance-details-data';
import { formulaLabel } from '../../data/insurance-kinds';
import { SmaContactService } from '../../data/sma-contact-service';
import type { CoverageCard, SmaAdvantage } from '../../data/sma-insurance-details';
import { SMAService } from '../../data/sma-service';

/**
 * Shared by the whole load and by each separate read in orNothing, so their failures are logged
 * under one label.
 */
const LOAD_FAILURE = 'InsuranceDetailsPage - initInsuranceDetailsTemplateData() - err';

/**
 * Insurance types that are absent here are tracked as SMA_HOSPI, the fallback in track.
 */
const FUNCTIONALITIES: Partial<Record<SmaCoverageType, GtmToolFunctionality>> = {
  [SmaCoverageType.dentalCoverage]: GtmToolFunctionality.SMA_DENTAL,
  [SmaCoverageType.seriousIllness]: GtmToolFunctionality.SMA_SERIOUS_ILLNESS,
};

/** The insurance that was tapped in a member's file. */
@Component({
  selector: 'app-insurance-details',
  imports: [InsuranceDetailsTemplateComponent],
  template: `
    <app-insurance-details-template
      [insuranceDetailsData]="insuranceDetailsData"
      (titleRightButtonClickedEvent)="contactBtnTapped($event)"
      (contactBtnTappedEvent)="contactBtnTapped($event)"
      (advantagesButtonClickedEvent)="trackBenefits()"
    />
  `,
})
export class InsuranceDetailsPage extends BasePage implements ViewWillEnter, ViewWillLeave {
  private readonly memberContextService = inject(MemberContextService);
  private readonly smaContactService = inject(SmaContactService);
  private readonly smaService = inject(SMAService);
  private readonly translate = injectTranslate();
  private readonly trackFolder = injectTracker({ ToolName: GtmToolName.MY_FOLDER });

  protected insuranceDetailsData?: InsuranceDetailsData;
  /**
   * Stays undefined when init sends the member home, and ionViewWillEnter then loads nothing.
   */
  private context?: MemberContext;
  private coverageCard!: CoverageCard;
  /**
   * The result of the last load. It is undefined after a failed read, which makes the next entry
   * ask for the invoices again.
   */
  private invoices?: SmaInvoices;
  /** `init` may run before the first entry, which must not ask a second time. */
  private hasLeft = false;

  constructor() {
    super('personal-data/sma/insurance-details');
  }

  override init(): void {
    const card = this.smaService.getSelectedCoverageCard();
    const context = this.memberContextService.memberContext();
    if (!card || !context) {
      Logger.error('InsuranceDetailsPage - init() - No coverageCard saved in the sma service');
      void this.navigateRoot('/home');
      return;
    }
    // Card and context must be stored before the two calls below, because loading and tracking
    // both read the card from the field.
    this.coverageCard = card;
    this.context = context;
    this.initInsuranceDetailsTemplateData(context);
    this.track();
  }

  ionViewWillEnter(): void {
    // The flag is not reset. An entry before the first leave is skipped, and every entry after it
    // builds the page again.
    if (this.context && this.hasLeft) {
      this.initInsuranceDetailsTemplateData(this.context);
    }
  }

  ionViewWillLeave(): void {
    this.hasLeft = true;
  }

  /**
   * An event without data becomes an empty object, so its action is undefined and it is logged as
   * unknown. A modal action with a redirection other than CONTACT does nothing.
   */
  protected contactBtnTapped({ action, redirection, args }: ButtonActionData = {}): void {
    if (action === ButtonAction.REDIRECTION) {
      this.redirect(redirection, args);
    } else if (action !== ButtonAction.MODAL) {
      Logger.error('InsuranceDetailsPage - contactBtnTapped() - Action non connue');
    } else if (redirection === 'CONTACT') {
      this.track({ ToolStepName: GtmToolStepName.CONTACT, ToolSubstepName: 'Payment' });
      const insurance = this.translate(formulaLabel(insuranceTypeOf(this.coverageCard))).toLowerCase();
      void this.smaContactService.openQuestion(
        'CONTACT.CRM-MESSAGE.SMA-INACTIVE-POLICE',
        { insurance },
        '/personal-data/sma/insurance-details',
      );
    }
  }

  protected trackBenefits(): void {
    this.track({
      ToolCategory: GtmToolCategory.INFORM,
      ToolStepName: GtmToolStepName.DETAILS,
      ToolSubstepName: 'Benefits',
    });
  }

  /** The page is built from whatever could be read. */
  private initInsuranceDetailsTemplateData(context: MemberContext): void {
    // Each read is wrapped on its own, because forkJoin would otherwise drop both answers when one
    // of them fails.
    const reads = forkJoin([orNothing(this.readInvoices()), orNothing(this.smaService.getAllSMACoverAdvantages())]);
    this.loadWhileShown(reads, {
      label: LOAD_FAILURE,
      // The default applies when the benefits could not be read, so the builders receive an empty
      // list and not undefined.
      next: ([invoices, advantages = []]) => this.show(context, invoices, advantages),
    });
  }

  /** Invoices that have arrived are not asked again. The payment screens may have stored newer ones meanwhile. */
  private readInvoices(): Observable<SmaInvoices | undefined> {
    if (!this.invoices) {
      return this.smaService.getInvoicesInformation(this.coverageCard.policy?.policyNum);
    }
    const latest = this.smaService.getInvoices();
    // The stored invoices are taken only if they belong to the same policy. If this page holds
    // policy 12 and the service now holds policy 34, or nothing, the page keeps its own.
    return of(latest?.policyNum === this.invoices.policyNum ? latest : this.invoices);
  }

  private show(context: MemberContext, invoices: SmaInvoices | undefined, allSmaAdvantages: SmaAdvantage[]): void {
    const card = this.coverageCard;
    const complementaryCard = this.smaService.getComplementOf(card);
    // Stored even when undefined, so that a failed read is not mistaken for invoices that have
    // arrived.
    this.invoices = invoices;
    const stacks = this.smaService.completeAdvantages(
      allSmaAdvantages,
      insuranceTypeOf(card),
      card.status,
      card.currentCoverage.options,
    );
    // The time is read once and passed along with the other facts, so the builder has a single
    // moment for its date rules.
    const facts = { context, card, complementaryCard, invoices, allSmaAdvantages, stacks, now: belgianNow() };
    const record = buildInsuranceDetails(facts, this.translate);
    this.insuranceDetailsData = record;
    // Sends one event for each of these three sections that is filled: two filled sections give
    // two events. They are sent again each time the page is rebuilt.
    [record.stageBasicAndPlenaAdvantages, record.insuranceAdvantages, record.complementaryAdvantages]
      .filter(Boolean)
      .forEach(() => this.trackBenefits());
  }

  /**
   * The card comes from the arguments of the tapped button, which may differ from the selected
   * card. A target that is not listed is ignored without a log entry.
   */
  private redirect(target: string | undefined, card: CoverageCard): void {
    switch (target) {
      case 'TO-PAY':
        this.track({ ToolStepName: GtmToolStepName.PAY });
        // Must come before the navigation, because the next page reads this statement on entry and
        // goes to the home page without it. A card without a policy counts as inOrder and passes
        // no policy number. The context is present here, since the buttons are built only after
        // init has stored it.
        this.smaService.setFinancialStatement(
          card.policy?.financialStatement ?? FinancialStatement.inOrder,
          card.policy && { policyNum: card.policy.policyNum, niss: this.context!.member.userId },
        );
        void this.navigateForward('/personal-data/sma/hub-people-suffixes');
        break;
      case 'DELAY':
        this.track({ ToolStepName: GtmToolStepName.STAGE });
        void this.navigateForward('/personal-data/sma/stage', { queryParams: stageQueryParams(card) });
        break;
      case 'PREAVIS':
        this.track({ ToolStepName: GtmToolStepName.PREAVIS });
        void this.navigateForward('/personal-data/sma/preavis', { queryParams: preavisQueryParams(card) });
        break;
      case 'CONTRACT-INFO':
        this.track({ ToolStepName: GtmToolStepName.CONTRACT });
        void this.navigateForward('/personal-data/sma/contract-information');
        break;
    }
  }

  private track(step?: GtmValues): void {
    // The step is spread last, so its values win. Without a step the category is CONSULT, while
    // trackBenefits replaces it with INFORM.
    const ToolFunctionality = FUNCTIONALITIES[insuranceTypeOf(this.coverageCard)] ?? GtmToolFunctionality.SMA_HOSPI;
    this.trackFolder({ ToolFunctionality, ToolCategory: GtmToolCategory.CONSULT, ...step });
  }
}

/**
 * Turns a failure into a logged undefined. The replacement also completes, which forkJoin needs
 * before it can give its answer.
 */
function orNothing<T>(read: Observable<T>): Observable<T | undefined> {
  return read.pipe(
    catchError(failure => {
      Logger.failure(LOAD_FAILURE, failure);
      return of(undefined);
    }),
  );
}
