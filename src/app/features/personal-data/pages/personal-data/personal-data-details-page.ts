/*
 * Shows a member's file as groups of rows and leads from a tapped row to a page, a modal or the
 * contact page. On each entry `reload` puts up a file with loading marks and then merges in the
 * partial answers of the loader as they arrive. `show` is the one place that writes `file` and
 * `groups`, so the rows on screen match the data that the row actions read. The modals for the
 * e-mail address and the phone numbers can lead to another reload, so that an edit shows up in the
 * rows.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { openExternal } from '@core/device/open-external';
import { Logger } from '@core/logging/logger';
import { ButtonAction } from '@core/model/app/button-action';
import { CurrentUserService } from '@core/store/current-user-service';
import { GtmOriginClick, GtmToolCategory, GtmToolStepName, injectTracker } from '@shell/analytics/gtm-tracker';
import { MobileAnalyticsService } from '@shell/analytics/mobile-analytics-service';
import { BaseContactPageService } from '@shell/contact/base-contact-page-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { readAgainAfterLateWrites } from '@shell/page/read-again-after-late-writes';
import { MemberContextService } from '@shell/session/member-context-service';
import type { TileActionData } from '@ui/components/cards/tile-action-data';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { ModalStep } from '@ui/modal/modal-step';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { injectTranslate } from '@ui/translate';
import { DynamicHomeCardsService } from '@features/home/data/dynamic-home-cards-service';
import { SMAService } from '@features/insurance/data/sma-service';
import { MemberFileTemplateComponent } from '../../components/member-file-template-component';
import { DmgService } from '../../data/dmg-service';
import { LEGAL_ADDRESS_NOTICE } from '../../data/legal-address-notice';
import {
  type MemberFile,
  type MemberFileGroup,
  type MemberFileRow,
  type MemberFileTopic,
  hasSecondaryAddress,
  memberFileGroups,
  memberFileHeader,
} from '../../data/member-file';
import { MemberFileLoader } from '../../data/member-file-loader';
import { MobilePhoneService } from '../../data/mobile-phone-service';
import { PERSONAL_INFORMATION_TOOL } from '../../data/personal-information-tool';
import { ModifyEmailPage } from './modify-email-page';
import { ModifyLegalAddressPage } from './modify-legal-address-page';
import { ModifyPhonePage } from './modify-phone-page';

/**
 * A translation key and not the address itself, so it has to go through `translate` before it can
 * be opened.
 */
const HEALTH_VIEWER_LINK = 'PERSONAL-DATA.MY-HEALTH-VIEWER.LINK';

