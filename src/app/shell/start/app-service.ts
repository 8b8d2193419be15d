import { Injectable, inject } from '@angular/core';
import { MultiModalBaseService } from '../../ui/modal/multi-modal-base-service';

const LOGIN_PAGES = ['splash', 'its-me-login', 'password-login', 'create-pin-code', 'terms-and-conditions', 'unlock'];

/**
 * Where the member is. Page names carry no leading "/".
 *
 * | current page  | the name of the screen last shown, modal steps included: maintenance warnings and analytics know it |
 * | address       | what the router shows: the lock and the way back after it look at this, for a step has no address  |
 * | previous page | the address before                                                                                 |
 */
@Injectable({ providedIn: 'root' })
export class AppService {
  private readonly multiModalBaseService = inject(MultiModalBaseService);

  private currentPage = '';
  private previousPage = '';
  private address = '';
  private pageOnPause: string | null = null;
  /** The page names that the open modal steps cover, the lowest first. */
  private readonly coveredPages: string[] = [];

  constructor() {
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

  /** The address of the last completed navigation, with its query. */
  getAddress(): string {
    return this.address;
  }

  /** After each completed navigation. */
  setAddress(address: string): void {
    this.previousPage = this.address;
    this.address = address;
    this.currentPage = address;
  }

  /** The page to open again after unlocking. */
  getPageOnPause(): string | null {
    return this.pageOnPause;
  }

  savePageOnPause(page: string | null): void {
    this.pageOnPause = page;
  }

  currentPageIsNotALoginPage(): boolean {
    const [page] = this.address.split('?');
    return page !== '' && !LOGIN_PAGES.includes(page);
  }
}
