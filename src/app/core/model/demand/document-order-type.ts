/** The documents that a member can order. Each value is the last part of the translation key of the document's name. */
export enum DocumentOrderType {
  Stickers = 'STICKERS',
  CIT = 'CIT',
  Envelopes = 'ENVELOPES',
  CEAM = 'CEAM',
  BilateralConvention = 'BILATERAL-CONVENTION',
  BimCertificate = 'BIM-CERTIFICATE',
  SNCBCErtificate = 'SNCB-CERTIFICATE',
}
