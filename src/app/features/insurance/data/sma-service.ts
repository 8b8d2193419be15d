import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { EMPTY, type Observable, map, of, switchMap, tap } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { FirebaseService } from '@core/database/firebase-service';
import { buildAddress } from '@core/gateway/build-address';
import { CachingService } from '@core/gateway/caching-service';
import { ACCEPT_JSON, JSON_HEADERS } from '@core/gateway/json-headers';
import { Logger } from '@core/logging/logger';
import type {
  BeneficiariesCoverages,
  BeneficiariesCoveragesByContract,
} from '@core/model/policy/beneficiaries-coverages';
import type { CoverageStatus } from '@core/model/policy/coverage-status';
import type { FinancialStatement } from '@core/model/policy/financial-statement';
import type { SmaCoverageBenefits } from '@core/model/policy/sma-coverage-benefits';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import type {
  SMAHospitalisationDeclarationHospital,
  SMAHospitalisationDeclarationReason,
} from '@core/model/policy/sma-hospitalisation-declaration';
import type { SmaInvoices } from '@core/model/policy/sma-invoices';
import { SmaMapper } from '@core/model/policy/sma-mapper';
import type { SmaMissingCoverages } from '@core/model/policy/sma-missing-coverages';
import type { SmaCoverage, SmaCoverageOption, SmaPolicies, SmaPolicy } from '@core/model/policy/sma-policies';
import { type Dto, mapEach, textOrNull, unwrap } from '@core/model/readers';
import { belgianNow } from '@core/rules/belgian-time';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { advantageOf, fillHospitalStacks, plainStackOf, stackOfType } from './advantage-stacks';
import {
  activeInsuranceLabels,
  cardsByStatus,
  cardsOf,
  defineContractStartDate,
  fillSlots,
  insuranceIsActive,
  insuranceFinancialStatementIsNotInOrder,
  offerCard,
} from './coverage-cards';
import {
  type SmaHospitalisationDeclaration,
  emptyDeclaration,
  updateFieldsForHospitalisationDeclaration,
} from './declaration-draft';
import { isComplementary, isHospitalization } from './insurance-kinds';
import {
  type SmaAdvantage,
  type CoverageCard,
  type SmaInsuranceDetails,
  emptyInsuranceDetails,
} from './sma-insurance-details';

/** These answers hold the amount that is still due. */
const AMOUNTS_DUE_URLS = [/\/policy\/beneficiariescoverages/];

/** A contract, and somebody whom it insures. */
interface ContractToPay {
  policyNum: string | null;
  niss: string;
}

/** How many advantages stand for a stack until the member asks for all. */
const FIRST_ADVANTAGES = 4;

/** The complementary insurance branch (SMA): a member's policies, and what the insurance screens hand to each other. */
@Injectable({ providedIn: 'root' })
export class SMAService {
  private readonly http = inject(HttpClient);
  private readonly cachingService = inject(CachingService);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly firebaseService = inject(FirebaseService);
  private readonly memberState = inject(MemberState);

  private readonly details = this.memberState.value<SmaInsuranceDetails>('sma-service-datas', { isSubject: true });
  /** Not kept over a reload: the member may have paid meanwhile. */
  private readonly financialStatement = this.memberState.inMemory<FinancialStatement>({ isSubject: true });
  /** For a way to the payment hub that says nothing of a statement, such as a button of the fund's communications. */
  private readonly statementOnHome = this.memberState.inMemory<FinancialStatement>();
  private readonly contractToPay = this.memberState.value<ContractToPay>('contract-to-pay', { isSubject: true });
  private readonly declaration = this.memberState.value<SmaHospitalisationDeclaration>(
    'sma-hospitalisation-declaration',
    { isSubject: true },
  );

  // Each read of the gateway gives an absent value when the answer has no body.

  getPolicies(niss: string): Observable<SmaPolicies | undefined> {
    return this.readPolicy('coverages', niss).pipe(
      map(SmaMapper.PoliciesDtoToPolicies),
      tap({ error: failure => Logger.failure('SMAService - getPolicies() - error', failure) }),
    );
  }

  getBenefits(niss: string): Observable<SmaCoverageBenefits[] | undefined> {
    return this.readPolicy('benefits', niss).pipe(
      map(answer =>
        answer
          ? mapEach(answer.coverageBenefits, SmaMapper.CoverageBenefitsDtoToCoverageBenefits, 'SMAService')
          : undefined,
      ),
    );
  }

  getMissingcoverages(niss: string): Observable<SmaMissingCoverages | undefined> {
    return this.readPolicy('missingcoverages', niss).pipe(
      map(SmaMapper.MissingCoveragesDtoToissingCoverages),
      tap({ error: failure => Logger.failure('SMAService - getMissingcoverages() - error', failure) }),
    );
  }

