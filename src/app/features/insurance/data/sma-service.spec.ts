import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { SOPHIE } from '@local/national-numbers';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { useSignedInApp } from '@testing/test-session';
import type { CoverageCard } from './sma-insurance-details';
import { SMAService } from './sma-service';

describe('SMAService', () => {
  const gateway = useSignedInApp(SOPHIE);
  const service = () => TestBed.inject(SMAService);

  async function loadCards(): Promise<CoverageCard[]> {
    service().resetValues();
    return service().getSortedCoverageCards(await lastValueFrom(service().getPolicies(SOPHIE)));
  }

  it("turns a member's policies into four cards, and notes the active insurances for analytics", async () => {
    await loadCards();
    const cards = await loadCards();
    expect(cards.map(({ status }) => status)).toEqual(['couvert', 'stage', 'inactif_moins_de_3ans', undefined]);
    expect(TestBed.inject(CurrentUserService).getUser()?.SMAInsurancesStatus).toEqual([
      'Assurance Hospitalisation',
      'Assurance Dentaire',
    ]);
  });

  it('keeps the cards with their dates over a reload, but not the financial statement', async () => {
    const [card] = await loadCards();
    service().setSelectedCoverageCard(card);
    service().setFinancialStatement(FinancialStatement.reminder);

    const reloaded = Injector.create({ providers: [MemberState, SMAService], parent: TestBed.inject(Injector) }).get(
      SMAService,
    );
    expect(reloaded.getSelectedCoverageCard()).toEqual(card);
    expect(reloaded.defineContractStartDate(reloaded.getDentalCoverageCard()?.currentCoverage)).toBeInstanceOf(Date);
    expect(reloaded.getFinancialStatement()).toBeUndefined();
  });

  it('forgets the cards at sign-off', async () => {
    await loadCards();
    TestBed.inject(MemberState).clearAll();
    expect(service().getSmaInsuranceDetail().coverageCards).toEqual([]);
  });

  it('reads what a member has and lacks', async () => {
    const benefits = await lastValueFrom(service().getBenefits(SOPHIE));
    expect(benefits?.map(({ coverage }) => coverage)).toEqual(['hospitalizationPlena150', 'dentalCoverage']);
    expect((await lastValueFrom(service().getMissingcoverages(SOPHIE)))?.coverage).toEqual(['seriousIllness']);
  });

  it('shows four placeholders after an answer without a body', async () => {
    await gateway.answer({ match: 'policy/coverages', body: '' });
    expect((await loadCards()).map(({ policy }) => policy)).toEqual([undefined, undefined, undefined, undefined]);
  });
});
