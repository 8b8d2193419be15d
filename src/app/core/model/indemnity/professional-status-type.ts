/** The member's professional situation, as the details of an incapacity file show it. */
export enum ProfessionalStatusType {
  EMPLOYEE = 0,
  INDEPENDENT = 1,
  UNEMPLOYED = 2,
}
