import { Injectable, inject } from '@angular/core';
import { TranslateService, TranslateStore } from '@ngx-translate/core';
import { Subject } from 'rxjs';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import type { Dto } from '@core/model/readers';
import { MemberState } from '@core/store/member-state';
import type { EFormsContext } from './e-forms-context';
import type { ChildDocumentToComplete } from './submission-result';

const DEFAULT_EFORMS_LIST_ROUTE = '/e-forms/forms-list';

const LIST_ROUTES = new Map<string | undefined, string>([
  [EFormsThematic.Certificate, '/e-forms/cert-forms-list'],
  [EFormsThematic.PreventionAndHealth, '/e-forms/refund-forms-list'],
]);

/**
 * Carries a visit to the forms from screen to screen. Another feature starts one with `setEFormsContext`, and then
 * navigates to `getEFormsListRoute()`.
 */
@Injectable({ providedIn: 'root' })
export class MobileEFormsService {
  private readonly translateService = inject(TranslateService);
  private readonly translateStore = inject(TranslateStore);
  private readonly context = inject(MemberState).inMemory<EFormsContext>({ isSubject: true });
  private readonly nextForms = inject(MemberState).inMemory<ChildDocumentToComplete[]>();

  /** The form page emits true after it has saved or deleted a draft, so that the list under it reloads. */
  readonly modalEFormsLeaveSubscription = new Subject<boolean>();

  setEFormsContext(context: EFormsContext): void {
    this.context.set(context);
  }

  getEFormsContext(): EFormsContext | null {
    return this.context.get();
  }

  getEFormsListRoute(): string {
    const context = this.getEFormsContext();
    return context?.eFormsListRoute || (LIST_ROUTES.get(context?.thematic) ?? this.getDefaultEFormsListRoute());
  }

  getDefaultEFormsListRoute(): string {
    return DEFAULT_EFORMS_LIST_ROUTE;
  }

  EnqueueNextForms(forms: readonly ChildDocumentToComplete[]): void {
    this.nextForms.set([...(this.nextForms.get() ?? []), ...forms]);
  }

  DequeueNextForm(): ChildDocumentToComplete | null {
    return this.nextForms.get()?.shift() ?? null;
  }

  ClearNextFormsQueue(): void {
    this.nextForms.clear();
  }

  /** A key of the group EFORMS has a variant in the group EFORMS-SANT, say, where the thematic has words of its own. */
  computeTranslationKeyDependingThematic(key: string): string {
    const thematic = this.getEFormsContext()?.thematic?.trim().toUpperCase();
    const variant = thematic ? key.replace(/^EFORMS\./, `EFORMS-${thematic}.`) : key;
    return this.hasTranslation(variant) ? variant : key;
  }

  getTranslationDependingThematic(key: string): string {
    return this.translateService.instant(this.computeTranslationKeyDependingThematic(key)) as string;
  }

  /** True for a text only, not for a group of texts. */
  hasTranslation(key: string, language?: string): boolean {
    const table = this.translateStore.getTranslations(
      language || this.translateService.getCurrentLang() || this.translateService.getLangs()[0],
    );
    return (
      typeof key.split('.').reduce<unknown>((group, name) => (group as Dto | undefined)?.[name], table) === 'string'
    );
  }
}
