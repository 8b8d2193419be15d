/*
 * Shows the terms to a signed-in member and turns the decision into an acceptance or a sign-off.
 * The text is fetched once the view exists, and four signals carry text, progress and permission
 * to the template. Scrolling recomputes whether the end is near enough to accept. Accepting runs
 * one chain that also reloads the member's data, and its outcome leads to the home page, back to
 * this page or to the login page. Going back resets the settings first and navigates afterwards.
 */
import { type AfterViewInit, Component, inject, signal, viewChild } from '@angular/core';
import { IonContent, IonHeader, IonSpinner, IonTitle, IonToolbar } from '@ionic/angular/standalone';
import { type Observable, filter, lastValueFrom, switchMap } from 'rxjs';
import { isOutage } from '@core/gateway/gateway-error';
import { StorageService } from '@core/store/storage-service';
import { ButtonComponent } from '@ui/components/button-component';
import { NavBarDetailsComponent } from '@ui/components/nav-bar-details/nav-bar-details-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { ScrollDownButtonComponent } from '@ui/components/scroll-down-button/scroll-down-button-component';
import type { ScrollDownButtonData } from '@ui/components/scroll-down-button/scroll-down-button-data';
import { TextPipe } from '@ui/components/text-pipe';
import { GatewayMessages } from '../modal-pages/gateway-messages';
import { UNKNOWN_NISS } from '../session/kelo-account-service';
import { LoginService } from '../session/login-service';
import { MembersService } from '../session/members-service';
import { MobileUserService } from '../session/mobile-user-service';
import { BasePage } from '../page/base-page';
import { takeBackButton } from '../page/take-back-button';
import { TermsAndConditionsService } from './terms-and-conditions-service';

/**
 * Distance that may still be left below the visible part for the text to count as read to its end.
 */
const NEAR_END_PX = 150;
const SCROLL_MS = 250;

/** What a signed-in member must accept before anything else. Whoever refuses, or goes back, is signed off. */
@Component({
  selector: 'app-terms-and-conditions',
  imports: [
    ButtonComponent,
    IonContent,
    IonHeader,
    IonSpinner,
    IonTitle,
    IonToolbar,
    NavBarDetailsComponent,
    ScrollDownButtonComponent,
    TextPipe,
  ],
  templateUrl: './terms-and-conditions-page.html',
  styleUrl: './terms-and-conditions-page.scss',
  host: { class: 'ion-page' },
})
export class TermsAndConditionsPage extends BasePage implements AfterViewInit {
  private readonly gatewayMessages = inject(GatewayMessages);
  private readonly loginService = inject(LoginService);
  private readonly membersService = inject(MembersService);
  private readonly mobileUserService = inject(MobileUserService);
  private readonly storageService = inject(StorageService);
  private readonly termsAndConditionsService = inject(TermsAndConditionsService);

  /**
   * A required query throws when it is read before the view exists, so only handlers that run
   * after the first drawing may call it.
   */
  private readonly content = viewChild.required(IonContent);

  protected readonly header: NavBarDetailsData = {
    title: 'TERMS_AND_CONDITIONS.TITLE',
    showNoActionBackButton: true,
    shouldUpperLeftButtonBeAnArrow: true,
  };
  protected readonly scrollDownButtonData: ScrollDownButtonData = {
    text: 'TERMS_AND_CONDITIONS.ACCEPT-TO-CONITNUE',
    button: 'TERMS_AND_CONDITIONS.GO-TO-BOTTOM',
  };
  /**
   * Stays empty until the request answers, and also when the answer holds no document or one
   * without text.
   */
  protected readonly termsAndConditionsText = signal('');
  /**
   * Starts as true because the request begins only after the first drawing, which would otherwise
   * show an empty text as if it were loaded.
   */
  protected readonly serviceIsLoading = signal(true);
  /**
   * Falls back to false when the reader scrolls up again, since each call of `scrollHandler`
   * overwrites it.
   */
  protected readonly canAcceptConditions = signal(false);
  /** An acceptance is under way. */
  protected readonly serviceTermsAndConditions = signal(false);

  constructor() {
    super('terms-and-conditions');
    // The root screen's handler may exit the app, and so must wait for the sign-off.
    takeBackButton(
      this,
      () => true,
      goOn => this.leavePageAndLogOff().then(goOn),
    );
  }

  ngAfterViewInit(): void {
    this.load(this.termsAndConditionsService.getTermsAndConditions(), {
      label: 'TermsAndConditionsPage - getTermsAndConditions() - error',
      setLoading: isLoading => this.serviceIsLoading.set(isLoading),
      // An empty list leaves `first` undefined, which ends as an empty text instead of an
      // exception.
      next: ([first]) => this.termsAndConditionsText.set(first?.terms ?? ''),
      error: failure => void this.showFailure(failure),
    });
  }

  protected scrollToBottom(): void {
    void this.content().scrollToBottom(SCROLL_MS);
  }

  protected async scrollHandler(): Promise<void> {
    // Ionic scrolls an element inside `ion-content`, not the host itself, and hands it out through
    // a promise.
    const { scrollHeight, scrollTop, clientHeight } = await this.content().getScrollElement();
    // What remains below the visible part: with a height of 2000, a window of 600 and a scroll
    // position of 1250, 150 is left and accepting is allowed; at 1249 it is not yet.
    this.canAcceptConditions.set(scrollHeight - scrollTop - clientHeight <= NEAR_END_PX);
  }

  protected acceptAgreement(): void {
    this.submit(() => this.acceptAndReloadMember(), {
      label: 'TermsAndConditionsPage - acceptAgreement() - error',
      setLoading: isLoading => this.serviceTermsAndConditions.set(isLoading),
      next: () => this.navigateRoot('/home'),
      receipt: () => undefined,
      error: failure => this.explain(failure),
    });
  }

  /**
   * The back button's `goOn` waits for both steps. If the reset fails or completes without a
   * value, `lastValueFrom` rejects, and neither the navigation nor `goOn` follows.
   */
  protected async leavePageAndLogOff(): Promise<void> {
    await lastValueFrom(this.mobileUserService.resetSettings());
    await this.navigateRoot('/its-me-login');
  }

  /** After an outage the member can accept again. Any other refusal ends the sign-in. */
  private async explain(failure: unknown): Promise<void> {
    await this.showFailure(failure);
    // A failure whose message already leads elsewhere is left alone, so that two navigations don't
    // compete.
    if (!isOutage(failure) && !this.gatewayMessages.leadsElsewhere(failure)) {
      await this.navigateRoot('/its-me-login');
    }
  }

  /**
   * The steps depend on each other, so their order must stay. An account without a `niss` is
   * dropped by the filter, which means no acceptance is sent and nothing is emitted; the `!` marks
   * after it rely on that. The tokens are read only after the acceptance, because earlier ones
   * would be outdated when the member is reloaded.
   */
  private acceptAndReloadMember(): Observable<unknown> {
    return this.loginService.getUserInformationConnection(UNKNOWN_NISS).pipe(
      filter(account => !!account?.niss),
      switchMap(account => this.membersService.acceptTermsAndConditions(account!.niss!)),
      // The acceptance has brought a new access token.
      switchMap(() => this.storageService.getTokensInMemory()),
      switchMap(tokens =>
        this.loginService.retrieveUserInformation(UNKNOWN_NISS, tokens?.accessToken, tokens?.refreshToken),
      ),
    );
  }
}
