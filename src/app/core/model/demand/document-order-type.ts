/** The documents that a member orders. The value ends the key of the document's French name. */
export enum DocumentOrderType {
  Stickers = 'STICKERS',
  CIT = 'CIT',
  Envelopes = 'ENVELOPES',
  CEAM = 'CEAM',
  BilateralConvention = 'BILATERAL-CONVENTION',
  BimCertificate = 'BIM-CERTIFICATE',
  SNCBCErtificate = 'SNCB-CERTIFICATE',
}
