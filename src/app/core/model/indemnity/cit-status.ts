/** State of an incapacity certificate. The gateway gives no meaning to 2 and 4. */
export enum CitStatus {
  UNDEFINED = 0,
  ACCEPTED = 1,
  REFUSED = 3,
  SUSPENSION_TO_REVIEW = 5,
  ACCEPTED_NO_RIGHT = 6,
  CANCELED = 7,
  SUSPENSION_INASTI = 8,
  ACCEPTED_TO_REVIEW = 9,
}
