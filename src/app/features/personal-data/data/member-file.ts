/*
 * Turns what is known about a member into the header, groups and rows of their file, without
 * reading anything itself. `memberFileGroups` builds the whole list anew from a `MemberFile`, in
 * the order of display, and leaves that file unchanged. Parts that are still loading become
 * placeholders, and failed parts are left out, shown without a state or marked as unavailable. The
 * `cards` part also stands for the fresh member: the personal groups wait for it. Labels depend on
 * whether a titular looks at somebody else's file.
 */
import { environment } from '@core/config/environment';
import { DmgStatus } from '@core/model/member/dmg-status';
import type { MemberAddress, MemberData } from '@core/model/member/member-data';
import { CoverageStatus } from '@core/model/policy/coverage-status';
import { SmaCoverageType } from '@core/model/policy/sma-coverage-type';
import { escapeMarkup } from '@core/rules/escape-markup';
import { fullName } from '@core/rules/full-name';
import { NissValidator } from '@core/rules/niss-validator';
import { PhoneBusinessService } from '@core/rules/phone-business-service';
import { titleCase } from '@core/rules/title-case';
import type { NavBarDetailsData } from '@ui/components/nav-bar-details/nav-bar-details-data';
import type { RowLargeData } from '@ui/components/row-large/row-large-data';
import type { RowRegularData } from '@ui/components/row-regular/row-regular-data';
import type { Translate } from '@ui/translate';
import type { DynamicHomeCardsData } from '@features/home/data/dynamic-home-cards-data';
import { isInDanger } from '@features/insurance/data/coverage-cards';
import { isComplementary } from '@features/insurance/data/insurance-kinds';
import type { CoverageCard, SmaInsuranceDetails } from '@features/insurance/data/sma-insurance-details';
import { LEGAL_ADDRESS, SECONDARY_ADDRESS, addressesOf } from './addresses';
import { refundAccountOf } from './bank-accounts-service';
import { titularName } from './names';

/**
 * For the parts that hold objects, `typeof value === 'string'` tells both unready states from a
 * loaded value. The other parts have to be compared with the words themselves.
 */
type Loaded<T> = T | 'loading' | 'failed';

export type MemberCards = Pick<DynamicHomeCardsData, 'cardsAlertData' | 'cardsSituationData'>;

/** What is known so far about the member whose file is shown. */
export interface MemberFile {
  /**
   * The person from whose point of view the labels are chosen. It has the same `userId` as
   * `member` when they look at their own file.
   */
  user: MemberData;
  member: MemberData;
  /** Whether the member has rights in the compulsory insurance. */
  hasRights: boolean;
  /** The cards arrive together with the fresh `member`. */
  cards: Loaded<MemberCards>;
  dmgStatus: Loaded<DmgStatus>;
  insurances: Loaded<SmaInsuranceDetails>;
  /**
   * False also covers a member for whom no card was asked.
   */
  hasIsiCard: Loaded<boolean>;
}

export type MemberFileTopic =
  | 'dmg'
  | 'insurance'
  | 'bim'
  | 'maf'
  | 'legalAddress'
  | 'secondaryAddress'
  | 'email'
  | 'mobile'
  | 'phone'
  | 'bank'
  | 'consent'
  | 'affiliateNumber'
  | 'isiCard'
  | 'preferences'
  | 'healthViewer';

/** Either a regular or a large row. A placeholder has no topic. */
export interface MemberFileRow {
  topic?: MemberFileTopic;
  regular?: RowRegularData;
  large?: RowLargeData;
  /**
   * Set on insurance rows, which share one topic: this is what tells them apart.
   */
  coverageCard?: CoverageCard;
}

/**
 * A group need not have rows: the one for the take-over has `cards`, and a failed personal group
 * has just its label and `isUnavailable`.
 */
export interface MemberFileGroup {
  label?: string;
  rows?: MemberFileRow[];
  cards?: MemberCards;
  hasPlaceholderCard?: boolean;
  /** A line under the rows says that a read has failed. */
  isUnavailable?: boolean;
}

/**
 * The limit is inclusive: 13 still qualifies, 14 does not.
 */
const LAST_AGE_WITH_ISI_CARD = 13;

const ARROW = './assets/icons/icon_arrow-right_dark.svg';
const INFO = './assets/icons/icon_info_accent.svg';

type CoverState = Pick<RowRegularData, 'leftPictogram' | 'leftPictogramText'>;

