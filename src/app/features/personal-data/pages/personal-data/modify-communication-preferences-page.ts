/*
 * Lets the member choose a value for one communication category and sends the choice on the tap
 * itself, without a save button. On entry the category comes from the preferences service, and its
 * present value is then read for the member. Answers to several taps can overlap, so three things
 * are kept apart: the radio shows the latest tap, `accepted` holds the value last confirmed, and
 * `taps` tells whether a failure still concerns the latest choice.
 */
import { Component, inject } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/standalone';
import { Logger } from '@core/logging/logger';
import { CommunicationCategory } from '@core/model/member/communication-category';
import { GtmToolCategory, GtmToolFunctionality, GtmToolName, injectTracker } from '@shell/analytics/gtm-tracker';
import { BasePage } from '@shell/page/base-page';
import { MemberContextService } from '@shell/session/member-context-service';
import { MessageComponent } from '@ui/components/message-component';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import { PageComponent } from '@ui/components/page-component';
import { RadioComponent } from '@ui/components/radio/radio-component';
import type { RadioData } from '@ui/components/radio/radio-data';
import { TextPipe } from '@ui/components/text-pipe';
import { UnavailableLineComponent } from '@ui/components/unavailable-line-component';
import { MobileCommunicationPreferencesService } from '../../data/mobile-communication-preferences-service';
import {
  type PreferenceCategory,
  type PreferenceValue,
  categoryText,
  preferenceChoices,
} from '../../data/preference-categories';

const LIST = '/personal-data/communication-preferences';

/**
 * Holds what the template shows together with what a request needs. A tap keeps the object it
 * started from, so an answer that arrives after a new reading changes the old object and not the
 * one on screen.
 */
interface Preference {
  niss: string;
  category: PreferenceCategory;
  title: string;
  description: string;
  radioData: RadioData<PreferenceValue>;
  /** What the gateway has, as far as it has answered. */
  accepted: PreferenceValue | undefined;
}

/** The choice for one category. A tap is sent at once, and springs back if the gateway does not take it. */
@Component({
  selector: 'app-modify-communication-preferences',
  imports: [MessageComponent, PageComponent, RadioComponent, TextPipe, UnavailableLineComponent],
  template: `
    <app-page isGrey [header]="navBarDetailsData" [showHeaderSkeleton]="isLoading" [isWaiting]="isLoading">
      @if (preference; as preference) {
        <app-message class="start">
          <h2 class="C05AB" [innerHTML]="preference.title | text"></h2>
        </app-message>
        <app-radio
          data-single-tap
          [radioData]="preference.radioData"
          (radioGroupChangeEvent)="choose(preference, $event)"
        />
        <p class="C05AF" [innerHTML]="preference.description | text"></p>
      } @else {
        <app-unavailable-line />
      }
    </app-page>
  `,
  styles: `
    app-radio {
      display: block;
      padding-top: var(--vl-gap);
    }
    p {
      padding: var(--vl-gap) calc(var(--vl-gap) + 0.25rem) 0;
    }
  `,
})
export class ModifyCommunicationPreferencesPage extends BasePage implements ViewWillEnter {
  private readonly memberContextService = inject(MemberContextService);
  private readonly mobileCommunicationPreferencesService = inject(MobileCommunicationPreferencesService);
  private readonly track = injectTracker({
    ToolName: GtmToolName.COMMUNICATION_PREFERENCES,
    ToolFunctionality: GtmToolFunctionality.MODIFY_COMMUNICATION_PREFERENCES,
  });

  protected navBarDetailsData?: NavBarDetailsData;
  protected preference?: Preference;
  /**
   * Starts as true, so the page is drawn as waiting before the first request reports its own state
   * through `setLoading`.
   */
  protected isLoading = true;
  /**
   * Number of the latest tap. It only grows, so each tap has its own number for as long as the
   * page lives.
   */
  private taps = 0;

  constructor() {
    super('personal-data/modify-communication-preferences');
  }

  ionViewWillEnter(): void {
    const label = 'ModifyCommunicationPreferencesPage - ionViewWillEnter()';
    this.track();
    const category = this.mobileCommunicationPreferencesService.getSelectedCommnucationPreference();
    if (!category) {
      Logger.error(`${label} - NO selectedCommunicationPreference`);
      // Replaces this page in the history, because going back to it without a category would only
      // lead to the list again.
      void this.navigateForward(LIST, { replaceUrl: true });
      return;
    }
    this.navBarDetailsData = { title: categoryText(category, 'TITLE'), defaultBackUrl: LIST };
    const niss = this.memberContextService.requireMember(label)?.member.userId;
    if (niss) {
      this.readPreference(niss, category);
    }
  }

  protected choose(preference: Preference, value: PreferenceValue): void {
    const { niss, category } = preference;
    const tap = ++this.taps;
    // Refusing the magazine is tracked without a substep. Any other choice is tracked as text, so
    // `true` becomes 'true'.
    const isRefusedMagazine = category === CommunicationCategory.Magazine && value === false;
    this.track({
      ToolCategory: GtmToolCategory.MANAGE_DATA,
      ToolStepName: category,
      ToolSubstepName: isRefusedMagazine ? undefined : String(value),
    });
    // The radio moves before the gateway answers, while `accepted` stays as it was. If `true` is
    // accepted and the member taps `false`, the radio shows `false`, and a failure rebuilds it
    // from `true`.
    preference.radioData = preferenceChoices(category, value);
    this.submit(() => this.mobileCommunicationPreferencesService.change(niss, category, value), {
      label: 'ModifyCommunicationPreferencesPage - choose() - err',
      isIndependent: true,
      // An older tap that succeeds counts too, since the gateway took its value. If tap 1 is
      // confirmed and tap 2 then fails, the radio returns to the value of tap 1.
      next: () => (preference.accepted = value),
      receipt: () => undefined,
      // With taps 1 and 2 under way, a failure of tap 1 finds `taps` at 2 and is dropped without a
      // message, because the member has chosen again since. Moving the radio then would undo the
      // newer choice.
      error: failure => tap === this.taps && this.springBack(preference, failure),
    });
  }

  private readPreference(niss: string, category: PreferenceCategory): void {
    // Cleared before the request, so that the choices of an earlier visit cannot be tapped while
    // the new ones are being read.
    this.preference = undefined;
    this.loadWhileShown(this.mobileCommunicationPreferencesService.read(niss, [category]), {
      label: 'ModifyCommunicationPreferencesPage - initValues() - err',
      setLoading: isLoading => (this.isLoading = isLoading),
      // One category was asked for, so the first entry of the answer is the one that counts. It
      // may be undefined, and the radio is then built without a known value.
      next: ([accepted]) => {
        this.preference = {
          niss,
          category,
          accepted,
          title: categoryText(category, 'SUBTITLE'),
          description: categoryText(category, 'COMMENT'),
          radioData: preferenceChoices(category, accepted),
        };
      },
    });
  }

  /**
   * Goes back to the confirmed value and not to the one before the tap, which may itself have been
   * refused.
   */
  private springBack(preference: Preference, failure: unknown): void {
    preference.radioData = preferenceChoices(preference.category, preference.accepted);
    void this.showFailure(failure);
  }
}
