import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';

/** Tells what waits for an answer whether the member has come to another page meanwhile. */
@Injectable({ providedIn: 'root' })
export class PageChanges {
  private readonly router = inject(Router);
  private replacedPages = 0;

  /** Gives a question that is answered with true as soon as another page has been opened. */
  watch(): () => boolean {
    const [navigation, replacedPages] = [this.router.lastSuccessfulNavigation(), this.replacedPages];
    return () => navigation !== this.router.lastSuccessfulNavigation() || replacedPages !== this.replacedPages;
  }

  /** For a page that gives way to a new one with the same address, of which the router does not hear. */
  reportReplacedPage(): void {
    this.replacedPages++;
  }
}
