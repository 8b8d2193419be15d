/** What the member answered or decided. */
export enum GtmToolValidation {
  YES = 'Yes',
  NO = 'No',
  SKIP = 'Skip',
  POSTE = 'Paper',
  DIGITAL = 'Digital',
  SAVE = 'Save',
  DELETE = 'Delete',
  MODIFIED = 'Changed',
  NOT_MODIFIED = 'Not changed',
}
