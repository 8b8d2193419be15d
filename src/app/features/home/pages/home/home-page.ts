/*
 * Drives the home screen: each time it is shown it passes the gates, starts loading the cards if
 * that hasn't been done, and then opens whatever was waiting. The gates and the cards run side by
 * side, and the answers are written into one record that the template reads. Because the member
 * can leave during any wait, the page checks that it is still on screen before it acts further.
 * Taps go out through two methods, one for the cards built from the fund's data and one for the
 * fixed menu.
 */
import { Component, inject } from '@angular/core';
import { IonSpinner } from '@ionic/angular/standalone';
import { from, switchMap } from 'rxjs';
import { Logger } from '@core/logging/logger';
import { ButtonAction, type ButtonActionData } from '@core/model/app/button-action';
import { FlowName } from '@core/model/app/flow-name';
import { StorageKey } from '@core/model/app/storage-key';
import { RefundCategory } from '@core/model/refund/refund-category';
import { Channel } from '@core/model/sign-in/channel';
import { CurrentUserService } from '@core/store/current-user-service';
import { NavigationService } from '@core/store/navigation-service';
import { StorageService } from '@core/store/storage-service';
import {
  GtmOriginClick,
  GtmToolCategory,
  GtmToolFunctionality,
  GtmToolName,
  GtmToolStepName,
  injectTracker,
} from '@shell/analytics/gtm-tracker';
import { NotificationService } from '@shell/links/notification-service';
import { BasePage } from '@shell/page/base-page';
import { LateWrites } from '@shell/page/late-writes';
import { CountriesService } from '@features/incapacity/data/countries-service';
import { listedPeriod } from '@features/refunds/data/refund-rules';
import { RefundsService } from '@features/refunds/data/refunds-service';
import { CardAlertComponent } from '@ui/components/cards/card-alert-component';
import { CardInfoComponent } from '../../components/card-info-component';
import { CardInfoTextComponent } from '../../components/card-info-text-component';
import { CardMenuComponent } from '../../components/card-menu-component';
import { CardRefundComponent } from '../../components/card-refund-component';
import type { CardRefundData } from '../../components/card-refund-data';
import { CardSituationComponent } from '@ui/components/cards/card-situation-component';
import { NavBarHomePageComponent } from '../../components/nav-bar-home-page-component';
import type { TileActionData } from '@ui/components/cards/tile-action-data';
import { AppMenuService } from '../../data/app-menu-service';
import { DynamicHomeCardService } from '../../data/dynamic-home-card-service';
import { noHomeCards } from '../../data/dynamic-home-cards-data';
import { DynamicHomeCardsService } from '../../data/dynamic-home-cards-service';
import { HomeGates } from '../../data/home-gates';
import type { HomeTemplateData } from './home-template-data';

const TOOL = {
  ToolName: GtmToolName.HOME,
  ToolFunctionality: GtmToolFunctionality.HOME,
  ToolCategory: GtmToolCategory.CONSULT,
};

/**
 * The first screen of a signed-in member: what needs them today, and the way to everything else.
 *
 * | each time it is shown | the gates, the push preferences, then what waits: receipts, a link, the page before the lock |
 * | the first time        | the cards: the menu at once, the others as they come                                         |
 */
