/*
 * Shows the refund account and the two kinds of direct debit of the selected member, and opens the
 * steps that change them. Each time the page is entered, it reads the member, the insurance
 * policies and the mandates together and turns them into one set of rows for the template. The
 * mandates are also kept apart, because a click on a debit needs them to decide between viewing an
 * existing mandate and creating a new one. Changing the refund account is handed to a service,
 * after which the page may read everything again.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { forkJoin } from 'rxjs';
import type { MemberData } from '@core/model/member/member-data';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import { MemberContextService } from '@shell/session/member-context-service';
import { MembersService } from '@shell/session/members-service';
import { injectTranslate } from '@ui/translate';
import { SMAService } from '@features/insurance/data/sma-service';
import { BankAccountsTemplateComponent } from '../../components/bank-accounts-template-component';
import { type BankAccountsRows, mandateRows, refundAccountRow } from '../../data/bank-accounts-rows';
import { BankAccountsService } from '../../data/bank-accounts-service';
import {
  MUTUALITY_MANDATE,
  type BankMandateQueryParams,
  type MandateType,
  SMA_MANDATE,
  scopeToShow,
} from '../../data/bank-mandates';
import { type BankMandatesData, BankMandatesService } from '../../data/bank-mandates-service';
import { MEMBER_FILE_BACK_URL } from '../../data/member-file-back-url';
import { MobileBankAccountService } from '../../data/mobile-bank-account-service';
import { injectMandateForms } from './mandate-forms';

/** The selected member's refund account and direct debits. */
@Component({
  selector: 'app-bank-accounts-data',
  imports: [BankAccountsTemplateComponent],
  template: `
    <app-bank-accounts-template
      [navBarDetailsData]="navBarDetailsData"
      [showSkeletonAccounts]="!rows"
      [showSkeletonMandates]="!rows"
      [isUnavailable]="isUnavailable"
      [mutualityAccountRowLargeData]="rows?.mutualityAccountRowLargeData"
      [canEditBankMutualityAccount]="rows?.canEditBankMutualityAccount"
      [mutualityMandateRowLargeData]="rows?.mutualityMandateRowLargeData"
      [smaMandateRowLargeData]="rows?.smaMandateRowLargeData"
      [hasSmaContract]="rows?.hasSmaContract"
      [isMandateServiceAvailable]="rows?.isMandateServiceAvailable"
      [readonly]="rows?.readonly"
      [nightlyMaintenancePeriod]="rows?.maintenancePeriod"
      (modifyMutualityAccountEvent)="goToModifyMutualityBankAccount()"
      (modifyMutualityMandateEvent)="goToMutualityMandate()"
      (createMutualityMandateEvent)="goToMutualityMandate()"
      (modifySmaMandateEvent)="goToSmaMandate()"
      (createSmaMandateEvent)="goToSmaMandate()"
    />
  `,
})
export class BankAccountsDetailsPage extends BasePage implements ViewWillEnter {
  private readonly bankAccountsService = inject(BankAccountsService);
  private readonly bankMandatesService = inject(BankMandatesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly membersService = inject(MembersService);
  private readonly mobileBankAccountService = inject(MobileBankAccountService);
  private readonly smaService = inject(SMAService);
  private readonly openMandateForms = injectMandateForms(this);
  private readonly translate = injectTranslate();
  private readonly track = injectTracker({
    ToolName: GtmToolName.BANK_DATA,
    ToolFunctionality: GtmToolFunctionality.CONSULT_BANK_DATA,
  });

  protected readonly navBarDetailsData = {
    title: 'BANK-ACCOUNTS.TITLE',
    defaultBackUrl: MEMBER_FILE_BACK_URL,
  };
  /**
   * Undefined while the data are being read, which makes the template show both skeletons. The
   * accounts and the mandates therefore appear together.
   */
  protected rows?: BankAccountsRows;
  protected isUnavailable = false;
  /**
   * Kept from the last successful read, for buildRows and goToMandate. It starts as an empty list,
   * so both can use it without a null check.
   */
  private mandates: BankMandatesData = { items: [] };

  constructor() {
    super('bank-accounts/bank-accounts-details');
    readAgainAfterLateWrites(this);
  }

  /**
   * Ionic keeps a page alive beneath the pages opened on top of it, so its constructor does not
   * run again on return. Reading here shows what was changed in the meantime.
   */
  ionViewWillEnter(): void {
    this.track();
    this.reload();
  }

  /**
   * Needs a selected member, because the context is destructured without a check. The change is
   * wrapped in a function so that submit decides when it starts, and its tracking starts with it.
   */
  protected goToModifyMutualityBankAccount(): void {
    const { user: connectedUser, member: targetUser } = this.memberContextService.memberContext()!;
    const change = () => {
      this.trackMandateOrAccount(MUTUALITY_MANDATE, GtmToolCategory.MANAGE_DATA, 'PERSONNAL-DATA');
      return this.mobileBankAccountService.goToModifyBankAccount(connectedUser, targetUser);
    };
    this.submit(change, {
      label: 'BankAccountsDetailsPage - goToModifyMutualityBankAccount() - err',
      // Reads again only if a step was really opened and this page is still on screen. A result of
      // false means there is nothing new to show.
      next: wasStepOpened => wasStepOpened && this.isOnScreen && this.reload(),
    });
  }

  protected goToMutualityMandate(): void {
    this.goToMandate(MUTUALITY_MANDATE);
  }

  protected goToSmaMandate(): void {
    this.goToMandate(SMA_MANDATE);
  }

  /**
   * With a scope found for this type and the user's federation, the view page opens and receives
   * the scope as a query parameter. Without one there is no mandate to view, so the forms for a
   * new one open. That second path records two events: first MANAGE_DATA, then CREATE_DATA.
   */
  private goToMandate(type: MandateType): void {
    this.trackMandateOrAccount(type, GtmToolCategory.MANAGE_DATA, 'VIEW-BANK-MANDATE');
    const scope = scopeToShow(this.mandates, type, this.currentUserService.getUser()!.federation);
    if (scope) {
      const queryParams: BankMandateQueryParams = { scope };
      void this.navigateForward('/personal-data/view-bank-mandate', { queryParams });
    } else {
      this.trackMandateOrAccount(type, GtmToolCategory.CREATE_DATA, 'E-FORMS');
      this.openMandateForms(type);
    }
  }

  /**
   * Clears the former rows and error before reading, so the page falls back to its skeletons
   * instead of showing old data. Without a selected member it stops before touching that state.
   */
  private reload(): void {
    const niss = this.memberContextService.requireMember('BankAccountsDetailsPage - reload()')?.member.userId;
    if (!niss) {
      return;
    }
    this.rows = undefined;
    this.isUnavailable = false;
    // forkJoin answers once, when all three reads have completed. If one of them fails, the whole
    // read fails and the page is shown as unavailable, without partial rows.
    const reads = forkJoin([
      this.membersService.getAllMemberInformation(niss),
      this.smaService.getPolicies(niss),
      this.bankMandatesService.getBankMandates(niss),
    ]);
    this.loadWhileShown(reads, {
      label: 'BankAccountsDetailsPage - initValues() - err',
      // The mandates must be stored before buildRows is called, because it takes them from the
      // field and not from an argument.
      next: ([member, policies, mandates]) => {
        this.currentUserService.applyMemberInfo(niss, member);
        this.mandates = mandates;
        // The double negation turns a missing policy answer or an empty policy number into false,
        // so the rows get a real boolean.
        this.rows = this.buildRows(member, !!policies?.activePolicyNum);
      },
      error: () => (this.isUnavailable = true),
    });
  }

  /**
   * Merges the account row, the mandate rows and two flags into one object. The later entries win,
   * so "hasSmaContract" and "readonly" must stay below the spreads. A member who is not the
   * titular, or whose flag is missing, gets a read-only page.
   */
  private buildRows(member: MemberData, hasSmaContract: boolean): BankAccountsRows {
    const canEdit = this.bankAccountsService.canEditBankAccount(this.bankAccountsService.getValidBankAccount(member));
    const note = this.mobileBankAccountService.getExplanationNote(member);
    return {
      ...refundAccountRow(member, { canEdit, note }, this.translate),
      ...mandateRows(this.mandates),
      hasSmaContract,
      readonly: !member.isTitular,
    };
  }

  private trackMandateOrAccount(type: MandateType, ToolCategory: GtmToolCategory, ToolSubstepName: string): void {
    this.track({ ToolCategory, ToolStepName: type.analyticsStep, ToolSubstepName });
  }
}
