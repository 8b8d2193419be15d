import { recordMapper, textOrAbsent, textOrNull } from '../model/readers';

/** One detail of a failure, as the gateway sends it. */
export interface GatewayErrorDetail {
  /** The machine code, for example "INV_SESSION" or "NO_DATA". */
  errorCode?: string;
  errorMessage?: string;
  fieldName?: string | null;
}

/**
 * What every caller of the gateway receives when a request failed:
 *
 * | request                       | httpCode          | moreInformation                                  |
 * | without the member's token    | status, as text   | the gateway's details                            |
 * | the same, no readable answer  | "UNKNOWN"         | absent                                           |
 * | with the member's token       | "UNKNOWN"         | the failure inside: one of the two above, or the |
 * |                               |                   | reason why no token was sent                     |
 *
 * `firstGatewayDetail` finds the gateway's first detail in all of these shapes.
 */
export interface GatewayError {
  httpCode: string;
  httpMessage: string;
  moreInformation?: GatewayErrorDetail[] | GatewayError | Error;
  /** Only on a failure without a readable answer: the member has seen a card about it. */
  isAnnounced?: boolean;
}

export const NOT_AN_AUTHORIZED_ACTION = 'NOT_AN_AUTHORIZED_ACTION';

/** The error for a failed request that has no readable gateway response. */
export const UNKNOWN_GATEWAY_ERROR: Readonly<GatewayError> = {
  httpCode: 'UNKNOWN',
  httpMessage: NOT_AN_AUTHORIZED_ACTION,
};

/** The same, once the member has seen a card about it, such as the one that offers to try again. */
export const ANNOUNCED_GATEWAY_ERROR: Readonly<GatewayError> = { ...UNKNOWN_GATEWAY_ERROR, isAnnounced: true };

/** The gateway may send a number in any of these fields, and callers use string methods on them. */
const toDetail = recordMapper((dto): GatewayErrorDetail => ({
  errorCode: textOrAbsent(dto.errorCode),
  errorMessage: textOrAbsent(dto.errorMessage),
  fieldName: textOrNull(dto.fieldName),
}));

/** The first detail of a failure, wrapped or not. The failure may also be given as a JSON string. */
export function firstGatewayDetail(failure: unknown): GatewayErrorDetail | undefined {
  const information = (parsed(failure) as Partial<GatewayError> | null | undefined)?.moreInformation;
  const details = Array.isArray(information) ? information : (information as GatewayError | undefined)?.moreInformation;
  return Array.isArray(details) ? toDetail(details[0]) : undefined;
}

/** The innermost record of a failure, which holds the HTTP status. Nothing for a failure that is not the gateway's. */
export function gatewayErrorOf(failure: unknown): GatewayError | undefined {
  const error = parsed(failure) as GatewayError | null | undefined;
  return error?.httpCode ? (gatewayErrorOf(error.moreInformation) ?? error) : undefined;
}

/** Whether the request got no response, or a 5xx. Such a failure does not mean that the member's session is invalid. */
export function isOutage(failure: unknown): boolean {
  const error = parsed(failure) as Partial<GatewayError> | null | undefined;
  if (error?.moreInformation && !Array.isArray(error.moreInformation)) {
    return isOutage(error.moreInformation);
  }
  return error?.httpCode === UNKNOWN_GATEWAY_ERROR.httpCode || Number(error?.httpCode) >= 500;
}

function parsed(failure: unknown): unknown {
  if (typeof failure !== 'string') {
    return failure;
  }
  try {
    return JSON.parse(failure);
  } catch {
    return undefined;
  }
}
