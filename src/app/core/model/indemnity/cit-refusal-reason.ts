/** Why the fund refused an incapacity certificate. */
export enum CitRefusalReason {
  insufficientData = 1,
  medicalReason = 2,
  citWithoutDiagnosis = 3,
  citWithoutEndDate = 4,
}
