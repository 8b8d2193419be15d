/** The codes shown on the error cards of the sign-in, which members read out to the fund on the phone. */
export enum LoginErrorCode {
  UNKNOWN_AFFILIATE = 'E001',
  OTHER_FEDERATION_AFFILIATE = 'E002',
  IS_306_AFFILIATE = 'E003',
  IS_NDLS_AFFILIATE = 'E004',
  NO_CONTRACT_AFFILIATE = 'E005',
  NO_OPEN_AO_CONTRACT_AFFILIATE = 'E006',
  BLOCKED_KELO_ACCOUNT = 'E007',
  TOO_YOUNG = 'E008',
  UNEXPECTED_ERROR = 'E009',
  TERRITORIUM_HISTORY = 'E010',
  WRONG_PASSWORD = 'E011',
  EXPIRED_PASSWORD = 'E012',
  NO_KELO_ACCOUNT = 'E013',
}
