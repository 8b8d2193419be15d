/*
 * Reduces the gateway's two-character flux codes to a few document states by a lookup in a fixed
 * table.
 */
import { enumOf } from '../readers';

/** State of a document that the fund exchanges about an incapacity file. */
export enum DocumentFluxStatus {
  /**
   * Zero is falsy, so compare a status with null instead of testing its truth.
   */
  Sent = 0,
  ReceivedPendingValidation = 1,
  OK = 2,
  ClosedNOK = 3,
  ReSent = 4,
  Other = 5,
}

const STATUS_BY_FLUX_CODE: Readonly<Record<string, DocumentFluxStatus>> = {
  '0C': DocumentFluxStatus.Sent,
  '0I': DocumentFluxStatus.Sent,
  '9M': DocumentFluxStatus.OK,
  '20': DocumentFluxStatus.OK,
  '26': DocumentFluxStatus.OK,
  '36': DocumentFluxStatus.OK,
  '5Z': DocumentFluxStatus.OK,
  '9Z': DocumentFluxStatus.OK,
  '92': DocumentFluxStatus.ReSent,
  '0H': DocumentFluxStatus.ReSent,
  '99': DocumentFluxStatus.ReSent,
  '98': DocumentFluxStatus.ReSent,
  '93': DocumentFluxStatus.ClosedNOK,
  '9S': DocumentFluxStatus.ClosedNOK,
};

/**
 * A missing code also gives `Other`; a caller that wants null for it must check first, as the home
 * tile mapper does.
 */
export function getDocumentAffiliateFluxStatus(fluxCode: unknown): DocumentFluxStatus {
  return enumOf(STATUS_BY_FLUX_CODE, fluxCode, DocumentFluxStatus.Other);
}