@Component({
  selector: 'app-home',
  imports: [
    CardAlertComponent,
    CardInfoComponent,
    CardInfoTextComponent,
    CardMenuComponent,
    CardRefundComponent,
    CardSituationComponent,
    IonSpinner,
    NavBarHomePageComponent,
  ],
  templateUrl: './home-page.html',
  styles: `
    .cards {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--vl-gap);
      padding: var(--vl-gap);
    }
    .menu {
      display: grid;
      grid-template-columns: repeat(auto-fit, minmax(min(18rem, 100%), 1fr));
      padding: 0.5rem 0;
      border-radius: var(--vl-radius);
      background: var(--vl-card);
      box-shadow: var(--vl-shadow);
    }
  `,
})
export class HomePage extends BasePage {
  private readonly appMenuService = inject(AppMenuService);
  private readonly countriesService = inject(CountriesService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly dynamicHomeCardService = inject(DynamicHomeCardService);
  private readonly dynamicHomeCardsService = inject(DynamicHomeCardsService);
  private readonly homeGates = inject(HomeGates);
  private readonly lateWrites = inject(LateWrites);
  private readonly navigationService = inject(NavigationService);
  private readonly notificationService = inject(NotificationService);
  private readonly refundsService = inject(RefundsService);
  private readonly storageService = inject(StorageService);
  private readonly track = injectTracker(TOOL);

  /** Each answer is written into this record as it arrives. */
  protected readonly homeTemplateData: HomeTemplateData = {
    navBarHomePageData: { rightBtnPicto: './assets/icons/icon_settings_primary.svg' },
    dynamicHomeCards: noHomeCards(),
    cardRefundData: null,
    cardsMenuData: [],
    isLoading: true,
  };
  /**
   * True while the dynamic cards are being loaded. `initDynamicHomeCards` switches it through
   * `setLoading`.
   */
  protected showSkeletonLifeEvents = false;
  /**
   * Never set back, so coming back to the same page doesn't load the cards again. It stays false
   * as long as the member isn't known, and a later visit can then still load them.
   */
  private areCardsAskedFor = false;

  constructor() {
    super('home');
  }

  /**
   * Ionic calls this at each visit, also when the page was kept alive beneath another. Neither of
   * the two asynchronous calls waits for the other.
   */
  ionViewWillEnter(): void {
    void this.initHomePage();
    void this.updateCurrentUserData();
    this.appService.setCurrentPage(this.pageName);
    this.track();
  }

  protected dynamicHomeTileClicked(tileActionData: TileActionData): void {
    // On home the cards belong to the signed-in member, who is therefore passed as the one to
    // compare numbers and dependants with.
    void this.dynamicHomeCardsService.tileClicked(tileActionData, this.currentUserService.getUser()!);
    this.track({
      OriginClick: GtmOriginClick.LIFE_EVENT_TILE,
      ToolStepName: GtmToolStepName.REDIRECT,
      ToolSubstepName: tileActionData.action,
    });
  }

  /**
   * The default value lets a card without any data end in the log message below instead of an
   * error. The tap is tracked before that check, so a tap that opens nothing is counted too.
   */
  protected navigateToNextPage({ action, redirection, args }: ButtonActionData = {}): void {
    this.track({
      ToolStepName: GtmToolStepName.REDIRECT,
      ToolSubstepName: redirection,
      OriginClick: GtmOriginClick.HOME,
    });
    if (action !== ButtonAction.REDIRECTION || !redirection) {
      Logger.log(`HomePage - buttonActionClicked() - ${action ? 'Action inconnue' : 'Action manquante'}`);
      return;
    }
    // `in` looks at the member names of `FlowName`, so a text is taken as a flow only if it equals
    // such a name. An object is turned into the text `[object Object]` for this test and so passes
    // by.
    if (args in FlowName) {
      this.navigationService.setFlowName(args);
    }
    // The country chosen on an earlier visit would otherwise still be selected when the list
    // opens.
    if (redirection === '/abroad-vacation/list-countries') {
      this.countriesService.resetData();
    }
    // As query parameters, a text such as a flow name would be split into letters.
    void this.navigateForward(redirection, typeof args === 'object' ? { queryParams: args } : undefined);
  }

  private async initHomePage(): Promise<void> {
    // The cards take longer than the gates: they are asked for meanwhile, and shown once the gates are open.
    if (!this.areCardsAskedFor && this.homeGates.isMemberKnown()) {
      // Set before anything is awaited, so that a second visit during the gates finds it true and
      // sends no second load.
      this.areCardsAskedFor = true;
      this.loadCards();
    }
    // This can take a while, and without a session it also signs off and empties the device before
    // it returns the sign-in route.
    const closedGate = await this.homeGates.findClosed();
    // Done before the check on the screen: if the member left during the wait, the page is ready
    // when they return. With a closed gate it keeps its loading state until a later visit passes.
    if (!closedGate) {
      this.homeTemplateData.isLoading = false;
    }
    // The member may have opened another page meanwhile, and a navigation from here would pull
    // them away from it.
    if (!this.isOnScreen) {
      return;
    }
    if (!closedGate) {
      this.notificationService.updatePushNotificationsPreferences();
    }
    // Awaited, so that the results are handled before a gate or a pending link replaces the page.
    await this.lateWrites.showResults();
    if (closedGate) {
      // The gate leads to the question that the lock interrupted, so that page must not be reopened afterwards.
      this.appService.savePageOnPause(null);
      await this.navigateRoot(closedGate);
      return;
    }
    // Checked again, since the member may have left while the results were shown.
    if (this.isOnScreen) {
      await this.openWhatWaits();
    }
  }

  private loadCards(): void {
    // The cards service keeps its answers beyond the life of this page. Without this, a newly
    // created home page would show the cards of an earlier load.
    this.dynamicHomeCardService.forgetAnswers();
    this.homeTemplateData.cardRefundData = this.initCardRefundData();
    this.homeTemplateData.cardsMenuData = this.appMenuService.initCardsMainMenu();
    this.initDynamicHomeCards();
  }

  private initCardRefundData(): CardRefundData | null {
    // The card is returned at once, without its number. The request starts only if there is a
    // card, and later writes into this same object, so a copy in the record would never get the
    // number.
    const card = this.appMenuService.initCardMenuRefund();
    if (card) {
      this.getEAttestAndSinisterInProgressCount(card);
    }
    return card;
  }

  private getEAttestAndSinisterInProgressCount(card: CardRefundData): void {
    const { userId } = this.currentUserService.getUser()!;
    // `listedPeriod()` is spread into the last arguments, so the count covers the period that it
    // gives.
    this.load(this.refundsService.getAggregateRefundsCount(userId, RefundCategory.EAttestOngoing, ...listedPeriod()), {
      label: 'HomePage - getEAttestAndSinisterInProgressCount() - error',
      next: count => {
        if (count) {
          // The sum is made first and `||` then turns a zero into null: 2 invoices and 1
          // certificate give 3, while 0 and 0 give null, so that no empty queue is announced.
          card.numberInQueue = count.claimSMAInvoicesInTreatmentCount + count.eattestCount || null;
        }
      },
    });
  }

  private initDynamicHomeCards(): void {
    // The version comes from a promise and is needed for the request, so the cards are asked for
    // only once it is known.
    const request = from(this.phoneService.getAppVersion()).pipe(
      switchMap(version => this.dynamicHomeCardsService.getDynamicHomeCards(version)),
    );
    this.load(request, {
      label: 'HomePage - initHomePage() - err',
      setLoading: isLoading => (this.showSkeletonLifeEvents = isLoading),
      // The record is kept as it is and not copied: outside production the consent card is pushed
      // into its `cardsInfoTextData` after this call, when the stream completes.
      next: cards => (this.homeTemplateData.dynamicHomeCards = cards),
    });
  }

  /** Opens a pending link, or else the page that was open before the lock. That page is forgotten either way. */
  private async openWhatWaits(): Promise<void> {
    // Both are read before the saved page is cleared, and it is cleared before any navigation, so
    // a later visit can't open it again. A link wins over the page. If the saved page is home
    // itself, there is nothing to open.
    const link = this.notificationService.getNotificationOrDeeplinkRoute();
    const page = this.appService.getPageOnPause();
    this.appService.savePageOnPause(null);
    if (link) {
      await this.notificationService.redirectDeeplinkOrNotificationLink(link);
    } else if (page && page !== this.pageName) {
      await this.navigateForward(page);
    }
  }

  /** Analytics wants to know how the member signed in. */
  private async updateCurrentUserData(): Promise<void> {
    // An absent or empty level counts as a sign-in by password.
    const connectionType = (await this.storageService.getKey(StorageKey.authenticationLevel)) || 'Password';
    // The user is read after the `await`, because other code may have changed it meanwhile.
    const user = this.currentUserService.getUser();
    // The gates run at the same time and may have signed the member off, in which case there is no
    // one to update.
    if (user) {
      // `Object.assign` changes the user object itself, so whoever holds it sees the new fields.
      // `setUser` then hands that same object back to the store.
      this.currentUserService.setUser(Object.assign(user, { platform: Channel.MOBILE, connectionType }));
    }
  }
}
