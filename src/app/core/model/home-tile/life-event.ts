import { type CitStatus } from '../indemnity/cit-status';
import { type DocumentFluxStatus } from '../indemnity/document-flux-status';
import { type IncapacityKind } from '../indemnity/incapacity-kind';
import { type NewCommunicationContent, type UrgentCommunicationContent } from './communication';
import { type HomeTileSubject } from './home-tile-subject';

/** What a home tile says of an incapacity file. */
export interface IndemnityHomeTile {
  certificateId: number | null;
  certificateStatus: CitStatus | null;
  documentStatus: DocumentFluxStatus | null;
  mediationFlag: boolean | null;
  nextPaymentDate: Date | null;
  reason: IncapacityKind | null;
  startDate: Date | null;
  endDate: Date | null;
}

/** A home tile: an event in a member's file for which the home page shows a card. */
export interface LifeEvent {
  eventId: number;
  /** Null when the app doesn't know the subject. */
  subjectKey: HomeTileSubject | null;
  /** The national number of the member whom it is about. */
  niss: string | null;
  startDate: Date | null;
  endDate: Date | null;
  order: number;
  isVisible: number;
  hideEnabled: boolean;
  indemnity: IndemnityHomeTile | null;
  message: string | null;
  /** Both fields are filled from any message. The tile's subject decides which one is used. */
  urgentCommunication: UrgentCommunicationContent | null;
  newCommunication: NewCommunicationContent | null;
}
