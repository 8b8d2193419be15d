import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import type { FormlyFieldConfig } from '@ngx-formly/core';
import { type Observable, map, of } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { FirebaseService } from '@core/database/firebase-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import type { EFormDocument, EFormListItem } from '@core/model/eforms/eform';
import { EFormsMapper } from '@core/model/eforms/e-forms-mapper';
import type { EFormSaveAction } from '@core/model/eforms/eform-save-action';
import { EFormsThematic } from '@core/model/eforms/eforms-thematic';
import { type Dto, mapEach } from '@core/model/readers';
import { Channel } from '@core/model/sign-in/channel';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import type { CurrentForm } from './current-form';
import type { NotRefundableBenefit } from './not-refundable-benefit';
import { findNextSectionId, findPreviousSectionId } from './sections';
import type { SubmissionResult } from './submission-result';

const INCAPACITY_FORM_ID = 411;
const FEDERATION_WITH_OWN_BENEFITS = 323;
const BENEFITS_COLLECTION = 'eforms-not-refundable-benefits';
const OPTIONS = { headers: ACCEPT_JSON };

/**
 * The forms and documents of the selected member at the gateway, and what is being filled: which form, and which of its
 * sections. Failures reach the caller unchanged.
 */
@Injectable({ providedIn: 'root' })
export class EFormsCoreService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly firebaseService = inject(FirebaseService);
  private readonly memberState = inject(MemberState);

  private readonly currentForm = this.memberState.inMemory<CurrentForm>({ isSubject: true });
  private readonly selectedBenefit = this.memberState.inMemory<NotRefundableBenefit>({ isSubject: true });
  private readonly currentSectionId = this.memberState.inMemory<string>();
  private readonly useSections = this.memberState.inMemory<boolean>();

  getEForms(channel: Channel, thematic?: EFormsThematic): Observable<EFormListItem[]> {
    const query = { menuType: 'keloThema', ...sourceOf(channel), them: thematic || undefined };
    return this.http
      .get(this.address(channel, ['eforms'], query), OPTIONS)
      .pipe(map(answer => mapEach(answer, EFormsMapper.eFormsDtoToEForms, 'EFormsCoreService')));
  }

  getPrefilledDocumentEForms(channel: Channel, formId: string): Observable<EFormDocument | undefined> {
    return this.readDocument(this.address(channel, ['eforms', formId]));
  }

  getIncapacityPrefilledEForms(channel: Channel, key: string): Observable<EFormDocument | undefined> {
    return this.readDocument(
      this.address(channel, ['eforms', INCAPACITY_FORM_ID], { ...sourceOf(channel), _drkey: key }),
    );
  }

  getDocumentsEFormsForUser(channel: Channel, action: string): Observable<EFormDocument[]> {
    return this.http
      .get(this.address(channel, ['eformdocuments'], { action, ...sourceOf(channel) }), OPTIONS)
      .pipe(map(answer => mapEach(answer, EFormsMapper.eFormsDocumentsDtoToDocumentsEForms, 'EFormsCoreService')));
  }

  getDocumentEForms(channel: Channel, documentId: string): Observable<EFormDocument | undefined> {
    return this.readDocument(this.address(channel, ['eformdocuments', documentId]));
  }

  /** This and the next request may follow a navigation that has selected somebody else: `niss` then names the member. */
  deleteDocumentEForms(channel: Channel, documentId: string, niss?: string): Observable<void> {
    const address = this.address(channel, ['eformdocuments', documentId], sourceOf(channel), niss);
    return this.http.delete(address, OPTIONS).pipe(map(() => undefined));
  }

  /** A member has one draft for each form, and this replaces it. Gives the id of the draft's document. */
  createDraftEForms(channel: Channel, formId: string, values: unknown, niss?: string): Observable<string | undefined> {
    return this.putForId(this.address(channel, ['eforms', formId], sourceOf(channel), niss), values);
  }

  createDocumentEForms(
    channel: Channel,
    formId: string,
    values: unknown,
    action: EFormSaveAction,
  ): Observable<SubmissionResult | null> {
    const body = { id: formId, form: values, status: action };
    return this.http.post<SubmissionResult | null>(this.address(channel, ['eformdocuments']), body, OPTIONS);
  }

  updateDocumentEForms(channel: Channel, documentId: string, body: unknown): Observable<string | undefined> {
    return this.putForId(this.address(channel, ['eformdocuments', documentId]), body);
  }

  /** Only the thematic of prevention and health has such benefits. */
  getNotRefoundableForms(thematic?: EFormsThematic): Observable<NotRefundableBenefit[]> {
    if (thematic !== EFormsThematic.PreventionAndHealth) {
      return of([]);
    }
    const hasOwnBenefits = Number(this.currentUserService.getUser()?.federation) === FEDERATION_WITH_OWN_BENEFITS;
    const name = hasOwnBenefits ? `${BENEFITS_COLLECTION}-${FEDERATION_WITH_OWN_BENEFITS}` : BENEFITS_COLLECTION;
    return this.firebaseService.getCollectionOncePerRun(name) as Observable<NotRefundableBenefit[]>;
  }

  /** The form page changes this record in place, so that it stays what that page is about. */
  setCurrentForm(idForm: string, isDraftDisabled: boolean, label: string, idDraft: string | null = null): void {
    this.currentForm.set({ idForm, idDraft, label, isDraftDisabled });
  }

  getCurrentForm(): CurrentForm {
    return this.currentForm.get() ?? { idForm: null, idDraft: null, label: null, isDraftDisabled: null };
  }

  setCurrentNotRefoundableForm(benefit: NotRefundableBenefit | null): void {
    this.selectedBenefit.set(benefit);
  }

  getCurrentNotRefoundableForm(): NotRefundableBenefit | null {
    return this.selectedBenefit.get();
  }

  getCurrentSectionId(): string {
    return this.currentSectionId.get() ?? '';
  }

  setCurrentSectionId(id: string | undefined): void {
    this.currentSectionId.set(id ?? null);
  }

  getUseSections(): boolean {
    return this.useSections.get() ?? false;
  }

  setUseSections(useSections: boolean): void {
    this.useSections.set(useSections);
  }

  showNextSection(container: FormlyFieldConfig | undefined): void {
    this.setCurrentSectionId(findNextSectionId(container, this.getCurrentSectionId()));
  }

  showPreviousSection(container: FormlyFieldConfig | undefined): void {
    this.setCurrentSectionId(findPreviousSectionId(container, this.getCurrentSectionId()));
  }

  hasNextSection(container: FormlyFieldConfig | undefined): boolean {
    return !!findNextSectionId(container, this.getCurrentSectionId());
  }

  hasPreviousSection(container: FormlyFieldConfig | undefined): boolean {
    return !!findPreviousSectionId(container, this.getCurrentSectionId());
  }

  isAtTheEnd(container: FormlyFieldConfig | undefined): boolean {
    return !this.hasNextSection(container);
  }

  private readDocument(address: string): Observable<EFormDocument | undefined> {
    return this.http
      .get<Dto | null>(address, OPTIONS)
      .pipe(map(answer => EFormsMapper.eFormsDocumentsDtoToDocumentsEForms(answer)));
  }

  private putForId(address: string, body: unknown): Observable<string | undefined> {
    return this.http.put<{ id?: string } | null>(address, body, OPTIONS).pipe(map(answer => answer?.id));
  }

  private address(
    channel: Channel,
    segments: (string | number)[],
    query: Record<string, string | undefined> = sourceOf(channel),
    niss = this.currentUserService.getSelectedMember()?.userId ?? '',
  ): string {
    const { DATA_POWER_URL, DATA_POWER_URL_WAL } = this.constantsService.configuration;
    const base = channel === Channel.MOBILE ? DATA_POWER_URL : DATA_POWER_URL_WAL;
    return buildAddress(base, ['v1', 'members', niss, ...segments], query);
  }
}

function sourceOf(channel: Channel): { source: string } {
  return { source: channel === Channel.MOBILE ? 'APPM' : 'KLO2' };
}