  /** Never answered from the cache. The state keeps a copy, so that the insurance page knows of a reported transfer. */
  getInvoicesInformation(policyNum: string | null | undefined): Observable<SmaInvoices | undefined> {
    // By the time the answer arrives, the state may be that of another page.
    const details = this.getSmaInsuranceDetail();
    return this.readPolicy('invoices', policyNum).pipe(
      tap(answer => answer && (details.invoices = SmaMapper.invoicesDtoToInvoices(answer))),
      map(SmaMapper.invoicesDtoToInvoices),
    );
  }

  getInvoices(): SmaInvoices | undefined {
    return this.details.get()?.invoices;
  }

  getBeneficiariesCoverages(niss: string, withWaitingAmount = false): Observable<BeneficiariesCoverages | undefined> {
    return this.readPolicy('beneficiariescoverages', niss, { waitingAmount: withWaitingAmount || undefined }).pipe(
      map(SmaMapper.beneficiariesCoverageDtoToBeneficiariesCoverages),
    );
  }

  getBeneficiariesCoveragesByContract(
    policyNum: string | null | undefined,
    status: FinancialStatement,
  ): Observable<BeneficiariesCoveragesByContract | undefined> {
    return this.readPolicy('beneficiariescoveragesbycontract', policyNum, { status }).pipe(
      map(SmaMapper.beneficiariesCoveragesDtoToBeneficiariesCoveragesByContract),
    );
  }

  /** Tells the fund that a transfer was made. With an empty argument it sends nothing and completes without a value. */
  sendWaitingTransfer(
    policyNum: string | null | undefined,
    communication: string | undefined,
    amount: number | undefined,
  ): Observable<SmaInvoices | undefined> {
    if (!policyNum || !communication || !amount) {
      return EMPTY;
    }
    const address = buildAddress(this.base, ['v3', 'policy', 'waitingTransfer', policyNum], { communication, amount });
    return this.http
      .post<Dto | null>(address, {}, { headers: JSON_HEADERS })
      .pipe(this.cachingService.invalidateAround(AMOUNTS_DUE_URLS), map(SmaMapper.invoicesDtoToInvoices));
  }

  /**
   * Fills an empty record, which `setSmaInsuranceDetails` hands to the insurance pages, and gives its four cards. The
   * active insurances are noted on the signed-in member, for analytics, whoever the cards belong to.
   */
  getSortedCoverageCards(policies: SmaPolicies | undefined, details: SmaInsuranceDetails): CoverageCard[] {
    fillSlots(details, policies, belgianNow());
    details.coverageCards = cardsOf(details);
    const user = this.currentUserService.getUser();
    if (user) {
      user.SMAInsurancesStatus = activeInsuranceLabels(details);
      this.currentUserService.setUser(user);
    }
    return details.coverageCards;
  }

  setCoverage(
    currentCoverage: SmaCoverage,
    option: SmaCoverageOption,
    status: CoverageStatus,
    policy: SmaPolicy,
    { activePolicyNum }: SmaPolicies,
  ): void {
    this.change(details => offerCard(details, { policy, currentCoverage, status }, option, activePolicyNum));
  }

  sortCoverageCardsByStatus(): void {
    this.change(details => details.coverageCards.push(...cardsByStatus(details)));
  }

  /** After a reload the state comes back from the session storage, with its dates as dates. */
  getSmaInsuranceDetail(): SmaInsuranceDetails {
    const details = this.details.get();
    if (details) {
      return details;
    }
    const empty = emptyInsuranceDetails();
    this.details.set(empty);
    return empty;
  }

  setSmaInsuranceDetails(details: SmaInsuranceDetails): void {
    this.details.set(details);
  }

  resetValues(): void {
    this.details.set(emptyInsuranceDetails());
  }

  getSelectedCoverageCard(): CoverageCard | undefined {
    return this.details.get()?.selectedCoverageCard;
  }

  setSelectedCoverageCard(card: CoverageCard | undefined): void {
    this.change(details => (details.selectedCoverageCard = card));
  }

  getActualOption(): SmaCoverageOption | undefined {
    return this.details.get()?.actualOption;
  }

  setActualOption(option: SmaCoverageOption | undefined): void {
    this.change(details => (details.actualOption = option));
  }

  getHospitalisationCoverageCard(): CoverageCard | undefined {
    return this.details.get()?.hospitalizationCoverageCard;
  }

  getSeriousIllnessCoverageCard(): CoverageCard | undefined {
    return this.details.get()?.seriousIllnessCoverageCard;
  }

  getDentalCoverageCard(): CoverageCard | undefined {
    return this.details.get()?.dentalCoverageCard;
  }

  getComplementaryHospitalisationCoverageCard(): CoverageCard | undefined {
    return this.details.get()?.complementaryCoverageCard;
  }

