/*
 * Checks how a member's file becomes rows: who is asked about an ISI+ card, which pictogram and
 * words a cover gets, how contact data is escaped and how the bank row is labelled. The tests on
 * rows start from one fully loaded file, change the parts they are about and pick the rows of one
 * topic. Texts are compared in French, as translated from the keys in the rows.
 */
import { ANNE, LEA, NADIA } from '@local/national-numbers';
import { useFrench } from '@testing/test-texts';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberData } from '@core/model/member/member-data';
import { type CoverageCard, emptyInsuranceDetails } from '@features/insurance/data/sma-insurance-details';
import { type MemberFile, type MemberFileTopic, mayHaveIsiCard, memberFileGroups } from './member-file';

/**
 * The same object serves as user and member, so the file is the member's own unless a test
 * replaces `member`.
 */
const USER = { userId: ANNE, isTitular: true } as MemberData;
/**
 * Nothing is 'loading' or 'failed' here. With `cards` in either state the address, contact and
 * bank rows would not be built.
 */
const FILE: MemberFile = {
  user: USER,
  member: USER,
  hasRights: true,
  cards: { cardsAlertData: [], cardsSituationData: [] },
  dmgStatus: DmgStatus.inOrder,
  insurances: emptyInsuranceDetails(),
  hasIsiCard: false,
};

describe("A member's file", () => {
  const translate = useFrench();
  // `regular!` holds for the topics used below. Topics such as 'isiCard' or 'preferences' have a
  // large row and would give undefined.
  const rowsOf = (topic: MemberFileTopic, changes: Partial<MemberFile>) =>
    memberFileGroups({ ...FILE, ...changes }, translate)
      .flatMap(({ rows = [] }) => rows)
      .filter(row => row.topic === topic)
      .map(({ regular }) => regular!);

  // The first rows test both sides of the age limit, 13 and 14, and an unknown age, which does not
  // count as young. At 40 the number alone decides.
  it.each([
    [0, LEA, true],
    [13, LEA, true],
    [14, LEA, false],
    [null, LEA, false],
    [40, NADIA, true],
    [40, '85231500200', false],
  ])('at the age of %s with the number %s asks for an ISI+ card: %s', (age, userId, expected) => {
    expect(mayHaveIsiCard({ age, userId } as MemberData)).toBe(expected);
  });

  // The last case shows that missing rights outweigh the status: 'inOrder' still gives the cross
  // and "Pas couvert".
  it.each([
    [DmgStatus.under3Years, true, 'couvert-full_accent', 'En ordre'],
    [DmgStatus.soonExpired, true, 'hour_primary', 'Bientôt plus en ordre'],
    [DmgStatus.expired, true, 'cross_primary', 'Plus en ordre'],
    [DmgStatus.inOrder, false, 'cross_primary', 'Pas couvert'],
  ])('marks the DMG status %s, with rights %s, as %s: %s', (dmgStatus, hasRights, icon, words) => {
    const [row] = rowsOf('dmg', { dmgStatus, hasRights });
    expect([row.leftPictogram, translate(row.leftPictogramText)]).toEqual([expect.stringContaining(icon), words]);
  });

  it('has a row for each insurance but the supplements, and warns of a formal notice as long as it is covered', () => {
    // The first and third policies both have a formal notice, but the third is inactive and gets
    // the cross instead of the warning. The fourth is a complement and gets no row.
    const coverageCards = [
      {
        currentCoverage: { type: 'hospitalizationPlena100' },
        status: 'couvert',
        policy: { financialStatement: 'formalNotice' },
      },
      { currentCoverage: { type: 'dentalCoverage' }, status: 'stage' },
      {
        currentCoverage: { type: 'seriousIllness' },
        status: 'inactif_moins_de_3ans',
        policy: { financialStatement: 'formalNotice' },
      },
      { currentCoverage: { type: 'complementaryHospitalizationIndemnity2' }, status: 'couvert' },
    ] as CoverageCard[];
    expect(
      rowsOf('insurance', { insurances: { ...emptyInsuranceDetails(), coverageCards } }).map(row => [
        translate(row.text),
        row.leftPictogram,
        translate(row.leftPictogramText),
      ]),
    ).toEqual([
      ['Assurance Hospitalisation', expect.stringContaining('warning_primary'), 'À payer'],
      ['Assurance Dentaire', expect.stringContaining('hour_dark'), 'En attente'],
      ['Assurance Maladies Graves', expect.stringContaining('cross_dark'), 'Pas couvert'],
    ]);
  });

  it('escapes an address and an e-mail, and leaves out what an address lacks', () => {
    // House number, box, country and locality are missing, so the expected text has no stray space
    // or hyphen. Its `<br>` is added after the escaping and stays markup.
    const addresses = [{ addressType: '1', street: '<b>RUE', postalCode: '1000' }];
    const member = { ...USER, addresses, email: '<i>@x.be' } as MemberData;
    expect(rowsOf('legalAddress', { member })[0].description).toBe('&lt;b&gt;rue<br>1000');
    expect(rowsOf('email', { member })[0].description).toBe('&lt;i&gt;@x.be');
  });

  it('speaks of "votre titulaire" when the name is unknown', () => {
    // This member has no `isTitular`, which leads to the label about the titular's account.
    const [{ label }] = rowsOf('bank', { member: { userId: LEA, titular: null } as MemberData });
    expect(translate(label)).toMatch(/compte de votre titulaire$/);
  });
});
