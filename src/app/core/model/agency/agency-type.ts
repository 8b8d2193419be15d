/** The directory's assignment types that members look for. */
export enum AgencyType {
  AGENCES = 1,
  RELAIS_VELORA = 3,
  BOITES_AUX_LETTRES = 4,
  BUS_MUT = 5,
  PERMANENCES_SOCIALES = 6,
}