  insuranceIsActive(status: CoverageStatus | null | undefined): boolean {
    return insuranceIsActive(status);
  }

  insuranceFinancialStatementIsNotInOrder(policy: SmaPolicy | null | undefined): boolean {
    return insuranceFinancialStatementIsNotInOrder(policy);
  }

  complementaryFinancialStatementIsNotInOrder(policy: SmaPolicy | null | undefined): boolean {
    return this.insuranceFinancialStatementIsNotInOrder(policy);
  }

  defineContractStartDate(coverage: SmaCoverage | null | undefined): Date | undefined {
    return defineContractStartDate(coverage);
  }

  getFinancialStatement(): FinancialStatement | undefined {
    return this.financialStatement.get() ?? this.statementOnHome.get() ?? undefined;
  }

  setStatementOnHome(statement: FinancialStatement | undefined): void {
    this.statementOnHome.set(statement ?? null);
  }

  /** Set this before opening the payment hub. Without a contract, it shows the signed-in member's active one. */
  setFinancialStatement(statement: FinancialStatement, contract?: ContractToPay): void {
    this.financialStatement.set(statement);
    this.contractToPay.set(contract ?? null);
  }

  /**
   * The policies that the payment pages are about. Their contract is the active one of the answer. The member's own
   * contract may insure more than the person on whose page they tapped, so it is looked for in their own policies first.
   */
  getPoliciesToPay(): Observable<SmaPolicies | undefined> {
    const contract = this.contractToPay.get();
    return this.getPolicies(this.currentUserService.getUser()?.userId ?? '').pipe(
      switchMap(own =>
        !contract || contract.policyNum === own?.activePolicyNum
          ? of(own)
          : this.getPolicies(contract.niss).pipe(
              map(policies => policies && { ...policies, activePolicyNum: contract.policyNum }),
            ),
      ),
    );
  }

  getAllSMACoverAdvantages(): Observable<SmaAdvantage[]> {
    return this.firebaseService.getCollectionOncePerRun('SMA-COVER').pipe(map(documents => documents.map(advantageOf)));
  }

  /** Fills the stacks of one insurance, and gives the state that holds them. */
  completeAdvantages(
    advantages: SmaAdvantage[],
    type: SmaCoverageType,
    status?: CoverageStatus,
    options?: SmaCoverageOption[],
  ): SmaInsuranceDetails {
    if (type === SmaCoverageType.dentalCoverage) {
      this.completeStackDentalAdvantages(advantages);
    } else if (type === SmaCoverageType.seriousIllness) {
      this.completeStackSeriousIllnessAdvantages(advantages);
    } else {
      this.completeHospiAndComplementaryAdvantages(advantages, type, status, options);
    }
    return this.getSmaInsuranceDetail();
  }

  completeHospiAndComplementaryAdvantages(
    advantages: SmaAdvantage[],
    type?: SmaCoverageType,
    status?: CoverageStatus,
    options?: SmaCoverageOption[],
  ): void {
    this.change(details => fillHospitalStacks(details, advantages, type, status, options));
  }

  completeStackDentalAdvantages(advantages: SmaAdvantage[]): void {
    const stack = plainStackOf(advantages, SmaCoverageType.dentalCoverage, 'title_dental');
    this.change(details => ([details.stackDentalAdvantages, details.titleDentalAdvantages] = stack));
  }

  completeStackSeriousIllnessAdvantages(advantages: SmaAdvantage[]): void {
    const stack = plainStackOf(advantages, SmaCoverageType.seriousIllness, 'title_si');
    this.change(details => ([details.stackSeriousIllnessAdvantages, details.titleSeriousIllnessAdvantages] = stack));
  }

  /** The first entries of `showMoreAdvantages`. */
  showLessAdvantages(type?: SmaCoverageType): SmaAdvantage[] | undefined {
    return this.showMoreAdvantages(type)?.slice(0, FIRST_ADVANTAGES);
  }

  /** The whole stack of an insurance. Without a type, that of the formula in force during a waiting period, if any. */
  showMoreAdvantages(type?: SmaCoverageType): SmaAdvantage[] | undefined {
    if (!type) {
      const meanwhile = this.getStackStageBasicAndPlenaAdvantages();
      return meanwhile.length > 0 ? meanwhile : undefined;
    }
    const isIndemnity = isComplementary(type) && type !== SmaCoverageType.complementaryHospitalization;
    return isIndemnity ? undefined : stackOfType(this.getSmaInsuranceDetail(), type);
  }

  getStackBasicAndPlenaAdvantages(): SmaAdvantage[] {
    return this.getSmaInsuranceDetail().stackBasicAndPlenaAdvantages;
  }

