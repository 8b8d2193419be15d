import { Injectable } from '@angular/core';
import type { GatewayErrorDetail } from '@core/gateway/gateway-error';
import { LoginErrorCode } from '@core/model/sign-in/login-error-code';
import type { ErrorTagsData } from './error-tags-data';

const CARDS = 'FIRST-LOGIN.ERROR-CARDS.';

/** The second paragraph stands under the key of the title followed by "_SECOND_PART". */
const OWN = 'own';

interface Card {
  secondPart?: string;
  externalCode?: LoginErrorCode;
}

/** The codes with a card of their own. The title of each stands under `CARDS` and the code. */
const cards: Readonly<Record<string, Card>> = {
  KELO_ACCOUNT_CREATION_PENDING: { secondPart: OWN },
  MUT_306: { secondPart: OWN },
  MUT_OTHER: { secondPart: OWN },
  ERR_AGE: { secondPart: OWN },
  '401': { secondPart: OWN },
  '408': { secondPart: OWN },
  UNAUTHORIZED: { secondPart: `${CARDS}TRY_AGAIN_OR_CONTACT_US` },
  CONTACT_US: { secondPart: `${CARDS}CONTACT_US_SECOND_PART` },
  '404': { secondPart: `${CARDS}CONTACT_US_SECOND_PART` },
  ITSME_ERR: { secondPart: OWN },
  INV_LOCKED: {},
  INV_USER: {},
  ERR_AC_ONLY: {},
  INV_ID_1_4: {},
  INV_ID_5_9: {},
  INV_SESSION: {},
  INV_TOKEN: {},
  BAD_CREDENTIALS: {},
  IMPOSSIBLE_ACTION: {},
  'UNKNOWN-AFFILIATE': { secondPart: OWN, externalCode: LoginErrorCode.UNKNOWN_AFFILIATE },
  'OTHER-FEDERATION-AFFILIATE': { secondPart: OWN, externalCode: LoginErrorCode.OTHER_FEDERATION_AFFILIATE },
  'IS-306-AFFILIATE': { secondPart: OWN, externalCode: LoginErrorCode.IS_306_AFFILIATE },
  'IS-NDLS-AFFILIATE': { secondPart: OWN, externalCode: LoginErrorCode.IS_NDLS_AFFILIATE },
  'NO-CONTRACT-AFFILIATE': { secondPart: OWN, externalCode: LoginErrorCode.NO_CONTRACT_AFFILIATE },
  'NO-OPEN-AO-CONTRACT-AFFILIATE': { secondPart: OWN, externalCode: LoginErrorCode.NO_OPEN_AO_CONTRACT_AFFILIATE },
  'BLOCKED-KELO-ACCOUNT': { secondPart: OWN, externalCode: LoginErrorCode.BLOCKED_KELO_ACCOUNT },
  'TOO-YOUNG': { secondPart: OWN, externalCode: LoginErrorCode.TOO_YOUNG },
  'UNEXPECTED-ERROR': { secondPart: OWN, externalCode: LoginErrorCode.UNEXPECTED_ERROR },
  TERRITORIUM_HISTORY: { secondPart: OWN, externalCode: LoginErrorCode.TERRITORIUM_HISTORY },
  'WRONG-PASSWORD': { secondPart: OWN, externalCode: LoginErrorCode.WRONG_PASSWORD },
  'EXPIRED-PASSWORD': { secondPart: OWN, externalCode: LoginErrorCode.EXPIRED_PASSWORD },
  'NO-KELO-ACCOUNT': { secondPart: OWN, externalCode: LoginErrorCode.NO_KELO_ACCOUNT },
};

/** Puts the gateway's refusals into words. */
@Injectable({ providedIn: 'root' })
export class ErrorsService {
  /** Nothing for a refusal without a code: it has no card. */
  manageNewErrorFromDataPower({ errorCode }: GatewayErrorDetail): ErrorTagsData | undefined {
    if (!errorCode) {
      return undefined;
    }
    const tag = errorCode.toUpperCase();
    const title = CARDS + tag;
    const card = Object.hasOwn(cards, tag) ? cards[tag] : undefined;
    return {
      messageErrorTag: tag,
      lockedAccountFederation: null,
      ...(card
        ? {
            messageOfError: title,
            messageOfErrorSecondPart: card.secondPart === OWN ? `${title}_SECOND_PART` : (card.secondPart ?? ''),
            messageOfErrorExternalCode: card.externalCode,
          }
        : { messageOfError: `${CARDS}DEFAULT`, messageOfErrorSecondPart: `Erreur : ${errorCode}` }),
    };
  }

  isSessionExpiredCode(code: string | null | undefined): boolean {
    return ['INV_SESSION', 'INV_TOKEN'].includes(code?.toUpperCase() ?? '');
  }
}
