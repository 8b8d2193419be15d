import { toJson } from '../../logging/to-json';
import { DateUtils } from '../../rules/date-utils';
import { JsonDateParser } from '../../rules/json-date-parser';
import { getDocumentAffiliateFluxStatus } from '../indemnity/document-flux-status';
import {
  dateOrNull,
  type Dto,
  flagLetter,
  intOf,
  isEmpty,
  memberOf,
  nationalNumberOrNull,
  numberOrNull,
  recordMapper,
  textOrNull,
  unwrap,
} from '../readers';
import {
  type CommunicationAction,
  type CommunicationPage,
  type NewCommunicationContent,
  type UrgentCommunicationContent,
} from './communication';
import { HomeTileSubject } from './home-tile-subject';
import { type IndemnityHomeTile, type LifeEvent } from './life-event';

/** Subjects of cards that the app makes itself: a tile of the gateway never has them. */
const SUBJECTS_OF_THE_APP = [
  HomeTileSubject.indemnity,
  HomeTileSubject.activeWarning,
  HomeTileSubject.scheduledWarning,
  HomeTileSubject.citScan,
];

/** `JsonDateParser` turns a string that holds only a date into a `Date`, which has to become text again. */
function textOf(value: unknown): string | null {
  return value instanceof Date ? DateUtils.toNumericDate(value) : textOrNull(value);
}

/** An entry without its `action` throws, because a page with a missing button could hide what the member has to do. */
const toAction = recordMapper(({ action }): CommunicationAction => ({
  target: textOf(action.target) ?? '',
  callToAction: textOf(action.callToAction) ?? '',
  title: textOf(action.title) ?? '',
}));

const toPage = recordMapper((dto): CommunicationPage => ({
  title: textOf(dto.title) ?? '',
  message: textOf(dto.message) ?? '',
  actions: unwrap(dto, 'actions').flatMap(entry => toAction(entry) ?? []),
}));

function toUrgentCommunication(dto: Dto): UrgentCommunicationContent {
  return {
    titleTile: textOf(dto.titleTile),
    descriptionTile: textOf(dto.descriptionTile),
    pages: unwrap(dto, 'pages').flatMap(page => toPage(page) ?? []),
  };
}

function toNewCommunication(dto: Dto): NewCommunicationContent {
  return { titlePage: textOf(dto.titlePage), ...toUrgentCommunication(dto) };
}

/** The message of a tile is text that may hold JSON; one that holds no communication gives null. */
function readCommunication<T>(message: unknown, operation: string, toContent: (dto: Dto) => T): T | null {
  const communication = JsonDateParser.parse<Dto>(textOrNull(message))?.communication;
  if (isEmpty(communication)) {
    return null;
  }
  try {
    return toContent(communication);
  } catch (failure) {
    throw new Error(`HomeTilesMapper - ${operation}() - Error parsing - ${toJson(failure)}`);
  }
}

/** Turns the gateway's home tiles into records of ours. */
export class HomeTilesMapper {
  static readonly actionUrgentCommunicationDtoToActionUrgentCommunication = toAction;
  static readonly actionNewCommunicationDtoToActionNewCommunication = toAction;
  static readonly pageUrgentCommunicationDtoToPageUrgentCommunication = toPage;
  static readonly pageNewCommunicationDtoToPageNewCommunication = toPage;

  static readonly indemnityHomeTilesDtoToIndemnityHomeTiles = recordMapper((dto): IndemnityHomeTile => ({
    certificateId: numberOrNull(dto.certificateId),
    certificateStatus: numberOrNull(dto.citStatus),
    documentStatus: isEmpty(dto.documentStatus) ? null : getDocumentAffiliateFluxStatus(dto.documentStatus),
    mediationFlag: isEmpty(dto.mediationFlag) ? null : flagLetter(dto.mediationFlag),
    nextPaymentDate: dateOrNull(dto.nextPaymentDate),
    reason: numberOrNull(dto.reason),
    startDate: dateOrNull(dto.startDate),
    endDate: dateOrNull(dto.endDate),
  }));

  /** Fails when its message holds a communication that cannot be read. */
  static readonly hometileDtoToLifeEvent = recordMapper((dto): LifeEvent => ({
    eventId: parseInt(dto.eventId, 10),
    subjectKey: HomeTilesMapper.getSubjectLifeEvents(dto.subjectKey),
    niss: nationalNumberOrNull(dto.benefNationalNumber),
    startDate: dateOrNull(dto.startDate),
    endDate: dateOrNull(dto.endDate),
    order: intOf(dto.order) ?? -1,
    isVisible: parseInt(dto.isVisible, 10),
    hideEnabled: flagLetter(dto.hideEnabled),
    indemnity: HomeTilesMapper.indemnityHomeTilesDtoToIndemnityHomeTiles(dto.indemn) ?? null,
    message: textOrNull(dto.message),
    urgentCommunication: HomeTilesMapper.urgentCommunicationDtoToUrgentCommunication(dto.message),
    newCommunication: HomeTilesMapper.newCommunicationDtoToNewCommunication(dto.message),
  }));

  static getSubjectLifeEvents(code: unknown): HomeTileSubject | null {
    const subject = memberOf(HomeTileSubject, code);
    return subject && !SUBJECTS_OF_THE_APP.includes(subject) ? subject : null;
  }

  static urgentCommunicationDtoToUrgentCommunication(message: unknown): UrgentCommunicationContent | null {
    return readCommunication(message, 'urgentCommunicationDtoToUrgentCommunication', toUrgentCommunication);
  }

  static newCommunicationDtoToNewCommunication(message: unknown): NewCommunicationContent | null {
    return readCommunication(message, 'newCommunicationDtoToNewCommunication', toNewCommunication);
  }
}
