/** Each value is the name of a flag in the query of the therapists search. */
export enum AlternativeTherapistType {
  acupuncturist = 'wantTacupuncteurs',
  osteopath = 'wantOsteos',
  mms = 'wantMms',
  chiropractor = 'wantChiros',
}