const COVERED: CoverState = {
  leftPictogram: './assets/icons/icon_couvert-full_accent.svg',
  leftPictogramText: 'PERSONAL-DATA.COVER-STATE.IN-ORDER',
};
const TO_PAY: CoverState = {
  leftPictogram: './assets/icons/icon_warning_primary.svg',
  leftPictogramText: 'PERSONAL-DATA.COVER-STATE.TO-PAY',
};
/**
 * Also the base for two variants: an expired DMG file changes the words, and an insurance without
 * cover changes the pictogram.
 */
const NOT_COVERED: CoverState = {
  leftPictogram: './assets/icons/icon_cross_primary.svg',
  leftPictogramText: 'PERSONAL-DATA.COVER-STATE.NOT-COVERED',
};

const OWN_LABELS = {
  covers: 'PERSONAL-DATA.MY-COVERS',
  aid: 'PERSONAL-DATA.FINANCIAL-AID.TITULAR',
  personal: 'PERSONAL-DATA.PERSONAL-INFORMATION',
  bank: 'PERSONAL-DATA.BANK.TITULAR-DIVIDER',
  affiliate: 'PERSONAL-DATA.TITLE-DATA',
  takeOver: 'PERSONAL-DATA.MY-TAKE-OVER-BY-VELORA',
  preferences: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.DIVIDER',
  preferencesRow: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.TILE',
};

/**
 * The type demands the same keys as in `OWN_LABELS`, so callers can use either set without knowing
 * which one they have.
 */
const DEPENDANT_LABELS: typeof OWN_LABELS = {
  covers: 'PERSONAL-DATA.HIS-COVERS',
  aid: 'PERSONAL-DATA.FINANCIAL-AID.PACH',
  personal: 'PERSONAL-DATA.HIS-PERSONAL-INFORMATION',
  bank: 'PERSONAL-DATA.BANK.PACH-DIVIDER',
  affiliate: 'PERSONAL-DATA.TITULAR-DATA',
  takeOver: 'PERSONAL-DATA.HIS-TAKE-OVER-BY-VELORA',
  preferences: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.DIVIDER-HIS',
  preferencesRow: 'PERSONAL-DATA.COMMUNICATION-PREFERENCES.TILE-HIS',
};

/**
 * `Record` makes the compiler ask for a state for each `DmgStatus`, so a new status can't be
 * forgotten here. The table counts only for a member with rights.
 */
const DMG_STATES: Record<DmgStatus, CoverState> = {
  [DmgStatus.inOrder]: COVERED,
  [DmgStatus.under3Years]: COVERED,
  [DmgStatus.soonExpired]: {
    leftPictogram: './assets/icons/icon_hour_primary.svg',
    leftPictogramText: 'PERSONAL-DATA.COVER-STATE.SOON-EXPIRED',
  },
  [DmgStatus.expired]: { ...NOT_COVERED, leftPictogramText: 'PERSONAL-DATA.COVER-STATE.EXPIRED' },
};

const WAITING: CoverState = {
  leftPictogram: './assets/icons/icon_hour_dark.svg',
  leftPictogramText: 'PERSONAL-DATA.COVER-STATE.WAITING',
};

/**
 * Statuses that are not listed, and undefined, are handled by the fallback in `insuranceState`.
 */
const INSURANCE_STATES = new Map<CoverageStatus | undefined, CoverState>([
  [CoverageStatus.couvert, COVERED],
  [CoverageStatus.preavis, { ...WAITING, leftPictogramText: 'PERSONAL-DATA.COVER-STATE.ENDING' }],
  [CoverageStatus.stage_attente, WAITING],
]);

/**
 * The middle part of the translation keys. A type that is not listed is shown as the hospital
 * insurance, so another kind of insurance needs its own entry.
 */
const INSURANCE_NAMES = new Map<SmaCoverageType | undefined, string>([
  [SmaCoverageType.dentalCoverage, 'DENTAL'],
  [SmaCoverageType.seriousIllness, 'ILLNESS'],
]);

/**
 * Built once, when the module loads. `linkRow` is hoisted, but it reads `ARROW`, so that constant
 * has to stay above this one. The same row objects are used in every list, so don't change them in
 * place.
 */
