import { Injectable, inject } from '@angular/core';
import { StorageKey } from '@core/model/app/storage-key';
import { StorageService } from '@core/store/storage-service';
import { DataLayerService } from './data-layer-service';

const FEDERAL_SERVICE = 'federal service';
const itsme = (state: string | null) => `itsme ${state}`;

/**
 * Tells the return of a sign-in that this app has started from a link that somebody else made: without it, such a link
 * could sign a member in to a stranger's account.
 *
 * Only the last sign-in started is accepted, and only once. It is kept in the store, because the phone may end the app
 * while the member is in the other one.
 */
@Injectable({ providedIn: 'root' })
export class ExpectedReturn {
  private readonly storageService = inject(StorageService);
  private readonly dataLayerService = inject(DataLayerService);

  /** Before itsme is opened. Gives the `state` for its address, which comes back with the member. */
  async expectItsme(): Promise<string> {
    const state = crypto.getRandomValues(new Uint32Array(4)).join('-');
    await this.expect(itsme(state));
    return state;
  }

  /** Before the page of the federal service is opened, which hands no `state` back. */
  expectFederalService(): Promise<void> {
    return this.expect(FEDERAL_SERVICE);
  }

  /** Call this before any reset. A matching link uses up the expected `state`; any other link leaves it in place. */
  isFromItsme(link: string): Promise<boolean> {
    return this.use(itsme(new URLSearchParams(link.split('?')[1]).get('state')));
  }

  /** The same for a return of the federal service. */
  isFromFederalService(): Promise<boolean> {
    return this.use(FEDERAL_SERVICE);
  }

  /** Fails on a phone that cannot keep it: the member would prove who they are, and then not be let in. */
  private async expect(start: string): Promise<void> {
    await this.dataLayerService.whenReset();
    if ((await this.storageService.setKey(StorageKey.expectedReturn, start)) === null) {
      throw new Error('ExpectedReturn - expect() - the phone has stored nothing');
    }
  }

  private async use(start: string): Promise<boolean> {
    const isExpected = start === (await this.storageService.getKey(StorageKey.expectedReturn));
    if (isExpected) {
      await this.storageService.removeKey(StorageKey.expectedReturn);
    }
    return isExpected;
  }
}
