/*
 * Checks the insurance state service against a test gateway and a test cloud database, and one
 * date calculation of the hospitalisation declaration. Most cases follow the path of the insurance
 * pages: policies or advantages are read, the shared record is filled, and the result is read back
 * through the getters. That record lives in `MemberState`, so a case that needs cards must load or
 * set them first. A second service over a new `MemberState` stands for a page reload and sees just
 * what was written to storage.
 */
import { Injector } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { lastValueFrom } from 'rxjs';
import { SOPHIE } from '@local/national-numbers';
import { CoverageStatus } from '@core/model/policy/coverage-status';
import { FinancialStatement } from '@core/model/policy/financial-statement';
import { SmaCoverageType as Type } from '@core/model/policy/sma-coverage-type';
import { SmaMapper } from '@core/model/policy/sma-mapper';
import { CurrentUserService } from '@core/store/current-user-service';
import { MemberState } from '@core/store/member-state';
import { useCloudDatabase } from '@testing/test-gateway';
import { useSignedInApp } from '@testing/test-session';
import { HospitalizationDeclarationService } from './hospitalization-declaration-service';
import { type CoverageCard, type SmaAdvantage, emptyInsuranceDetails } from './sma-insurance-details';
import { SMAService } from './sma-service';

describe('SMAService', () => {
  const gateway = useSignedInApp(SOPHIE);
  useCloudDatabase(gateway);
  // A function, because the injector must not be asked before the hooks of a test have set it up.
  const service = () => TestBed.inject(SMAService);

  // The child injector makes its own `MemberState` and `SMAService` and takes everything else from
  // the test's injector, so nothing held in memory carries over.
  const reload = () =>
    Injector.create({ providers: [MemberState, SMAService], parent: TestBed.inject(Injector) }).get(SMAService);

  async function loadCards(): Promise<CoverageCard[]> {
    const details = emptyInsuranceDetails();
    // This fills the record that it is given but does not store it. Without the next call the card
    // getters would find nothing.
    service().getSortedCoverageCards(await lastValueFrom(service().getPolicies(SOPHIE)), details);
    service().setSmaInsuranceDetails(details);
    return details.coverageCards;
  }

  it("turns a member's policies into four cards, and notes the active insurances for analytics", async () => {
    const cards = await loadCards();
    const ended = 'inactif_moins_de_3ans';
    // Four cards but two labels: the card in status `stage` counts as active, the two ended ones
    // do not.
    expect(cards.map(({ status }) => status)).toEqual(['couvert', 'stage', ended, ended]);
    expect(TestBed.inject(CurrentUserService).getUser()?.SMAInsurancesStatus).toEqual([
      'Assurance Hospitalisation',
      'Assurance Dentaire',
    ]);
  });

  it('keeps the cards with their dates over a reload, but not the financial statement', async () => {
    const [card] = await loadCards();
    service().setSelectedCoverageCard(card);
    service().setFinancialStatement(FinancialStatement.reminder);

    const reloaded = reload();
    expect(reloaded.getSelectedCoverageCard()).toEqual(card);
    expect(reloaded.defineContractStartDate(reloaded.getDentalCoverageCard()?.currentCoverage)).toBeInstanceOf(Date);
    // Undefined needs both sources to be empty, as the getter falls back on `statementOnHome`,
    // which is also held in memory.
    expect(reloaded.getFinancialStatement()).toBeUndefined();
  });

  it('tells of each card whether it covers and whether its payments are late', async () => {
    await loadCards();
    // The last entry stands for a member without that card: its absent status must count as not
    // active.
    const cards = [service().getHospitalisationCoverageCard(), service().getSeriousIllnessCoverageCard(), undefined];
    expect(cards.map(card => service().insuranceIsActive(card?.status))).toEqual([true, false, false]);
    const policies = ['formalNotice', 'reminder', 'inOrder', 'unknown'].map(financialStatement =>
      SmaMapper.policyDtoToPolicy({ financialStatement }),
    );
    // An unknown statement is not treated as late, so just the first two of the four count.
    const late = [true, true, false, false];
    expect(policies.map(policy => service().insuranceFinancialStatementIsNotInOrder(policy))).toEqual(late);
    expect(policies.map(policy => service().complementaryFinancialStatementIsNotInOrder(policy))).toEqual(late);
  });

  it('stores a card that is offered alone, and orders it before the placeholders', () => {
    const policies = SmaMapper.PoliciesDtoToPolicies({ policies: [{ policyNum: '1', status: 'open' }] })!;
    const option = SmaMapper.OptionDtoToOption({ name: 'base' });
    // `setCoverage` and the calls after it change the stored record in place, so the case starts
    // from an empty one.
    service().setSmaInsuranceDetails(emptyInsuranceDetails());
    service().setCoverage(
      { type: Type.seriousIllness },
      option,
      CoverageStatus.preavis,
      policies.policies![0],
      policies,
    );
    service().setActualOption(option);
    // The sorted cards are appended to `coverageCards`, which is still empty here.
    service().sortCoverageCardsByStatus();

    const reloaded = reload();
    // The one real card leads; the three placeholders follow in their fixed order. Reading from
    // the reloaded service also shows that each change was written to storage.
    expect(reloaded.getSmaInsuranceDetail().coverageCards.map(({ currentCoverage }) => currentCoverage.type)).toEqual([
      Type.seriousIllness,
      Type.hospitalizationBase,
      Type.dentalCoverage,
      Type.complementaryHospitalization,
    ]);
    expect(reloaded.getActualOption()?.name).toBe('base');
  });

  describe('with the advantages stacked', () => {
    // An absent stack stays undefined instead of becoming an empty text, which lets the table
    // below tell the two apart.
    const ids = (stack: (SmaAdvantage | undefined)[] | undefined) => stack?.map(one => one?.benefitId).join(' ');
    const base = SmaMapper.OptionDtoToOption({ name: 'base', covered: true, subscriptionDate: '2020-01-01' });

    // The status affects just the hospital and complementary stacks; the other two calls do not
    // take it.
    async function stack(status: CoverageStatus): Promise<void> {
      const all = await lastValueFrom(service().getAllSMACoverAdvantages());
      service().completeHospiAndComplementaryAdvantages(all, Type.hospitalizationPlena200, status, [base]);
      service().completeStackDentalAdvantages(all);
      service().completeStackSeriousIllnessAdvantages(all);
    }

    it('gives each insurance its own stack and title', async () => {
      await stack(CoverageStatus.stage_attente);
      // During the waiting period `medicines` and `ambulance` are not listed here: they are in the
      // stack of the base option, which is already in force.
      expect(ids(service().getStackBasicAndPlenaAdvantages())).toBe(
        'singleRoom200 beforeAndAfter parentStay title_hospi',
      );
      expect(ids(service().getStackComplementaryAdvantages())).toBe('dailyAllowance homeHelp title_lch');
      expect(ids(service().getStackDentalAdvantages())).toBe(
        'prevention dentalCare orthodontics implants title_dental',
      );
      expect(ids(service().getStackSeriousIllnessAdvantages())).toBe('outpatient equipment title_si');
      const titles = [
        service().getTitleHospitalAdvantages(),
        service().getTitleStageHospitalAdvantages(),
        service().getTitleDentalAdvantages(),
        service().getTitleSeriousIllnessAdvantages(),
      ];
      expect(ids(titles)).toBe('title_hospi title_hospi title_dental title_si');
      // Compared by identity: the state holds the very option that was passed in.
      expect(service().getActualOption()).toBe(base);
    });

    // With six advantages the short list stops at four; with three it equals the whole stack. An
    // indemnity type gives undefined although the complementary stack is filled. Without a type
    // the waiting-period stack is served: five entries in `stage_attente`, undefined in `couvert`,
    // where it is empty.
    it.each<[Type | undefined, CoverageStatus, first: string | undefined, all: number | undefined]>([
      [Type.hospitalizationPlena200, CoverageStatus.couvert, 'singleRoom200 medicines beforeAndAfter ambulance', 6],
      [Type.complementaryHospitalization, CoverageStatus.couvert, 'dailyAllowance homeHelp title_lch', 3],
      [Type.complementaryHospitalizationIndemnity1, CoverageStatus.couvert, undefined, undefined],
      [undefined, CoverageStatus.couvert, undefined, undefined],
      [undefined, CoverageStatus.stage_attente, 'hospiCommonRoom baseHospiFullPeramedicRefund medicines ambulance', 5],
    ])('serves the first four or all of %s in status %s', async (type, status, first, all) => {
      await stack(status);
      expect(ids(service().showLessAdvantages(type))).toBe(first);
      expect(service().showMoreAdvantages(type)?.length).toBe(all);
    });
  });

  it("reads the household's groups, with the amount due only on request, and asks nothing without a member", async () => {
    const read = (niss: string, withAmount?: boolean) =>
      lastValueFrom(service().getBeneficiariesCoverages(niss, withAmount));
    expect(await read(SOPHIE, true)).toMatchObject({ policyNum: '0204518', waitingAmount: 137.9 });
    expect((await read(SOPHIE))?.waitingAmount).toBeFalsy();
    expect(await read('')).toBeUndefined();
    // Three reads but two requests: the empty number is answered locally with null, which the
    // mapper turns into undefined.
    expect(await gateway.requests(/beneficiariescoverages/)).toHaveLength(2);
  });

  it('reports no transfer without a communication or an amount', async () => {
    for (const [communication, amount] of [
      ['', 30],
      ['204518010191', 0],
    ] as const) {
      const report = service().sendWaitingTransfer('0204518', communication, amount);
      // The service returns `EMPTY`, on which `lastValueFrom` would reject if it had no default
      // value.
      expect(await lastValueFrom(report, { defaultValue: 'nothing' })).toBe('nothing');
    }
    expect(await gateway.requests(/waitingTransfer/)).toEqual([]);
  });

  it('forgets the cards at sign-off', async () => {
    await loadCards();
    TestBed.inject(MemberState).clearAll();
    // The getter stores and returns a new empty record when the state has none, hence an empty
    // list and not undefined.
    expect(service().getSmaInsuranceDetail().coverageCards).toEqual([]);
  });

  it('reads what a member has and lacks', async () => {
    const benefits = await lastValueFrom(service().getBenefits(SOPHIE));
    expect(benefits?.map(({ coverage }) => coverage)).toEqual(['hospitalizationPlena150', 'dentalCoverage']);
    expect((await lastValueFrom(service().getMissingcoverages(SOPHIE)))?.coverage).toEqual(['seriousIllness']);
  });

  it('shows four placeholders after an answer without a body', async () => {
    // Must be set before the cards are loaded. The missing body reaches `getSortedCoverageCards`
    // as undefined policies, which still yields a card for each kind.
    await gateway.answer({ match: 'policy/coverages', body: '' });
    expect((await loadCards()).map(({ policy }) => policy)).toEqual([undefined, undefined, undefined, undefined]);
  });
});

describe('HospitalizationDeclarationService', () => {
  useSignedInApp();
  // Restores the real `Date`, which would otherwise stay frozen for later tests.
  afterEach(() => vi.useRealTimers());

  it('bounds the date picker at 1 March when a year lacks 29 February', () => {
    // Months count from zero, so this is 29 February 2028 at 15:00. Three years back, 29 February
    // 2025 does not exist and rolls over to 1 March; the expected value is midnight, so the hour
    // must be dropped too.
    vi.useFakeTimers({ now: new Date(2028, 1, 29, 15), toFake: ['Date'] });
    expect(TestBed.inject(HospitalizationDeclarationService).changeYears(-3)).toEqual(new Date(2025, 2, 1));
  });
});