const AID_ROWS = [
  linkRow('bim', {
    text: 'PERSONAL-DATA.FINANCIAL-AID.BIM.TITLE',
    description: 'PERSONAL-DATA.FINANCIAL-AID.BIM.DESCRIPTION',
  }),
  linkRow('maf', {
    text: 'PERSONAL-DATA.FINANCIAL-AID.MAF.TITLE',
    description: 'PERSONAL-DATA.FINANCIAL-AID.MAF.DESCRIPTION',
  }),
];

/** The fund does not record this choice yet, so the row always says yes and production does not show it. */
const CONSENT_GROUP: MemberFileGroup = {
  label: 'PERSONAL-DATA.CONSENT.HEADER',
  rows: [
    {
      topic: 'consent',
      large: {
        text: 'PERSONAL-DATA.CONSENT.TITLE',
        description: 'PERSONAL-DATA.CONSENT.DESCRIPTION',
        rightText: 'SHARED.YES',
      },
    },
  ],
};

const HEALTH_VIEWER_GROUP: MemberFileGroup = {
  label: 'PERSONAL-DATA.OTHER-INFORMATIONS',
  rows: [
    {
      topic: 'healthViewer',
      large: {
        label: 'PERSONAL-DATA.MY-HEALTH-VIEWER.TILE',
        rightButtonPictogram: './assets/icons/icon_link-external.svg',
      },
    },
  ],
};

const ISI_ROW: MemberFileRow = {
  topic: 'isiCard',
  large: {
    leftPictogram: './assets/icons/icon_isi-plus_accent.svg',
    text: 'PERSONAL-DATA.ISI-CARD',
    rightButtonText: 'SHARED.SHOW',
  },
};

/**
 * Created by hand because a module constant has no injection context in which `inject` could work.
 */
const phoneBusinessService = new PhoneBusinessService();

/** Only children and people outside the national register have an ISI+ card. */
export function mayHaveIsiCard({ age, userId }: MemberData): boolean {
  // An unknown age counts as Infinity, so the number decides. For example, an age of 13 is enough
  // by itself, while 14 or null needs a valid number that is also a BIS number.
  return (age ?? Infinity) <= LAST_AGE_WITH_ISI_CARD || (NissValidator.isValid(userId) && NissValidator.isBIS(userId));
}

export function hasSecondaryAddress(member: MemberData): boolean {
  return addressesOf(member, SECONDARY_ADDRESS).length > 0;
}

/**
 * The way back leads to the family page if the user has dependent members, and otherwise home. A
 * missing list counts as an empty one.
 */
export function memberFileHeader(user: MemberData, member: MemberData): NavBarDetailsData {
  const header = {
    title: fullName(member),
    defaultBackUrl: user.dependentMembers?.length ? '/me-and-my-family' : '/home',
  };
  // A titular sees the member's role, by comparing the two numbers: equal gives TITULAR, different
  // gives DEPENDENT.
  if (user.isTitular) {
    const role = member.userId === user.userId ? 'TITULAR' : 'DEPENDENT';
    return { ...header, subtitle: `PERSONAL-DATA.ME-AND-MY-FAMILY-PAGE.${role}` };
  }
  // For a user who is not a titular, the subtitle names the member's titular. Without a name there
  // is no subtitle at all.
  const titular = titularName(member);
  return titular
    ? { ...header, subtitle: 'PERSONAL-DATA.ME-AND-MY-FAMILY-PAGE.DEPENDENT-TO', subtitleParams: { titular } }
    : header;
}

/**
 * Call it again whenever a part of the file changes. `isUnavailable` of the covers follows the
 * insurances alone, since a failed DMG status still leaves a row to open.
 */
export function memberFileGroups(file: MemberFile, translate: Translate): MemberFileGroup[] {
  const labels = labelsOf(file);
  return [
    {
      label: labels.covers,
      rows: [...dmgRows(file), ...insuranceRows(file.insurances)],
      isUnavailable: file.insurances === 'failed',
    },
    { label: labels.aid, rows: AID_ROWS },
    ...personalGroups(file, translate),
  ];
}

/**
 * False for a user who is not a titular, even if the member is somebody else. They get the own
 * labels and the row for a secondary address.
 */
function isAboutDependant({ user, member }: MemberFile): boolean {
  return user.isTitular && member.userId !== user.userId;
}

function labelsOf(file: MemberFile): typeof OWN_LABELS {
  return isAboutDependant(file) ? DEPENDANT_LABELS : OWN_LABELS;
}

/**
 * The rights arrive together with the cards. Once that read has failed they are not confirmed, so
 * the row is dropped before the status is considered.
 */