/** The file of the selected member, or of the user when nobody is selected. Each row leads to its topic. */
@Component({
  selector: 'app-personal-data',
  imports: [MemberFileTemplateComponent],
  template: `
    <app-member-file-template
      [header]="navBarDetailsData"
      [groups]="groups"
      (rowClickedEvent)="rowClicked($event)"
      (cardClickedEvent)="cardClicked($event)"
    />
  `,
})
export class PersonalDataDetailsPage extends BasePage implements ViewWillEnter {
  private readonly baseContactPageService = inject(BaseContactPageService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly dmgService = inject(DmgService);
  private readonly dynamicHomeCardsService = inject(DynamicHomeCardsService);
  private readonly memberContextService = inject(MemberContextService);
  private readonly memberFileLoader = inject(MemberFileLoader);
  private readonly mobileAnalyticsService = inject(MobileAnalyticsService);
  private readonly mobilePhoneService = inject(MobilePhoneService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly smaService = inject(SMAService);
  private readonly track = injectTracker(PERSONAL_INFORMATION_TOOL);
  private readonly translate = injectTranslate();

  protected navBarDetailsData?: NavBarDetailsData;
  protected groups: MemberFileGroup[] = [];
  /**
   * Has no value until the first `show`. The handlers of rows and cards read it without a test,
   * which works because `show` sets it in the same call as the groups that make those rows appear.
   */
  private file!: MemberFile;

  /**
   * The `Record` over `MemberFileTopic` makes the compiler ask for an action for each topic, so a
   * new topic cannot be forgotten here. The arrow functions put the work off until the tap.
   */
  private readonly actions: Record<MemberFileTopic, (row: MemberFileRow) => unknown> = {
    dmg: () => this.goToMedicalFile(),
    insurance: row => this.goToInsurance(row),
    bim: () => this.navigateForward('/personal-data/bim/additional-refunds'),
    maf: () => this.navigateForward('/personal-data/maf/spending-limit'),
    legalAddress: () => this.showLegalAddress(),
    secondaryAddress: () => this.contactAboutSecondaryAddress(),
    email: () => this.editThenReload('goToModifyEmail', { component: ModifyEmailPage }),
    mobile: () => this.goToModifyPhone(true),
    phone: () => this.goToModifyPhone(false),
    bank: () => this.navigateForward('/personal-data/bank-accounts-details'),
    consent: () => this.navigateForward('/consent/authorize-access'),
    affiliateNumber: () => this.explainAffiliateNumber(),
    isiCard: () => this.goToIsiCard(),
    preferences: () => this.goToPreferences(),
    healthViewer: () => this.myHealthViewerRowClicked(),
  };

  constructor() {
    super('personal-data/personal-data-details');
    readAgainAfterLateWrites(this);
  }

  /**
   * Ionic calls this on each entry, also on return from one of the pages behind the rows, so what
   * was changed there is read again.
   */
  ionViewWillEnter(): void {
    this.reload();
  }

  protected rowClicked(row: MemberFileRow): void {
    // A row without a topic does nothing. Some actions navigate without going through `submit`, so
    // this test is what stops them while a submitted request is under way.
    if (row.topic && !this.isSubmitting) {
      this.actions[row.topic](row);
    }
  }

  protected cardClicked(tile: TileActionData): void {
    // Passes the member of the file on show, so the tile acts for the person whose file it stands
    // in.
    this.submit(() => this.dynamicHomeCardsService.tileClicked(tile, this.file.member), {
      label: 'PersonalDataDetailsPage - cardClicked() - err',
    });
  }

  private reload(): void {
    const context = this.memberContextService.memberContext();
    // The test covers a missing context as well as a member without an id. Neither leaves anything
    // to read, so the page gives way to the home page.
    if (!context?.member.userId) {
      Logger.error('PersonalDataDetailsPage - getSelectedMemberInformation() - NO targetUser');
      void this.navigateRoot('/home');
      return;
    }
    const { user, member } = context;
    // The BIM and MAF rows can be tapped before any answer, and their pages need a selected member.
    if (!this.currentUserService.getSelectedMember()) {
      this.currentUserService.setSelectedMember(member);
    }
    // Set here and not in `show`, so a member that arrives in a later change does not alter the
    // header until the next reload.
    this.navBarDetailsData = memberFileHeader(user, member);
    // Shown before the request, so the rows that rest on the member already known appear at once.
    // It also drops the answers of an earlier visit, which may belong to another member.
    this.show({
      user,
      member,
      hasRights: false,
      cards: 'loading',
      dmgStatus: 'loading',
      insurances: 'loading',
      hasIsiCard: 'loading',
    });
    this.loadWhileShown(this.memberFileLoader.read(member), {
      label: 'PersonalDataDetailsPage - reload() - err',
      // A change carries only the parts that have arrived, and the spread keeps the others. If a
      // change holds just `hasIsiCard`, for example, `insurances` stays at 'loading'.
      next: change => {
        this.show({ ...this.file, ...change });
        // Tracked when the member arrives, so changes that bring only other parts do not count as
        // a consultation.
        if (change.member) {
          this.track({ ToolCategory: GtmToolCategory.CONSULT, ToolStepName: GtmToolStepName.CONTACT_DATA });
        }
      },
      // Marks the cards and the insurances as failed and leaves the other parts as they were when
      // the reading broke off.
      error: () => this.show({ ...this.file, cards: 'failed', insurances: 'failed' }),
    });
  }

  /**
   * Any change of the file has to come through here, or the rows would no longer match what the
   * actions read. The groups are built first, so if that throws, the former file stays together
   * with the former groups.
   */
  private show(file: MemberFile): void {
    this.groups = memberFileGroups(file, this.translate);
    this.file = file;
  }

  /** Without a status that could be read, the page works it out itself. */
  private goToMedicalFile(): void {
    const { dmgStatus } = this.file;
    // Runs before the status is set, because the reset would otherwise wipe it. It also keeps
    // values of an earlier visit from being taken for this member's.
    this.dmgService.resetValues();
    // A string such as 'loading' is a mark and not a status, so it is not passed on.
    if (typeof dmgStatus !== 'string') {
      this.dmgService.setDmgOrder(dmgStatus);
    }
    void this.navigateForward('/personal-data/dmg/dmg-details');
  }

  private goToInsurance({ coverageCard }: MemberFileRow): void {
    const { insurances } = this.file;
    // While the insurances are a mark such as 'loading' or 'failed', the tap does nothing, since
    // there is no record to hand to the details page.
    if (typeof insurances !== 'string') {
      // The insurance pages write into their record.
      this.smaService.setSmaInsuranceDetails({ ...insurances });
      // The record and the card have to be in the service before the navigation, because the route
      // carries neither.
      this.smaService.setSelectedCoverageCard(coverageCard);
      void this.navigateForward('/personal-data/sma/insurance-details');
    }
  }

  private showLegalAddress(): void {
    this.track({ ToolCategory: GtmToolCategory.MANAGE_DATA, ToolStepName: GtmToolStepName.LEGAL_ADDRESS });
    // Passing `data` selects the notice without a contact button; `ModifyLegalAddressPage` adds
    // that button only when no data is given.
    const step = { component: ModifyLegalAddressPage, componentProps: { data: LEGAL_ADDRESS_NOTICE } };
    this.submit(() => this.multiModalBaseService.openModalStep(step), {
      label: 'PersonalDataDetailsPage - showLegalAddress() - err',
    });
  }

  /**
   * This address has no form of its own here, so the change is requested through the contact page.
   * The title asks to modify or to add, depending on whether the file on show already has a
   * secondary address.
   */
  private contactAboutSecondaryAddress(): void {
    this.track({ ToolCategory: GtmToolCategory.MANAGE_DATA, ToolStepName: GtmToolStepName.SECONDARY_ADDRESS });
    void this.baseContactPageService.openContact({
      subject: 'CONTACT.CRM-MESSAGE.SECONDARY-ADDRESS.OBJECT',
      text: 'CONTACT.CRM-MESSAGE.SECONDARY-ADDRESS.MESSAGE',
      navCustomTitle: 'PERSONAL-DATA.SECONDARY-ADRESS',
      customTitle: hasSecondaryAddress(this.file.member)
        ? 'CONTACT.PERSONAL-DATA.MODIFY-SECONDARY-ADDRESS-TITLE'
        : 'CONTACT.PERSONAL-DATA.ADD-SECONDARY-ADDRESS-TITLE',
    });
  }

  private goToModifyPhone(isMobile: boolean): void {
    // Has to come before the modal opens, because `ModifyPhonePage` reads the choice once, while
    // it is being created.
    this.mobilePhoneService.setIsMobile(isMobile);
    this.editThenReload('goToModifyPhone', { component: ModifyPhonePage });
  }

  /**
   * Opens one editing step as a submitted request, so `rowClicked` ignores other rows as long as
   * it counts as submitting. `operation` only names the caller in the label.
   */
  private editThenReload(operation: string, step: ModalStep): void {
    this.submit(() => this.multiModalBaseService.openStepAndWait(step, value => value === undefined), {
      label: `PersonalDataDetailsPage - ${operation}() - err`,
      // If the member has left the page in the meantime, the reload is skipped, as the next entry
      // reads the file anyway.
      next: () => this.isOnScreen && this.reload(),
    });
  }

  private explainAffiliateNumber(): void {
    this.trackInformation(GtmToolStepName.NISS, 'Modal member identifier');
    void this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_info_accent.svg',
      title: 'PERSONAL-DATA.INFO-NUMBER.TITLE',
      subtitle: 'PERSONAL-DATA.INFO-NUMBER.SUBTITLE',
    });
  }

