import type { MemberData } from '../model/member/member-data';

export interface StoredToken {
  /** Empty when there is none. */
  data: string | null;
}

/**
 * The signed-in member. Between the arrival of the tokens and the answer about the member, the record holds the two
 * tokens alone.
 */
export interface CurrentUser extends MemberData {
  accessToken: StoredToken;
  refreshToken: StoredToken;
  /** When the access token was obtained. */
  accessTokenDate?: Date;

  lastLoginDate?: Date;
  /** When the terms were accepted: see `hasAcceptedCGU` of `CurrentUserService`. */
  agreementDate?: Date;
  keloUserType?: string;
  /** A `LoginLevel`. */
  loginLevel?: string;

  /** How many e-attests and insurance claims are in progress. */
  processingEAttests?: number | null;
  /** A `Channel`. */
  platform?: string;
  /** The stored authentication level, or "Password". */
  connectionType?: string;
  indemnityStatus?: string;
  /** The names of the active insurance covers. */
  SMAInsurancesStatus?: string[];
  isBim?: boolean;
  /** Analytics reports it as "AC". No screen writes it yet. */
  ACStatus?: string;
}
