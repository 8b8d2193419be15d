/** What an appointment is about, by the gateway's identifiers. */
export enum MeetingSubject {
  affiliate = 23,
  notInOrder = 25,
  BIM = 26,
  changeBankAccount = 27,
  goingAbroad = 28,
  questionAboutRefundsAdvantagesOrVelora = 29,
  incapacitySendCIT = 30,
  incapacityPaiementProblem = 31,
  incapacitySendDocument = 32,
  /**
   * Needs its explicit value: TypeScript would otherwise count on from 32 and give 33 instead of
   * 36.
   */
  incapacityAccident = 36,
  documentsToSend = 37,
  affiliateToHospiOrDental = 38,
  hospiOrDentalAccidentReport = 41,
  orderDocuments = 42,
  others = 60,
  socialService = 900,
}
