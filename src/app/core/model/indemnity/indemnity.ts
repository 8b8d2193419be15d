import type { CitStatus } from './cit-status';
import type { DocumentFluxStatus } from './document-flux-status';
import type { IncapacityKind } from './incapacity-kind';

/** An incapacity file: a period in which the member can't work. */
export interface Indemnity {
  /** Set by the service that knows all the files of the member. */
  isCurrent: boolean;
  certificateId: number | null;
  certificateStatus: CitStatus | null;
  reason: IncapacityKind | null;
  incapacity: Incapacity | null;
  /** Follows the incapacity when it lasts longer than a year. */
  invalidity: Invalidity | null;
  startDate: Date | null;
  endDate: Date | null;
}

/** A pending part is present only while the documents of the file are being gathered. */
export interface Incapacity {
  startDate: Date | null;
  endDate: Date | null;
  employeePendingIncapacity: EmployeePendingIncapacity | null;
  unemployedPendingIncapacity: UnemployedPendingIncapacity | null;
  selfEmployedPendingIncapacity: SelfEmployedPendingIncapacity | null;
}

export interface Invalidity {
  startDate: Date | null;
  endDate: Date | null;
}

export interface EmployeePendingIncapacity {
  documentAffiliateFluxStatus: DocumentFluxStatus | null;
  documentEmployerFluxStatus: DocumentFluxStatus | null;
  documentSentToAffiliateDate: Date | null;
  documentSentToEmployerDate: Date | null;
}

/** "Allocations" is the body that pays the unemployment benefit. */
export interface UnemployedPendingIncapacity {
  documentAffiliateFluxStatus: DocumentFluxStatus | null;
  documentAllocationsFluxStatus: DocumentFluxStatus | null;
  documentSentToAffiliateDate: Date | null;
  documentSentToAllocationsDate: Date | null;
}

export interface SelfEmployedPendingIncapacity {
  documentSentToAffiliateDate: Date | null;
}
