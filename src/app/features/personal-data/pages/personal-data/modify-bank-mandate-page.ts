/*
 * Shows the mandate that the `scope` query parameter names for the selected member, and leads to
 * the forms that change it. Each entry starts from a loading placeholder, asks the service for the
 * member's mandates and turns the answer into cards and blocks. If the answer has no details for
 * the scope, the forms open at once, provided that the scope gives a known type. A missing member
 * or scope, a failed request and nightly maintenance all end on the page of the accounts.
 */
import { Component, type OnInit, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { ActivatedRoute, type NavigationExtras } from '@angular/router';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { ButtonComponent } from '@ui/components/button-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { TextPipe } from '@ui/components/text-pipe';
import { injectTranslate } from '@ui/translate';
import { LOADING_MANDATE, MUTUALITY_MANDATE, mandateDetails, mandateTypeOf } from '../../data/bank-mandates';
import { BankMandatesService } from '../../data/bank-mandates-service';
import { injectMandateForms } from './mandate-forms';

const BANK_ACCOUNTS = '/personal-data/bank-accounts-details';

/** The mandate that the query parameter `scope` names, and the last request about it. */
@Component({
  selector: 'app-modify-bank-mandate',
  imports: [
    ButtonComponent,
    ContactCardsComponent,
    MessageComponent,
    PageComponent,
    RowGroupComponent,
    RowLargeComponent,
    TextPipe,
  ],
  template: `
    <app-page isGrey [header]="navBarDetailsData">
      <app-message class="start">
        <h2 class="C05AA">{{ title | text }}</h2>
      </app-message>
      @if (showSkeleton) {
        <app-row-group><app-row-large showSkeletonRow /></app-row-group>
      } @else if (details.cards.length > 0) {
        <app-contact-cards [contacts]="details.cards" />
      }
      @for (block of details.blocks; track block.label) {
        <app-row-group [label]="block.label"><app-row-large [rowLargeData]="block.row" /></app-row-group>
      }
      <div footer>
        @if (!isReadonly && !showSkeleton) {
          <app-button text="SHARED.MODIFY" (tapped)="onModifyButtonClicked()" />
        }
      </div>
    </app-page>
  `,
})
export class ModifyBankMandatePage extends BasePage implements OnInit, ViewWillEnter {
  private readonly bankMandatesService = inject(BankMandatesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly openMandateForms = injectMandateForms(this);
  private readonly translate = injectTranslate();
  private readonly track = injectTracker({
    ToolName: GtmToolName.BANK_DATA,
    ToolFunctionality: GtmToolFunctionality.MODIFY_BANK_DATA,
  });

  /**
   * Read once from the snapshot, so a later change of the query parameters does not reach this
   * instance. It is null when the parameter is absent, and `ionViewWillEnter` then leaves the
   * page.
   */
  private readonly scope = inject(ActivatedRoute).snapshot.queryParamMap.get('scope');
  /**
   * Field initializers run from top to bottom, so this line has to stay below `scope` and above
   * the two titles that read `type`.
   */
  private readonly type = mandateTypeOf(this.scope);
  /**
   * For a scope without a type, `&&` passes the empty value on instead of building a key that ends
   * in `undefined`.
   */
  protected readonly title = this.type && `BANK-ACCOUNTS.MANDATES.DETAILS.TITLE.${this.type.name}`;
  protected readonly navBarDetailsData: NavBarDetailsData = {
    title: this.type && `BANK-ACCOUNTS.MANDATES.TYPES.${this.type.name}`,
    defaultBackUrl: BANK_ACCOUNTS,
  };
  /**
   * Doubles as the loading flag: `showSkeleton` compares it by identity with `LOADING_MANDATE`, so
   * a copy of that constant would not show the skeleton.
   */
  protected details = LOADING_MANDATE;
  /**
   * Starts as true, which keeps the modify button hidden until the view enters and the real state
   * is read.
   */
  protected isReadonly = true;

  constructor() {
    super('personal-data/modify-bank-mandate');
  }

  protected get showSkeleton(): boolean {
    return this.details === LOADING_MANDATE;
  }

  ngOnInit(): void {
    this.track();
  }

  /**
   * Ionic calls this on each entry, also on return to a page kept in the stack, where `ngOnInit`
   * does not run again. The visit is thus tracked once per instance, but the mandates are read
   * anew each time.
   */
  ionViewWillEnter(): void {
    const niss = this.currentUserService.getSelectedMember()?.userId;
    const { scope } = this;
    this.isReadonly = this.currentUserService.isAPachView();
    this.details = LOADING_MANDATE;
    if (!niss) {
      Logger.error('ModifyBankMandatePage - ionViewWillEnter() - NO targetUser');
    }
    // A missing scope leaves the page like a missing member does, but without the log entry above.
    // Past this test both values are known to be non-empty.
    if (!niss || !scope) {
      void this.navigateRoot(BANK_ACCOUNTS);
      return;
    }
    this.loadWhileShown(this.bankMandatesService.getBankMandates(niss), {
      label: 'ModifyBankMandatePage - initValues() - err',
      next: mandates => {
        if (mandates.isOngoingNightlyMaintenance) {
          // The answer has no mandates then, and the page of the accounts says when the service returns.
          void this.navigateBack(BANK_ACCOUNTS);
          // Without this return, an answer without mandates would be taken for a scope without
          // details, and the forms would open.
          return;
        }
        const details = mandateDetails(mandates, scope, this.translate);
        // The empty object differs from the placeholder, so it ends the skeleton even when there
        // is nothing to show.
        this.details = details ?? { cards: [], blocks: [] };
        if (!details) {
          // The forms replace this page, because going back to it would open them again.
          this.onModifyButtonClicked({ replaceUrl: true });
        }
      },
      // The navigation waits for the promise of `showFailure`, so the page is not replaced before
      // that has ended.
      error: failure => this.showFailure(failure).then(() => this.navigateRoot(BANK_ACCOUNTS)),
    });
  }

  /**
   * The button calls this without extras, and an answer without details calls it with
   * `replaceUrl`. Both are tracked. For an unknown type the event takes the step of
   * `MUTUALITY_MANDATE`, and no form opens.
   */
  protected onModifyButtonClicked(extras?: NavigationExtras): void {
    const { type } = this;
    this.track({
      ToolCategory: GtmToolCategory.MANAGE_DATA,
      ToolStepName: (type ?? MUTUALITY_MANDATE).analyticsStep,
      ToolSubstepName: 'E-FORMS',
    });
    if (type) {
      this.openMandateForms(type, extras);
    }
  }
}
