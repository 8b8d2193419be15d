/*
 * Loads the selected member's card and offers two things to do with it: show its codes on another
 * page, or fetch it as a PDF. The member's id is fixed in init and reused for the download, so the
 * card and the PDF belong to the same person. The card is handed to the codes page through
 * MobileIsiService, not through the route. Page loading and download have separate flags, so a
 * download does not put the whole page back into its waiting state.
 */
import { Component, inject } from '@angular/core';
import type { IsiCard } from '@core/model/isi/isi-card';
import { CurrentUserService } from '@core/store/current-user-service';
import {
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { injectPdfHandlers } from '@shell/page/pdf-handlers';
import { ButtonComponent } from '@ui/components/button-component';
import { PageComponent } from '@ui/components/page-component';
import { RowGroupComponent } from '@ui/components/row-group-component';
import { RowLargeComponent } from '@ui/components/row-large/row-large-component';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import { IsiCardComponent } from '../../../components/isi-card-component';
import { IsiService } from '../../../data/isi-service';
import { MEMBER_FILE_BACK_URL } from '../../../data/member-file-back-url';
import { MobileIsiService } from '../../../data/mobile-isi-service';

/** The selected member's ISI+ card, which can be scanned from the screen or downloaded. */
@Component({
  selector: 'app-isi-details',
  imports: [
    ButtonComponent,
    IsiCardComponent,
    PageComponent,
    RowGroupComponent,
    RowLargeComponent,
    UnavailableLineComponent,
  ],
  template: `
    <app-page isGrey [header]="navBarDetailsData" [showHeaderSkeleton]="isLoading" [isWaiting]="isLoading">
      @if (isiCard) {
        <app-isi-card [card]="isiCard" />
        <app-row-group [label]="dividerDetails">
          <app-row-large
            isTappable
            [rowLargeData]="row"
            (click)="rowScanClicked()"
            (pictoBtnClickedEvent)="rowScanClicked()"
          />
        </app-row-group>
      } @else {
        <app-unavailable-line />
      }
      <div footer>
        <app-button
          [text]="primaryButtonText"
          [isDisabled]="!isiCard || primaryButtonTextIsLoading"
          [isLoading]="primaryButtonTextIsLoading"
          (tapped)="clickOnPrimaryButton(isiCard!)"
        />
      </div>
    </app-page>
  `,
})
export class IsiDetailsPage extends BasePage {
  private readonly currentUserService = inject(CurrentUserService);
  private readonly isiService = inject(IsiService);
  private readonly mobileIsiService = inject(MobileIsiService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.ISI,
    ToolFunctionality: GtmToolFunctionality.ISI_CARD,
  });
  /**
   * Builds the callbacks that clickOnPrimaryButton spreads into its submit options, with the label
   * under which they report a problem.
   */
  private readonly pdfHandlers = injectPdfHandlers(
    this,
    "IsiDetailsPage - clickOnPrimaryButton() - erreur lors de l'enregistrement ou de l'ouverture du fichier :",
  );

  protected readonly navBarDetailsData = { title: 'ISI-DETAILS.HEADER-TITLE', defaultBackUrl: MEMBER_FILE_BACK_URL };
  protected readonly row: RowLargeData = {
    label: 'ISI-DETAILS.SCAN-CARD',
    leftPictogram: './assets/icons/icon_qr-code_accent.svg',
    rightButtonPictogram: './assets/icons/icon_arrow-right_light.svg',
  };
  protected readonly dividerDetails = 'ISI-DETAILS.DIVIDER-DETAILS';
  protected readonly primaryButtonText = 'ISI-DETAILS.DOWNLOAD-CARD';
  /**
   * Stays undefined until the load succeeds. The template relies on that to show the unavailable
   * line and to disable the download button.
   */
  protected isiCard?: IsiCard;
  /**
   * Starts as true so that the first render shows the waiting state and not the unavailable line.
   */
  protected isLoading = true;
  protected primaryButtonTextIsLoading = false;
  /**
   * Set in init and kept, so a later change of selected member does not alter whose PDF is
   * requested.
   */
  private niss = '';

  constructor() {
    super('personal-data/isi/isi-details');
  }

  override init(): void {
    this.track({ ToolCategory: GtmToolCategory.CONSULT });
    this.niss = this.currentUserService.getSelectedMember()?.userId ?? '';
    // Covers both a missing member and an empty id, since the line above turns the former into an
    // empty string.
    if (!this.niss) {
      // No load is started on this path, so nothing else would clear a flag that began as true.
      this.isLoading = false;
      void this.navigateBack();
      return;
    }
    // There is no error callback: after a failure isiCard is still undefined, and the template
    // falls back to the unavailable line once loading ends.
    this.load(this.isiService.getIsiCard(this.niss), {
      label: 'IsiDetailsPage - init() - err',
      setLoading: isLoading => (this.isLoading = isLoading),
      next: card => (this.isiCard = card),
    });
  }

  protected rowScanClicked(): void {
    this.track({ ToolCategory: GtmToolCategory.SCAN, ToolStepName: GtmToolStepName.COMPLETE });
    // Must come before the navigation, because IsiCodesPage reads the card while it is being
    // constructed and goes back if it finds none.
    this.mobileIsiService.setIsiCard(this.isiCard);
    void this.navigateForward('/personal-data/isi/isi-codes');
  }

  /**
   * Destructures its argument, so it needs a real card. The template passes isiCard with a
   * non-null assertion and keeps the button disabled while there is no card or a download is
   * running.
   */
  protected clickOnPrimaryButton({ cardNumber }: IsiCard): void {
    this.track({ ToolCategory: GtmToolCategory.DOWNLOAD, ToolStepName: GtmToolStepName.COMPLETE });
    this.submit(() => this.isiService.getPdfIsiCard(this.niss, cardNumber), {
      label: 'IsiDetailsPage - clickOnPrimaryButton() - err',
      // Drives both the button's spinner and its disabled state, which holds off a second tap
      // during the request. The PDF handlers are spread last, so an option of the same name among
      // them would replace the ones written here.
      setLoading: isLoading => (this.primaryButtonTextIsLoading = isLoading),
      ...this.pdfHandlers('IsiPlus'),
    });
  }
}