function dmgRows({ cards, dmgStatus, hasRights }: MemberFile): MemberFileRow[] {
  if (cards === 'failed') {
    return [];
  }
  if (dmgStatus === 'loading') {
    return placeholders(1);
  }
  const row = { text: 'PERSONAL-DATA.VELORA-COVER.VELORA', description: 'PERSONAL-DATA.VELORA-COVER.INSURANCE' };
  // After a failed read any pictogram would be a guess about the member's cover.
  if (dmgStatus === 'failed') {
    return [linkRow('dmg', row)];
  }
  // Rights come first: without them the status is not looked up, and even 'inOrder' is shown as
  // not covered.
  return [linkRow('dmg', { ...row, ...(hasRights ? DMG_STATES[dmgStatus] : NOT_COVERED) })];
}

/** The complements are shown on the page of the hospital insurance. */
function insuranceRows(insurances: Loaded<SmaInsuranceDetails>): MemberFileRow[] {
  // Three placeholders while loading, none after a failure, which the group reports through
  // `isUnavailable`.
  if (typeof insurances === 'string') {
    return placeholders(insurances === 'loading' ? 3 : 0);
  }
  // Cards without a current coverage are dropped first, because the steps after that read its
  // type.
  return insurances.coverageCards
    .filter(({ currentCoverage }) => currentCoverage && !isComplementary(currentCoverage.type))
    .map(coverageCard => {
      const name = INSURANCE_NAMES.get(coverageCard.currentCoverage.type) ?? 'HOSPITALIZATION';
      const row = linkRow('insurance', {
        text: `PERSONAL-DATA.INSURANCE.${name}.TITLE`,
        description: `PERSONAL-DATA.INSURANCE.${name}.TEXT`,
        ...insuranceState(coverageCard),
      });
      return { ...row, coverageCard };
    });
}

/**
 * The danger check has to come before the status. A covered insurance with a formal notice would
 * otherwise show as in order instead of to be paid.
 */
function insuranceState(card: CoverageCard): CoverState {
  return isInDanger(card)
    ? TO_PAY
    : (INSURANCE_STATES.get(card.status) ?? { ...NOT_COVERED, leftPictogram: './assets/icons/icon_cross_dark.svg' });
}

/**
 * Waits for the cards even though some member data is known earlier, because they come together
 * with the fresh member.
 */
function personalGroups(file: MemberFile, translate: Translate): MemberFileGroup[] {
  const { member, cards } = file;
  const labels = labelsOf(file);
  // One group with a failure line replaces all the personal groups, including those that need no
  // member data.
  if (cards === 'failed') {
    return [{ label: labels.personal, isUnavailable: true }];
  }
  if (cards === 'loading') {
    return [
      { label: labels.personal, rows: placeholders(6) },
      { label: labels.affiliate, rows: placeholders(1) },
      { label: labels.takeOver, hasPlaceholderCard: true },
    ];
  }
  // One card of either kind is enough. With 0 alerts and 1 situation the sum is 1 and the group
  // appears; with none it is left out, label included.
  const hasCards = cards.cardsAlertData.length + cards.cardsSituationData.length > 0;
  return [
    { label: labels.personal, rows: [...addressRows(file), ...contactRows(member)] },
    { label: labels.bank, rows: [bankRow(member, translate)] },
    ...(environment.production ? [] : [CONSENT_GROUP]),
    { label: labels.affiliate, rows: affiliateRows(file) },
    ...(hasCards ? [{ label: labels.takeOver, cards }] : []),
    {
      label: labels.preferences,
      rows: [{ topic: 'preferences', large: { text: labels.preferencesRow, rightButtonPictogram: ARROW } }],
    },
    HEALTH_VIEWER_GROUP,
  ];
}

/**
 * The two addresses differ when missing: no legal address means no row, while no secondary address
 * gives a row that says so. A titular who looks at a dependant sees no row for a secondary
 * address.
 */
function addressRows(file: MemberFile): MemberFileRow[] {
  const row = (topic: MemberFileTopic, label: string, address?: MemberAddress): MemberFileRow => ({
    topic,
    regular: {
      label,
      description: address ? addressMarkup(address) : 'PERSONAL-DATA.NO-SECONDARY-ADDRESS',
      rightPictogram: INFO,
    },
  });
  // If there are several addresses of one type, the first is shown.
  const [legal] = addressesOf(file.member, LEGAL_ADDRESS);
  const [secondary] = addressesOf(file.member, SECONDARY_ADDRESS);
  return [
    ...(legal ? [row('legalAddress', 'PERSONAL-DATA.LEGAL-ADDRESS', legal)] : []),
    ...(isAboutDependant(file) ? [] : [row('secondaryAddress', 'PERSONAL-DATA.SECONDARY-ADRESS', secondary)]),
  ];
}

