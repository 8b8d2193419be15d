/** The professional status for which an incapacity certificate is ordered. */
export enum ProfessionalStatus {
  EMPLOYE = 'EMPLOYE',
  WORKER = 'WORKER',
  INDEPENDENT = 'INDEPENDENT',
  UNEMPLOYED = 'UNEMPLOYED',
}
