/** What a card of the home page is about. */
export enum HomeTileSubject {
  // the gateway's codes
  soonExpiredDMG = 'ssgzDMGEndingTL',
  expiredDMG = 'ssgzNoDMGTL',
  urgentCommunication = 'UrgentCommunication',
  newCommunication = 'NewCommunication',
  SMAPaymentInOrder = 'smaInOrderTL',
  SMAPaymentFormalNotice = 'smaFormalNoticeWarn',
  SMAPaymentReminder = 'smaPayRemindWarn',
  AO_PaymentInOrder = 'AOInOrderTL',
  AO_PaymentFormalNotice = 'AOFormalNoticeWarn',
  AO_PaymentReminder = 'AOPayRemindWarn',
  indemnityIncompleteCIT = 'indemCitKoWarn',
  indemnityMissingDocument = 'indemLiassKoWarn',
  indemnityDocumentsSent = 'indemCitOkTL',
  indemnityInOrder = 'indemLiassOkTL',
  // cards that the app makes itself
  indemnity = 'indemnity',
  activeWarning = 'activeWarning',
  scheduledWarning = 'scheduledWarning',
  citScan = 'cit-scan',
}
