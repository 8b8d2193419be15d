/*
 * Combines the reads of several preferences into one list of values and puts changes in a queue,
 * both on top of `PreferencesService`. `change` leaves a promise in `lastChange` that never
 * rejects, and `read` and the next `change` wait for it before they go on. `readValue` and `patch`
 * are counterparts: legal documents and the magazine each have a call of their own, while the
 * other categories are entries found by name in one list. The selected category is separate state
 * that neither reading nor changing touches.
 */
import { Injectable, inject } from '@angular/core';
import { type Observable, defer, firstValueFrom, forkJoin, map, of, share, switchMap } from 'rxjs';
import { CommunicationCategory } from '@core/model/member/communication-category';
import { CommunicationChannel } from '@core/model/member/communication-channel';
import { ContactPreferenceName } from '@core/model/member/contact-preference-name';
import { MemberState } from '@core/store/member-state';
import type { PreferenceCategory, PreferenceValue } from './preference-categories';
import { type ContactPreference, PreferencesService } from './preferences-service';

const { DIGITAL, PAPER } = CommunicationChannel;

/** Reads and changes a member's preferences by category, and keeps the category that is being changed. */
@Injectable({ providedIn: 'root' })
export class MobileCommunicationPreferencesService {
  private readonly memberState = inject(MemberState);
  private readonly preferencesService = inject(PreferencesService);

  private readonly category = this.memberState.inMemory<PreferenceCategory>({ isSubject: true });
  /** Resolves when the last change has ended, however it ended. */
  private readonly lastChange = this.memberState.inMemory<Promise<unknown>>();

  getSelectedCommnucationPreference(): PreferenceCategory | undefined {
    return this.category.get() ?? undefined;
  }

  setSelectedCommnucationPreference(category: PreferenceCategory): void {
    this.category.set(category);
  }

  /** The values in the order of `categories`. The reads wait for the changes under way, or they would get old values. */
  read(niss: string, categories: readonly PreferenceCategory[]): Observable<(PreferenceValue | undefined)[]> {
    // Two categories come from this one answer.
    const contactPreferences = this.preferencesService.getAllContactPreferences(niss).pipe(share());
    // The holder is looked at on subscription and not when `read` is called, so a change started
    // in between is waited for too.
    return defer(() => this.lastChange.get() ?? of(null)).pipe(
      switchMap(() => forkJoin(categories.map(category => this.readValue(niss, category, contactPreferences)))),
    );
  }

  /** Changes are sent one after the other, so that the member's last choice is also the gateway's. */
  change(niss: string, category: PreferenceCategory, value: PreferenceValue): Promise<unknown> {
    // Taken when the member makes the choice and compared when its turn comes: if the session
    // number differs by then, nothing is sent and the promise resolves to false.
    const session = this.memberState.sessionNumber;
    const change = Promise.resolve(this.lastChange.get()).then(
      () => session === this.memberState.sessionNumber && firstValueFrom(this.patch(niss, category, value)),
    );
    // The queue keeps a copy whose failure is swallowed, so a refused change blocks neither the
    // next change nor a read. The caller gets the original promise and still sees the failure.
    this.lastChange.set(change.catch(() => undefined));
    return change;
  }

  private readValue(
    niss: string,
    category: PreferenceCategory,
    contactPreferences: Observable<ContactPreference[]>,
  ): Observable<PreferenceValue | undefined> {
    switch (category) {
      case CommunicationCategory.OfficialWithAction:
        // A missing answer, or a status other than PAPER, reads as DIGITAL.
        return this.preferencesService
          .getDigitalPreference(niss)
          .pipe(map(answer => (answer?.status === PAPER ? PAPER : DIGITAL)));
      case CommunicationCategory.Magazine:
        // `canBeSent` decides first: false with a status of DIGITAL still gives false.
        return this.preferencesService
          .getDigitalPreferenceByType(niss, ContactPreferenceName.Magazine)
          .pipe(map(answer => (answer?.canBeSent ? (answer.status === DIGITAL ? DIGITAL : PAPER) : false)));
      default:
        return contactPreferences.pipe(
          map(list => list.find(({ name }) => name === ContactPreferenceName[category])?.canBeSent),
        );
    }
  }

  private patch(niss: string, category: PreferenceCategory, value: PreferenceValue): Observable<unknown> {
    // The type does not tie values to categories, so the cast relies on callers to pass a channel
    // for the first two cases.
    const status = value as CommunicationChannel;
    switch (category) {
      case CommunicationCategory.OfficialWithAction:
        return this.preferencesService.patchDigitalPreference(niss, { status });
      case CommunicationCategory.Magazine:
        return this.preferencesService.patchDigitalPreferenceByType(niss, { status }, ContactPreferenceName.Magazine);
      default:
        return this.preferencesService.patchPreferences(niss, ContactPreferenceName[category], { canBeSent: !!value });
    }
  }
}