  getStackStageBasicAndPlenaAdvantages(): SmaAdvantage[] {
    return this.getSmaInsuranceDetail().stackStageBasicAndPlenaAdvantages;
  }

  getStackComplementaryAdvantages(): SmaAdvantage[] {
    return this.getSmaInsuranceDetail().stackComplementaryAdvantages;
  }

  getStackDentalAdvantages(): SmaAdvantage[] {
    return this.getSmaInsuranceDetail().stackDentalAdvantages;
  }

  getStackSeriousIllnessAdvantages(): SmaAdvantage[] {
    return this.getSmaInsuranceDetail().stackSeriousIllnessAdvantages;
  }

  getTitleHospitalAdvantages(): SmaAdvantage | undefined {
    return this.details.get()?.titleHospitalAdvantages;
  }

  getTitleStageHospitalAdvantages(): SmaAdvantage | undefined {
    return this.details.get()?.titleStageHospitalAdvantages;
  }

  getTitleDentalAdvantages(): SmaAdvantage | undefined {
    return this.details.get()?.titleDentalAdvantages;
  }

  getTitleSeriousIllnessAdvantages(): SmaAdvantage | undefined {
    return this.details.get()?.titleSeriousIllnessAdvantages;
  }

  /** The complement that is shown beside this card, which must be a hospitalisation insurance. */
  getComplementOf({ currentCoverage }: CoverageCard): CoverageCard | undefined {
    return isHospitalization(currentCoverage.type) ? this.getComplementaryHospitalisationCoverageCard() : undefined;
  }

  /** The draft itself, not a copy; an empty one when there is none yet. */
  getISMAHospitalisationDeclaration(): SmaHospitalisationDeclaration {
    if (!this.declaration.get()?.hospitalization) {
      this.resetSmaHospiValues();
    }
    return this.declaration.get()!;
  }

  setISMAHospitalisationDeclaration(draft: SmaHospitalisationDeclaration): void {
    this.declaration.set(draft);
  }

  resetSmaHospiValues(): void {
    this.declaration.set(emptyDeclaration());
  }

  getHospitalisationDeclarationAccidents(): Observable<string[]> {
    return this.readReferenceList('Accidents', 'accidents', entry => textOrNull(entry.accident));
  }

  getHospitalisationDeclarationDurations(): Observable<string[]> {
    return this.readReferenceList('Durations', 'hospitalisationDurations', entry => textOrNull(entry.name));
  }

  getHospitalisationDeclarationReasons(): Observable<SMAHospitalisationDeclarationReason[]> {
    return this.readReferenceList(
      'Reasons',
      'hospitalisation_reasons',
      SmaMapper.smaHospitalisationDeclarationReasonDtoToSMAHospitalisationDeclarationReason,
    );
  }

  getHospitalisationDeclarationHospitals(): Observable<SMAHospitalisationDeclarationHospital[]> {
    return this.readReferenceList(
      'Hospitals',
      'hospitals',
      SmaMapper.smaHospitalisationDeclarationHospitalDtotoSMAHospitalisationDeclarationHospital,
    );
  }

  sendHospitalisationDeclaration(draft: SmaHospitalisationDeclaration): Observable<unknown> {
    const body = { smaHospitalizationDeclaration: updateFieldsForHospitalisationDeclaration(draft) };
    return this.http.post(buildAddress(this.base, ['v1', 'smahospitalizationdeclaration']), body, {
      headers: JSON_HEADERS,
    });
  }

  private get base(): string {
    return this.constantsService.configuration.DATA_POWER_URL;
  }

  /** The last document that holds a list gives it: the lists of several documents are not joined. */
  private readReferenceList<T>(
    name: string,
    field: string,
    read: (entry: Dto) => T | null | undefined,
  ): Observable<T[]> {
    return this.firebaseService.getCollectionOncePerRun('SMA-HOSPI').pipe(
      map(documents => documents.map(document => unwrap(document, field)).filter(list => list.length > 0)),
      map(lists => mapEach(lists.at(-1), read, 'SMAService')),
      tap({ error: failure => Logger.failure(`SMAService - getHospitalisationDeclaration${name}() - error`, failure) }),
    );
  }

  /** Changes the state in place, because screens hold its records, and writes it once. */
  private change(apply: (details: SmaInsuranceDetails) => void): void {
    const details = this.getSmaInsuranceDetail();
    apply(details);
    this.details.set(details);
  }

  /** `id` is a national number or a contract number. Without it nothing is asked. */
  private readPolicy(
    topic: string,
    id: string | null | undefined,
    query: Record<string, string | boolean | undefined> = {},
  ): Observable<Dto | null> {
    return id
      ? this.http.get<Dto | null>(buildAddress(this.base, ['v3', 'policy', topic, id], query), { headers: ACCEPT_JSON })
      : of(null);
  }
}
