/*
 * Checks how policies become cards: the status of an option, which of two cards keeps a slot, and
 * the order of cards and labels. The helpers build raw policies in the gateway's form, send them
 * through the real mapper and fill empty slots at a fixed time. Each test thus covers the mapper
 * and the card rules together, and a change in either can break it.
 */
import { SmaMapper } from '@core/model/policy/sma-mapper';
import { activeInsuranceLabels, cardsByStatus, cardsOf, fillSlots } from './coverage-cards';
import type { CoverageSlots } from './sma-insurance-details';

/**
 * Months count from zero, so this is noon on 15 June 2026. The three-year limit is then midnight
 * at the start of 15 June 2023: an end one minute later is recent, one minute earlier is old, and
 * exactly at midnight is neither, so that row goes on to the waiting check.
 */
const NOW = new Date(2026, 5, 15, 12);
const COVERED = { covered: true };
/**
 * Subscribed before `NOW` and starting after it, which are the two conditions for 'stage'. Moving
 * the start to 1 June 2026 breaks the second one and gives no card at all.
 */
const WAITING = { subscriptionDate: '2026-05-01', contractStartDate: '2026-07-01' };

const ending = (endDate: string) => ({ resiliation: { endDate } });

/**
 * `changes` is spread last, so it can replace any default. When it holds its own `coverage`, the
 * arguments `option` and `type` have no effect.
 */
function policy(changes: object = {}, option: object = COVERED, type = 'hospitalizationPlena150'): object {
  return {
    policyNum: '1',
    status: 'open',
    policyholderType: 'subscriber',
    coverage: [{ type, options: [option] }],
    ...changes,
  };
}

/**
 * The active policy is number '2' while `policy` defaults to '1', so a test policy is the active
 * one only when it says so. The expected '0000002' shows the number as it leaves the mapper.
 */
function slotsOf(...policies: object[]): CoverageSlots {
  const slots = {};
  fillSlots(slots, SmaMapper.PoliciesDtoToPolicies({ activePolicyNum: '2', policies }), NOW);
  return slots;
}

describe('coverage cards', () => {
  it.each<[policy: object, option: object, status: string | undefined]>([
    [{ status: 'closed', ...ending('2024-06-15') }, COVERED, 'inactif_moins_de_3ans'],
    [{ status: 'closed', ...ending('2022-06-15') }, COVERED, 'inactif_plus_de_3ans_ou_Jamais'],
    [{ policyholderType: 'subscriberNotBeneficiary' }, COVERED, 'inactif_plus_de_3ans_ou_Jamais'],
    [ending('2026-06-16'), COVERED, 'preavis'],
    [ending('2026-06-14'), COVERED, 'couvert'],
    [{ status: 'closedInProgress' }, COVERED, 'preavis'],
    [{ policyholderType: 'forcedBeneficiary' }, COVERED, 'couvert'],
    [ending('2023-06-15T00:01:00'), WAITING, 'inactif_moins_de_3ans'],
    [ending('2023-06-14T23:59:00'), WAITING, 'inactif_plus_de_3ans_ou_Jamais'],
    [ending('2023-06-15T00:00:00'), WAITING, 'stage'],
    [{}, WAITING, 'stage'],
    [{}, { ...WAITING, contractStartDate: '2026-06-01' }, undefined],
    [{}, { contractStartDate: '2026-07-01' }, undefined],
  ])('gives the policy %j with the option %j the status %s', (changes, option, status) => {
    expect(slotsOf(policy(changes, option)).hospitalizationCoverageCard?.status).toBe(status);
  });

  it.each<[first: object, second: object, subscriptionDate: string, kept: string]>([
    [{}, { policyNum: '2' }, '2019-01-01', '0000002'],
    [{}, { policyNum: '3' }, '2021-01-01', '0000001'],
    [{}, { policyNum: '2', policyholderType: 'subscriberNotBeneficiary' }, '2021-01-01', '0000001'],
    [{ status: 'closed' }, { policyNum: '3' }, '2019-01-01', '0000003'],
    [{ status: 'closed' }, { policyNum: '2', status: 'closed' }, '2021-01-01', '0000001'],
    [{ status: 'closed' }, { policyNum: '2', status: undefined }, '2021-01-01', '0000002'],
    [{ status: 'closed' }, { policyNum: '2', status: undefined }, '2019-01-01', '0000001'],
  ])('offered after the policy %j of 2020 the policy %j of %s, keeps %s', (first, second, subscriptionDate, kept) => {
    // The first policy takes the empty slot and the second must supersede it. In the first row the
    // second wins despite its older date of 2019, because it is active and running. In the last
    // two rows it is not running, so its date decides: 2021 is later than 2020 and wins, 2019 is
    // not and loses.
    const slots = slotsOf(
      policy(first, { ...COVERED, subscriptionDate: '2020-01-01' }),
      policy(second, { ...COVERED, subscriptionDate }),
    );
    expect(slots.hospitalizationCoverageCard?.policy?.policyNum).toBe(kept);
  });

  it("shows the waiting time of a higher formula also in a contract that is not the household's", () => {
    // Policy '1' is not the active one, so the second coverage replaces the first only because
    // both cards hold the same policy object.
    const coverage = [COVERED, WAITING].map(option => ({ type: 'hospitalizationBase', options: [option] }));
    expect(slotsOf(policy({ coverage })).hospitalizationCoverageCard?.status).toBe('stage');
  });

  it('shows placeholders for a member whose only coverage fills no slot', () => {
    const types = ['hospitalizationBase', 'dentalCoverage', 'seriousIllness', 'complementaryHospitalization'];
    const slots = slotsOf(policy({}, COVERED, 'complementaryHospitalizationIndemnity1'));
    expect(cardsOf(slots)).toEqual(types.map(type => ({ currentCoverage: { type } })));
  });

  it('sorts the cards by status, and names the active insurances in their fixed order', () => {
    const slots = slotsOf(
      policy({}, COVERED, 'complementaryHospitalization'),
      policy({}, WAITING, 'seriousIllness'),
      policy({ status: 'closed' }, COVERED, 'dentalCoverage'),
    );
    expect(cardsByStatus(slots).map(({ status }) => status)).toEqual([
      'couvert',
      'stage',
      'inactif_plus_de_3ans_ou_Jamais',
      undefined,
    ]);
    // Labels follow the order of the slots, not the status: the serious illness insurance is still
    // waiting, yet comes before the covered one.
    expect(activeInsuranceLabels(slots)).toEqual([
      'Assurance Maladies Graves',
      'Assurance Hospitaliation Complémentaire',
    ]);
  });
});
