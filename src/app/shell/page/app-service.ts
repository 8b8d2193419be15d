import { Injectable, inject } from '@angular/core';
import { ConstantsService } from '@core/config/constants-service';
import { environment } from '@core/config/environment';
import type { FederationAddress } from '@core/config/kelo-core-module-config';
import { MobileDataService } from '@core/device/mobile-data-service';
import { openExternal } from '@core/device/open-external';
import { PhoneService } from '@core/device/phone-service';
import { Logger } from '@core/logging/logger';
import { CurrentUserService } from '@core/store/current-user-service';
import { LockState } from '@core/store/lock-state';
import { MemberState } from '@core/store/member-state';
import { MultiModalBaseService } from '@ui/modal/multi-modal-base-service';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import type { ErrorTagsData } from '../modal-pages/error-tags-data';

const LOGIN_PAGES = ['splash', 'its-me-login', 'password-login', 'create-pin-code', 'terms-and-conditions', 'unlock'];

/**
 * Where the member is, and the cards that any part of the app may show them. Page names carry no leading "/".
 *
 * | current page  | the name of the screen last shown, modal steps included: maintenance warnings and analytics know it |
 * | address       | what the router shows: the lock and the way back after it look at this, for a step has no address  |
 * | previous page | the address before                                                                                 |
 */
@Injectable({ providedIn: 'root' })
export class AppService {
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly errorCardsService = inject(ErrorCardsService);
  private readonly mobileDataService = inject(MobileDataService);
  private readonly multiModalBaseService = inject(MultiModalBaseService);
  private readonly phoneService = inject(PhoneService);

  private currentPage = '';
  private previousPage = '';
  private address = '';
  private readonly pageOnPause = inject(MemberState).inMemory<string>();
  /** The page names that the open modal steps cover, the lowest first. */
  private readonly coveredPages: string[] = [];

  constructor() {
    inject(LockState).locking.subscribe(() =>
      this.savePageOnPause(this.currentPageIsNotALoginPage() ? this.address : null),
    );
    this.multiModalBaseService.modalEnterSubscription.subscribe(() => this.coveredPages.push(this.currentPage));
    this.multiModalBaseService.stepLeaveSubscription.subscribe(() => {
      const covered = this.coveredPages.pop() ?? '';
      this.currentPage = this.coveredPages.length > 0 ? covered : this.address;
    });
  }

  getCurrentPage(): string {
    return this.currentPage;
  }

  setCurrentPage(page: string): void {
    this.currentPage = page;
  }

  getPreviousPage(): string {
    return this.previousPage;
  }

  setPreviousPage(page: string): void {
    this.previousPage = page;
  }

  /** The address of the last completed navigation, with its query. */
  getAddress(): string {
    return this.address;
  }

  /** `AppRouting` calls this after each completed navigation. */
  setAddress(address: string): void {
    this.setPreviousPage(this.address);
    this.address = address;
    this.currentPage = address;
  }

  /** The page to open again after unlocking. */
  getPageOnPause(): string | null {
    return this.pageOnPause.get();
  }

  savePageOnPause(page: string | null): void {
    this.pageOnPause.set(page);
  }

  currentPageIsNotALoginPage(): boolean {
    return !isLoginPage(this.address);
  }

  showErrorConnectionModal(): void {
    this.errorCardsService.showErrorConnectionModal();
  }

  openUpdateYourAppModal(): void {
    this.errorCardsService.openUpdateYourAppModal();
  }

  showGenericErrorLinkModal(link: string): void {
    this.errorCardsService.showGenericErrorLinkModal(link);
  }

  openErrorTagsDataModal(data: ErrorTagsData | null | undefined): Promise<void> {
    return this.errorCardsService.openErrorTagsDataModal(data);
  }

  /** A refusal leads to a sign-in page, and the card that explains it stays there until the member closes it. */
  isSignInRefusalExplained(): boolean {
    return this.errorCardsService.isRefusalExplained() && !this.currentPageIsNotALoginPage();
  }

  downloadNewVersion(): void {
    if (this.mobileDataService.platformIsIOS()) {
      openExternal(environment.appStoreUrl);
    } else if (this.mobileDataService.platformIsAndroid()) {
      openExternal(environment.playStoreUrl);
    } else {
      Logger.log('AppService - downloadNewVersion() - NOT AN ANDROID OR IOS DEVICE');
      openExternal(environment.webSiteUrl);
    }
  }

  getFederationUserAddress(): FederationAddress | undefined {
    const federation = this.currentUserService.getUser()?.federation;
    return federation ? this.constantsService.configuration.FEDERATIONS_CONTACT[federation]?.address : undefined;
  }

  /** The major version of the phone's operating system. */
  async getMajorVersionNumber(): Promise<number> {
    return parseInt(await this.phoneService.getOSVersion(), 10);
  }
}

/** Also true for the empty address, before the first navigation. */
export function isLoginPage(address: string): boolean {
  const [page] = address.split('?');
  return page === '' || LOGIN_PAGES.includes(page);
}
