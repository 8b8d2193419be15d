import { inject } from '@angular/core';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import type { BasePage } from '@shell/page/base-page';
import type { LoadOptions } from '@shell/page/page-requests';
import { injectVisits } from '@shell/page/page-visits';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { IndemnitiesService } from '../../data/indemnities-service';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';

/**
 * The file whose certificate id `MobileIndemnityService` keeps. Ionic shows a live page again as it was, while a
 * notification may have asked for another file, so the id is compared at every arrival.
 *
 * `showFile` fills `shown`, at once or after `read`, or leaves the page.
 */
export class KeptFile<Shown> {
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly mobileIndemnityService = inject(MobileIndemnityService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  /** What the page shows of its file; absent until it has one. */
  shown?: Shown;
  private isStarted = false;
  /** The id of the file that is shown or being read. */
  private askedId?: number | null;
  private readLabel = '';

  constructor(
    private readonly page: BasePage,
    private readonly showFile: (certificateId: number | null) => void,
  ) {
    const { arrivals, departures } = injectVisits(page);
    arrivals.subscribe(() => this.followKeptId());
    departures.subscribe(() => {
      if (!this.shown) {
        this.forgetFile();
      }
    });
  }

  /** Nothing is shown or read before this call. A second one does no harm. */
  start(): void {
    this.isStarted = true;
    this.followKeptId();
  }

  /** The read is dropped when the member leaves the page or asks for another file. */
  read(niss: string, certificateId: number, options: LoadOptions<IndemnityDetails | undefined>): void {
    this.readLabel = options.label;
    this.page.load(this.indemnitiesService.getIndemnityDetails(niss, certificateId), options);
  }

  private followKeptId(): void {
    const certificateId = this.mobileIndemnityService.getCertificateId();
    if (!this.isStarted || !this.page.isOnScreen || certificateId === this.askedId) {
      return;
    }
    if (this.shown) {
      // An explanation that is still open is about the previous file.
      this.multiModalBaseService.closeAllModals();
    }
    this.forgetFile();
    this.askedId = certificateId;
    this.showFile(certificateId);
  }

  private forgetFile(): void {
    this.page.dropLoad(this.readLabel);
    this.shown = undefined;
    this.askedId = undefined;
  }
}
