/*
 * Shows one incapacity file with its payments and awaited documents, and handles the taps on them.
 * The file comes either from the indemnity service, when the previous page left a usable one, or
 * from a request made in init; both ways end in toShownFile, which pairs the file with the
 * template data built from it. The template works from that pair, and the small methods decide
 * which blocks it shows. Taps open explanations, the contact page or the details of a refund.
 * Without a usable file the member is sent home.
 */
import { Component, inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { RefundType } from '@core/model/refund/refund-type';
import { DateUtils } from '@core/rules/date-utils';
import { CurrentUserService } from '@core/store/current-user-service';
import { DialogService } from '@shell/modal-pages/dialog-service';
import { BasePage } from '@shell/page/base-page';
import { ButtonComponent } from '@ui/components/button-component';
import { ContactCardsComponent } from '@ui/components/ct-contact-us/contact-cards-component';
import { CtContactUsComponent } from '@ui/components/ct-contact-us/ct-contact-us-component';
import type { CtContactUsData } from '@ui/components/ct-contact-us/ct-contact-us-data';
import { MessageComponent } from '@ui/components/message-component';
import { PageComponent } from '@ui/components/page-component';
import { RowAmountComponent } from '@ui/components/row-amount/row-amount-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import { TextPipe } from '@ui/components/text-pipe';
import { MobileRefundsService } from '@features/refunds/data/mobile-refunds-service';
import { IndemnityDetailsSkeletonComponent } from '../../components/indemnity-details-skeleton-component';
import { PeriodComponent } from '../../components/period-component';
import { RowIndemnityComponent } from '../../components/row-indemnity-component';
import { initIndemnityDetailsTemplateData } from '../../data/details/build-indemnity-details';
import { informationSheetText } from '../../data/details/document-block';
import type {
  IndemnityDetailsTemplateData,
  PastRefundRow,
  ProfessionalStatusBlock,
  VeloraStatusBlock,
} from '../../data/details/indemnity-details-template-data';
import { datesLine, statusExplanation } from '../../data/details/professional-status-block';
import { FIRST_PAYMENTS } from '../../data/details/velora-status-block';
import {
  checkIfIndemnityIsValid,
  checkIfRefundsIsNotOlderThanTwoYears,
  indemnityHasRefunds,
  isFormer,
} from '../../data/indemnity-rules';
import { IndemnitiesService } from '../../data/indemnities-service';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';
import { injectGuaranteedSalaryInfo } from './guaranteed-salary-info-page';

const HELP_PICTOGRAM = './assets/icons/icon_help_alt_accent.svg';

/**
 * The file and the data derived from it are kept as one value, so that they are replaced together
 * and can't describe different files.
 */
interface ShownFile {
  indemnityDetails: IndemnityDetails;
  indemnityDetailsTemplateData: IndemnityDetailsTemplateData;
}

/** One incapacity file: its period, who pays and when, and the documents that are still awaited. */
@Component({
  selector: 'app-indemnity-details',
  imports: [
    ButtonComponent,
    ContactCardsComponent,
    CtContactUsComponent,
    IndemnityDetailsSkeletonComponent,
    MessageComponent,
    PageComponent,
    PeriodComponent,
    RowAmountComponent,
    RowGroupComponent,
    RowIndemnityComponent,
    RowLargeComponent,
    TextPipe,
  ],
  templateUrl: './indemnity-details-page.html',
  styleUrl: './indemnity-details-page.scss',
})
export class IndemnityDetailsPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dialogService = inject(DialogService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly mobileIndemnityService = inject(MobileIndemnityService);
  private readonly mobileRefundsService = inject(MobileRefundsService);
  /**
   * This field and currentUserService must stay above shown: its initializer runs findKeptFile,
   * which uses them to build the template data.
   */
  private readonly translateService = inject(TranslateService);

  /** A file that the page before has read is shown at once, without waiting for `init`. */
  protected shown = this.findKeptFile();
  /**
   * Called in a field initializer because it injects a service, which a tap handler could not do.
   */
  protected readonly goToGuaranteedSalaryInfoPage = injectGuaranteedSalaryInfo();
  /**
   * A template reaches only the members of its component, so this constant and the two rule
   * functions below are exposed as fields.
   */
  protected readonly firstPayments = FIRST_PAYMENTS;
  protected readonly canBeOpened = checkIfRefundsIsNotOlderThanTwoYears;
  protected readonly isFormer = isFormer;

  constructor() {
    super('indemnity/details');
  }

  override init(): void {
    const certificateId = this.mobileIndemnityService.getCertificateId();
    const niss = this.currentUserService.getUser()?.userId;
    // A kept file is already on screen, so no request is made, and a missing id no longer matters.
    if (this.shown) {
      return;
    }
    // Both ids are needed for the request, and there is nothing to show without a file, so the
    // member goes home.
    if (!certificateId || !niss) {
      Logger.error('IndemnityDetailsPage - init() - No indemnityDetails');
      void this.navigateRoot('/home');
      return;
    }
    this.loadOrResume(this.indemnitiesService.getIndemnityDetails(niss, certificateId), {
      label: 'IndemnityDetailsPage - getIndemnityDetails() - error',
      // The answer is shown only if it carries the id that was asked for. An undefined file fails
      // the same comparison, and both cases lead home without a message.
      next: file =>
        file?.certificateId === certificateId ? (this.shown = this.toShownFile(file)) : this.navigateRoot('/home'),
      error: failure => this.showFailure(failure).then(() => this.navigateRoot('/home')),
    });
  }

  protected showContactVeloraBlockAboutRemuneration({
    indemnityDetails,
    indemnityDetailsTemplateData,
  }: ShownFile): boolean {
    // All three must hold: no mediation, no refunds in the file and no document block. A single
    // one of them is enough to hide the contact block.
    return (
      !indemnityDetails.mediationFlag &&
      !indemnityHasRefunds(indemnityDetails) &&
      !indemnityDetailsTemplateData.documentBlock
    );
  }

  protected showVeloraSupportTitle(record: IndemnityDetailsTemplateData): boolean {
    // The first block that isn't null or undefined is taken and turned into a boolean, so the
    // title appears as soon as one of the three exists.
    return !!(record.documentBlock ?? record.veloraStatusBlock ?? record.professionalStatusBlock);
  }

  protected takeOverDay({ takeOverStartDate }: IndemnityDetailsTemplateData): string {
    return DateUtils.toNumericDate(takeOverStartDate);
  }

  /**
   * Passes the translate service along, which the template can't do itself because that field is
   * private.
   */
  protected datesLine(block: ProfessionalStatusBlock): string {
    return datesLine(block, this.translateService);
  }

  protected showsAllPayments({ futureRefundsDisplayed, allFutureRefunds }: VeloraStatusBlock): boolean {
    // Comparing lengths is enough because the displayed list is always cut from the start of the
    // full one. Five shown out of five gives true, two out of five gives false, and two empty
    // lists give true.
    return futureRefundsDisplayed.length === allFutureRefunds.length;
  }

  protected displayOrNotAllFuturPayments(block: VeloraStatusBlock): void {
    // The state is read before the assignment replaces the list. When all are shown the list is
    // cut to FIRST_PAYMENTS; otherwise the end is undefined and slice copies the whole list. If
    // FIRST_PAYMENTS were 2, five payments would go from two to five and back to two. The full
    // list is never changed, and a list no longer than FIRST_PAYMENTS looks the same after a tap.
    block.futureRefundsDisplayed = block.allFutureRefunds.slice(
      0,
      this.showsAllPayments(block) ? FIRST_PAYMENTS : undefined,
    );
  }

  protected ctContactUsBtnTapped({ buttonAction }: CtContactUsData): void {
    // A button without arguments still leads to contact, under the general MORE-DETAILS subject.
    void this.mobileIndemnityService.redirectToContactPage(buttonAction?.args ?? 'MORE-DETAILS');
  }

  protected async notReceivedDocumentsClicked(action: ButtonActionData | undefined): Promise<void> {
    // The date the document was sent comes from the tapped button. Without an action the whole
    // chain gives undefined, and informationSheetText receives that instead of a date.
    const answer = await this.dialogService.openInfoModal({
      pictogram: './assets/icons/icon_document_accent.svg',
      title: 'INDEMNITY-DETAIL.DOCUMENT.USER-TO-COMPLETE-TITLE',
      subtitle: informationSheetText(action?.args.documentSentToAffiliateDate, this.translateService),
      contactButton: true,
    });
    // Closing the modal without this action leaves the member on the page. The screen check covers
    // a page that was left while the modal was open.
    if (answer?.action === ButtonAction.MODAL && this.isOnScreen) {
      await this.mobileIndemnityService.redirectToContactPage('NOT-RECEIVED-DOCUMENT');
    }
  }

  protected showSeveralEmployersModal(): void {
    void this.mobileIndemnityService.showMultipleEmployerInfoModal();
  }

  protected birthDaysVeloraBtnClicked(): void {
    void this.dialogService.openInfoModal({
      pictogram: HELP_PICTOGRAM,
      title: 'INCAPACITY-MODALS.BIRTHDAYS.TITLE',
      subtitle: 'INCAPACITY-MODALS.BIRTHDAYS.SUBTITLE',
    });
  }

  protected showModalStatusPro(file: IndemnityDetails): void {
    // The explanation is spread after the pictogram, so a pictogram of its own would replace the
    // help icon.
    void this.dialogService.openInfoModal({ pictogram: HELP_PICTOGRAM, ...statusExplanation(file) });
  }

  protected goToRefundDetails({ date, niss, name, type, uniqueIdentifier }: PastRefundRow): void {
    // The same rule is exposed to the template as canBeOpened, so what it shows as openable and
    // what a tap accepts can't drift apart.
    if (!this.canBeOpened(date)) {
      Logger.warning('IndemnityDetailsPage - goToRefundDetails() - Refund older than 2 years');
      return;
    }
    // A payment without its own id is looked up under the user's, and under an empty string when
    // there is no user either. A null name becomes undefined, and a missing type becomes Unknown.
    this.mobileRefundsService.goToRefundDetails({
      affiliateNiss: niss ?? this.currentUserService.getUser()?.userId ?? '',
      affiliateName: name ?? undefined,
      refundType: type ?? RefundType.Unknown,
      uniqueIdentifier: uniqueIdentifier ?? '',
    });
  }

  private findKeptFile(): ShownFile | undefined {
    const file = this.mobileIndemnityService.getIndemnityDetails();
    // A kept file counts only if it has a certificate id and passes the validity rule. Otherwise
    // shown stays undefined, which is what makes init request the file.
    return file?.certificateId && checkIfIndemnityIsValid(file) ? this.toShownFile(file) : undefined;
  }

  private toShownFile(indemnityDetails: IndemnityDetails): ShownFile {
    // The user is read at the moment of conversion, so a file loaded later is built with the user
    // known at that time.
    const user = this.currentUserService.getUser();
    return {
      indemnityDetails,
      indemnityDetailsTemplateData: initIndemnityDetailsTemplateData(indemnityDetails, user, this.translateService),
    };
  }
}
