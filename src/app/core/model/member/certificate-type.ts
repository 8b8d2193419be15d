/** The certificates that a member can download. */
export enum CertificateType {
  BIM = 'BIM',
  SNCB = 'SNCB',
}