function addressMarkup({ street, houseNumber, boxNumber, countryCode, postalCode, locality }: MemberAddress): string {
  // Leaves out null, undefined and empty words before joining, so no double spaces appear. Each
  // line is escaped as a whole before the `<br>` is added, which must remain markup.
  const line = (...words: (string | null | undefined)[]) => escapeMarkup(words.filter(Boolean).join(' '));
  // 'BE' and '1000' give 'BE-1000'; without a country it is '1000', with no hyphen in front.
  const code = [countryCode, postalCode].filter(Boolean).join('-');
  return `${line(titleCase(street), houseNumber, boxNumber)}<br>${line(code, titleCase(locality))}`;
}

/**
 * There are always three rows in the same order. A missing or empty value turns its row into an
 * invitation to add one, under the same topic.
 */
function contactRows({ email, mobile, phone }: MemberData): MemberFileRow[] {
  // The value is escaped here, after the phone formatting, so callers pass plain text.
  const row = (topic: MemberFileTopic, label: string, value: string): MemberFileRow => ({
    topic,
    regular: { label, description: escapeMarkup(value), rightRedInfo: 'SHARED.MODIFY' },
  });
  return [
    email ? row('email', 'SHARED.EMAIL', email) : addRow('email', 'PERSONAL-DATA.ADD-EMAIL'),
    mobile
      ? row('mobile', 'PERSONAL-DATA.PHONE.MOBILE-PHONE', phoneBusinessService.slicePhoneNumber(mobile))
      : addRow('mobile', 'PERSONAL-DATA.ADD-MOBILE-PHONE'),
    phone
      ? row('phone', 'PERSONAL-DATA.PHONE.FIX-PHONE', phoneBusinessService.defaultPhoneMask(phone))
      : addRow('phone', 'PERSONAL-DATA.ADD-FIX-PHONE'),
  ];
}

function bankRow(member: MemberData, translate: Translate): MemberFileRow {
  // This asks about the member, not the user: a titular's row depends on their own refund account,
  // and another member's row refers to the titular's.
  if (member.isTitular) {
    return refundAccountOf(member)?.iban
      ? linkRow('bank', { label: 'PERSONAL-DATA.BANK-ACCOUNT' })
      : addRow('bank', 'PERSONAL-DATA.ADD-BANK-ACCOUNT');
  }
  const titular = titularName(member);
  // With a name the label is translated here, because the name has to follow the sentence. Without
  // one it stays a translation key.
  return linkRow('bank', {
    label: titular
      ? `${translate('PERSONAL-DATA.RECEIVE-REFUNDS-MONEY')} ${titular}`
      : 'PERSONAL-DATA.RECEIVE-REFUNDS-MONEY-TITULAR',
  });
}

/**
 * Compare with `true`: 'loading' and 'failed' are truthy strings and would show a card that nobody
 * has confirmed. A failure looks the same as having no card.
 */
function affiliateRows({ member, hasIsiCard }: MemberFile): MemberFileRow[] {
  const large = { text: 'PERSONAL-DATA.AFFILIATION', description: `N° ${member.userId}`, rightButtonPictogram: INFO };
  return [
    { topic: 'affiliateNumber', large },
    ...(hasIsiCard === true ? [ISI_ROW] : placeholders(hasIsiCard === 'loading' ? 1 : 0)),
  ];
}

/**
 * The arrow is set last, so it replaces a right pictogram passed in `row`.
 */
function linkRow(topic: MemberFileTopic, row: RowRegularData): MemberFileRow {
  return { topic, regular: { ...row, rightPictogram: ARROW } };
}

function addRow(topic: MemberFileTopic, label: string): MemberFileRow {
  return { topic, regular: { label, leftPictogram: './assets/icons/icon_add_accent.svg' } };
}

/**
 * A length of 0 gives an empty list, so callers can spread the result without a check.
 */
function placeholders(length: number): MemberFileRow[] {
  return Array.from({ length }, () => ({ regular: { dataAreLoading: true } }));
}
