/*
 * Holds the shape of insurance claims and turns the gateway's codes for them into enums. The four
 * functions at the end are called by `SmaMapper` while it builds a `ClaimInvoiceDetailNissData`.
 * They do not fail on a missing or unfamiliar code but answer `UNKNOWN`, so these fields of a
 * claim have a value in every case.
 */
import { enumOf, memberOf, type Dto } from '../readers';

export enum ClaimInvoiceStatus {
  IN_PROGRESS = 'IN-PROGRESS',
  PAYED = 'PAYED',
  SUSPENDED = 'SUSPENDED',
  REJECTED = 'REJECTED',
  RECEIVED = 'RECEIVED',
  UNKNOWN = 'UNKNOWN',
}

/** The kind of care. */
export enum ClaimInvoiceType {
  AHI = 'AHI',
  AMGR = 'AMGR',
  LCH = 'LCH',
  DE = 'DE',
  UNKNOWN = 'UNKNOWN',
}

/**
 * `UNKNOWN` covers a refusal as well as a missing reason, so it does not prove that the claim was
 * refused.
 */
enum ClaimRefusalReason {
  NOT_REFUSED = 'NOT-REFUSED',
  UNKNOWN = 'UNKNOWN',
}

enum ClaimSuspensionReason {
  NOT_SUSPENSED = 'NOT-SUSPENSED',
  UNKNOWN = 'UNKNOWN',
}

/** The insurance claims of one person. */
export interface ClaimInvoiceDetailsData {
  niss: string | null;
  claimInvoiceDetailNiss: ClaimInvoiceDetailNissData[];
}

/**
 * `niss` is copied from the enclosing answer, and `statusDate` comes from the gateway's `date`. A
 * missing dispenser is null, whereas a missing type or third-party payment is undefined.
 */
export interface ClaimInvoiceDetailNissData {
  niss: string | null;
  amount: number;
  beginDate: Date | null;
  endDate: Date | null;
  statusDate: Date | null;
  dispenser: ClaimInvoiceDispenserData | null;
  id: string;
  refusalReason: ClaimRefusalReason;
  status: ClaimInvoiceStatus;
  suspensionReason: ClaimSuspensionReason;
  type?: ClaimInvoiceTypeData;
  thirdPartyPayment?: ThirdPartyPayment;
}

export interface ClaimInvoiceDispenserData {
  inamiCode: string | null;
  name: string | null;
}

export interface ClaimInvoiceTypeData {
  code: ClaimInvoiceType;
  label: string | null;
  /** In weeks. */
  treatmentDelay?: number;
}

export interface ThirdPartyPayment {
  active: boolean;
  amount: number;
}

/**
 * The keys are texts of two characters: '02' gives `PAYED`, but '2' is not found and gives
 * `UNKNOWN`.
 */
const STATUS_BY_CODE: Readonly<Record<string, ClaimInvoiceStatus>> = {
  '01': ClaimInvoiceStatus.IN_PROGRESS,
  '02': ClaimInvoiceStatus.PAYED,
  '03': ClaimInvoiceStatus.SUSPENDED,
  '04': ClaimInvoiceStatus.REJECTED,
  '05': ClaimInvoiceStatus.RECEIVED,
};

export function claimInvoiceStatusDtoToClaimInvoiceStatusEnum(status?: Dto | null): ClaimInvoiceStatus {
  return enumOf(STATUS_BY_CODE, status?.code, ClaimInvoiceStatus.UNKNOWN);
}

/**
 * The code for no refusal is 'S000', with a letter, while the one for no suspension is '000'. The
 * two are not interchangeable.
 */
export function claimInvoiceRefusalReasonDtoToClaimInvoiceRefusalReasonEnum(reason?: Dto | null): ClaimRefusalReason {
  return reason?.code === 'S000' ? ClaimRefusalReason.NOT_REFUSED : ClaimRefusalReason.UNKNOWN;
}

export function claimInvoiceSuspensionReasonDtoToClaiminvoiceSuspensionReasonEnum(
  reason?: Dto | null,
): ClaimSuspensionReason {
  return reason?.code === '000' ? ClaimSuspensionReason.NOT_SUSPENSED : ClaimSuspensionReason.UNKNOWN;
}

/**
 * Capitals count: 'DE' is found, 'de' becomes `UNKNOWN`.
 */
export function claimInvoiceStatusCodeTextToClaimInvoiceTypeEnum(codeText: unknown): ClaimInvoiceType {
  return memberOf(ClaimInvoiceType, codeText) ?? ClaimInvoiceType.UNKNOWN;
}