  private goToIsiCard(): void {
    // The origin is set before the navigation, so it is already in place when the next page opens.
    this.mobileAnalyticsService.setOriginClick(GtmOriginClick.MY_PERSONAL_DATA);
    void this.navigateForward('/personal-data/isi/isi-details');
  }

  private goToPreferences(): void {
    this.track({ ToolCategory: GtmToolCategory.CONSULT, ToolStepName: GtmToolStepName.COMMUNICATION_PREFERENCES });
    void this.navigateForward('/personal-data/communication-preferences');
  }

  private myHealthViewerRowClicked(): void {
    this.trackInformation(GtmToolStepName.HEALTH_VIEWER, 'Access My Health Viewer');
    const information = {
      pictogram: './assets/icons/icon_cross-hospital_accent.svg',
      title: 'PERSONAL-DATA.MY-HEALTH-VIEWER.TITLE',
      subtitle: 'PERSONAL-DATA.MY-HEALTH-VIEWER.TEXT',
      primaryBottomBtnContent: 'PERSONAL-DATA.MY-HEALTH-VIEWER.BUTTON',
      primaryBottombtnActionData: { action: ButtonAction.REDIRECTION, redirection: HEALTH_VIEWER_LINK },
    };
    this.submit(() => this.dialogService.openInfoModal(information), {
      label: 'PersonalDataDetailsPage - myHealthViewerRowClicked() - err',
      // The modal may end without an answer, hence the `?.`. The link opens only for the action
      // that the primary button was given above; any other ending leaves the member on this page.
      next: answer =>
        answer?.action === ButtonAction.REDIRECTION && openExternal(this.translate(HEALTH_VIEWER_LINK), '_blank'),
    });
  }

  /**
   * The capitalised parameter names are the keys of the analytics event, which allows the
   * shorthand below. Renaming them would change the event.
   */
  private trackInformation(ToolStepName: GtmToolStepName, ToolSubstepName: string): void {
    this.track({ ToolCategory: GtmToolCategory.INFORM, ToolStepName, ToolSubstepName });
  }
}
