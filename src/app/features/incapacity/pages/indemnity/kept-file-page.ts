import { Directive, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { type Observable, Subject, takeUntil } from 'rxjs';
import type { IndemnityDetails } from '@core/model/indemnity/indemnity-details';
import { CurrentUserService } from '@core/store/current-user-service';
import { BasePage } from '@shell/page/base-page';
import { injectVisits } from '@shell/page/page-visits';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { IndemnitiesService } from '../../data/indemnities-service';
import { MobileIndemnityService } from '../../data/mobile-indemnity-service';

/**
 * A page about the file whose certificate id `MobileIndemnityService` keeps. Ionic shows a live page again as it was,
 * while a notification may have asked for another file, so the id is compared at every entry.
 */
@Directive()
export abstract class KeptFilePage<Shown> extends BasePage implements ViewWillEnter {
  protected readonly currentUserService = inject(CurrentUserService);
  protected readonly mobileIndemnityService = inject(MobileIndemnityService);
  private readonly indemnitiesService = inject(IndemnitiesService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  /** What the page shows of its file; absent until it has one. */
  protected shown?: Shown;
  protected isStarted = false;
  /** The id of the file that is shown or being read. */
  private askedId?: number | null;
  private readonly interruptions = new Subject<void>();

  constructor(pageName: string) {
    super(pageName);
    const { arrivals, departures } = injectVisits(this);
    arrivals.subscribe(() => this.followKeptId());
    departures.subscribe(() => {
      if (!this.shown) {
        this.forgetFile();
      }
    });
  }

  override init(): void {
    this.isStarted = true;
    this.followKeptId();
  }

  ionViewWillEnter(): void {
    this.followKeptId();
  }

  /** Fills `shown`, at once or after `readFile`, or leaves the page. */
  protected abstract showFile(certificateId: number | null): void;

  /** Ends without an answer when the member leaves the page or asks for another file. */
  protected readFile(niss: string, certificateId: number): Observable<IndemnityDetails | undefined> {
    return this.indemnitiesService.getIndemnityDetails(niss, certificateId).pipe(takeUntil(this.interruptions));
  }

  private followKeptId(): void {
    const certificateId = this.mobileIndemnityService.getCertificateId();
    if (!this.isStarted || !this.isOnScreen || certificateId === this.askedId) {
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
    this.interruptions.next();
    this.shown = undefined;
    this.askedId = undefined;
  }
}
