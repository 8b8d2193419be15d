/** What the gateway knows of the member's account. */
export interface UserInformationConnection {
  lastLoginDate?: string;
  agreementDate?: string;
  niss?: string;
  keloUserType?: string;
  /** A `LoginLevel`. */
  loginLevel?: string;
}
