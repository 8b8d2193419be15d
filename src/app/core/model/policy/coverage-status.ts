/** Whether an insurance covers a person today. */
export enum CoverageStatus {
  couvert = 'couvert',
  preavis = 'preavis',
  stage_attente = 'stage',
  inactif_moins_de_3ans = 'inactif_moins_de_3ans',
  inactif_plus_de_3ans_ou_Jamais = 'inactif_plus_de_3ans_ou_Jamais',
}
