import { Directive, inject } from '@angular/core';
import type { Observable } from 'rxjs';
import { SaveAndOpenPdfService } from '@core/device/save-and-open-pdf-service';
import { Logger } from '@core/logging/logger';
import { ErrorCardsService } from '@shell/modal-pages/error-cards-service';
import { BasePage } from '@shell/page/base-page';
import { HELP_BUTTON, buildDetailsFrame } from '../../data/details-frame';

interface Receipt {
  fileName: string;
  /** The log line of a failed request. */
  requestLabel: string;
  /** The log line of a failure to save or open the file. */
  openingLabel: string;
}

/** The base of the details screens whose footer button opens an official receipt. */
@Directive()
export abstract class ReceiptPage extends BasePage {
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly saveAndOpenPdfService = inject(SaveAndOpenPdfService);

  protected refundDetailsTemplate = buildDetailsFrame(undefined, HELP_BUTTON);

  protected openReceipt(request: Observable<Blob>, { fileName, requestLabel, openingLabel }: Receipt): void {
    const shown = this.refundDetailsTemplate;
    // A link may put another refund on this screen before the answer comes.
    const isStillWanted = () => this.isOnScreen && shown === this.refundDetailsTemplate;
    const tell = (failure: unknown) => void (isStillWanted() && this.errorCardsService.showUnannouncedFailure(failure));
    this.load(request, {
      label: requestLabel,
      setLoading: isLoading => (shown.footerButtonIsLoading = isLoading),
      next: pdf =>
        isStillWanted() &&
        this.saveAndOpenPdfService.openPDF(fileName, pdf).catch((failure: unknown) => {
          Logger.failure(openingLabel, failure);
          tell(failure);
        }),
      error: tell,
    });
  }
}
