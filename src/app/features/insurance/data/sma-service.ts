import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { type Observable, map, tap } from 'rxjs';
import { ConstantsService } from '@core/config/constants-service';
import { buildAddress } from '@core/gateway/build-address';
import { ACCEPT_JSON } from '@core/gateway/json-headers';
import { Logger } from '@core/logging/logger';
import type { CoverageStatus } from '@core/model/policy/coverage-status';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import type { SmaCoverageBenefits } from '@core/model/policy/sma-coverage-benefits';
import { SmaMapper } from '@core/model/policy/sma-mapper';
import type { SmaMissingCoverages } from '@core/model/policy/sma-missing-coverages';
import type { SmaCoverage, SmaCoverageOption, SmaPolicies, SmaPolicy } from '@core/model/policy/sma-policies';
import { type Dto, mapEach } from '@core/model/readers';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { activeInsuranceLabels, cardsByStatus, cardsOf, fillSlots, isActiveStatus, offerCard } from './coverage-cards';
import { type CoverageCard, type SmaInsuranceDetails, emptyInsuranceDetails } from './sma-insurance-details';

/** The complementary insurance branch (SMA): a member's policies, and what the insurance screens hand to each other. */
@Injectable({ providedIn: 'root' })
export class SMAService {
  private readonly http = inject(HttpClient);
  private readonly constantsService = inject(ConstantsService);
  private readonly currentUserService = inject(CurrentUserService);
  private readonly memberState = inject(MemberState);

  private readonly details = this.memberState.value<SmaInsuranceDetails>('sma-service-datas');
  /** Not kept over a reload: the member may have paid meanwhile. */
  private readonly financialStatement = this.memberState.inMemory<FinancialStatement>();

  // Each of the three reads gives an absent value when the answer has no body.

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

  /** Adds four cards to those of the state and keeps the slots' earlier cards, so call `resetValues` first. */
  getSortedCoverageCards(policies: SmaPolicies | undefined): CoverageCard[] {
    fillSlots(this.getSmaInsuranceDetail(), policies, new Date());
    this.sortCoverageCards();
    this.saveCoverageCards();
    return this.getSmaInsuranceDetail().coverageCards;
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

  sortCoverageCards(): void {
    this.change(details => details.coverageCards.push(...cardsOf(details)));
  }

  sortCoverageCardsByStatus(): void {
    this.change(details => details.coverageCards.push(...cardsByStatus(details)));
  }

  /** Notes the active insurances on the signed-in member, for analytics, whoever the cards belong to. */
  saveCoverageCards(): void {
    const user = this.currentUserService.getUser();
    if (user) {
      user.SMAInsurancesStatus = activeInsuranceLabels(this.getSmaInsuranceDetail());
      this.currentUserService.setUser(user);
    }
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
    return isActiveStatus(status);
  }

  insuranceFinancialStatementIsNotInOrder(policy: SmaPolicy | null | undefined): boolean {
    const statement = policy?.financialStatement;
    return statement === FinancialStatement.reminder || statement === FinancialStatement.formalNotice;
  }

  complementaryFinancialStatementIsNotInOrder(policy: SmaPolicy | null | undefined): boolean {
    return this.insuranceFinancialStatementIsNotInOrder(policy);
  }

  /** The start of the latest option that has one. */
  defineContractStartDate(coverage: SmaCoverage | null | undefined): Date | undefined {
    return coverage?.options?.filter(({ contractStartDate }) => contractStartDate).at(-1)?.contractStartDate;
  }

  getFinancialStatement(): FinancialStatement | undefined {
    return this.financialStatement.get() ?? undefined;
  }

  /** Set this before opening the payment hub, which shows it. */
  setFinancialStatement(statement: FinancialStatement): void {
    this.financialStatement.set(statement);
  }

  /** Changes the state in place, because screens hold its records, and writes it once. */
  private change(apply: (details: SmaInsuranceDetails) => void): void {
    const details = this.getSmaInsuranceDetail();
    apply(details);
    this.details.set(details);
  }

  private readPolicy(topic: string, niss: string): Observable<Dto | null> {
    const address = buildAddress(this.constantsService.configuration.DATA_POWER_URL, ['v3', 'policy', topic, niss]);
    return this.http.get<Dto | null>(address, { headers: ACCEPT_JSON });
  }
}
