/*
 * Turns the gateway's code for the end of a contract into the French text that the member reads. A
 * code leads through `REASON_BY_CODE` to an enum member, whose value is the label itself: 'L'
 * gives `resiliationEndOfYear`, which is 'Résiliation suite à votre demande'. Codes are letters,
 * digits or whole words, and several may lead to one member, as '3' and 'nonPayment' do.
 */
import { enumOf } from '../readers';

/* eslint-disable @typescript-eslint/no-duplicate-enum-values -- the value is what the member reads: many reasons share one */
/** Why a contract ended. */
enum ResiliationReason {
  /**
   * Members with the same label are equal at run time, so a comparison cannot tell `transfert`
   * from `mutation`. Code that needs the exact reason has to look at the gateway's code.
   */
  transfert = 'Départ vers une autre mutualité',
  mutation = 'Départ vers une autre mutualité',
  changementDeContratAutomatique = 'Autre',
  resiliation2011Incidence = 'Autre',
  refusPassageSMA = 'Autre',
  resiliation2011NoIncidence = 'Autre',
  erreurIntroduction = 'Autre',
  erreurReprise = 'Autre',
  resiliationParService = 'Autre',
  divers = 'Autre',
  contratAnnulé = 'Autre',
  contratRésilié = 'Autre',
  /**
   * No code in the table leads here: this is the fallback of `getReasonStatus`.
   */
  others = 'Autre',
  demission = 'Résiliation suite à votre demande',
  resiliationEndOfYear = 'Résiliation suite à votre demande',
  finAssurancecollective = 'Résiliation suite à votre demande',
  assurancePatronnale = 'Résiliation suite à votre demande',
  resiliationAffilié = 'Résiliation suite à votre demande',
  titulairePassantACharge = 'Modification de contrat',
  tarifReduit = 'Modification de contrat',
  deces = 'Modification de contrat',
  changementDeContrat = 'Modification de contrat',
  fusionContrat = 'Modification de contrat',
  resiliationFormalProcedureNotEffectiveDate = 'Non paiement',
  resiliationFormalProcedureAtLeastOnePaiement = 'Non paiement',
  resLCHCarResHospi = 'Non paiement',
  resiliationNonPaiement = 'Non paiement',
  resiliationSansEffet = 'Non paiement',
  /**
   * Reached by the word 'contractChange' alone. The code '5' leads to `changementDeContrat`, which
   * has another label.
   */
  contractChange = 'Changement de contrat',
}
/* eslint-enable @typescript-eslint/no-duplicate-enum-values */

const REASON_BY_CODE: Readonly<Record<string, ResiliationReason>> = {
  A: ResiliationReason.transfert,
  B: ResiliationReason.mutation,
  C: ResiliationReason.changementDeContratAutomatique,
  D: ResiliationReason.resiliation2011Incidence,
  E: ResiliationReason.refusPassageSMA,
  F: ResiliationReason.demission,
  G: ResiliationReason.resiliation2011NoIncidence,
  H: ResiliationReason.titulairePassantACharge,
  I: ResiliationReason.erreurIntroduction,
  J: ResiliationReason.resiliationFormalProcedureNotEffectiveDate,
  K: ResiliationReason.resiliationFormalProcedureAtLeastOnePaiement,
  L: ResiliationReason.resiliationEndOfYear,
  M: ResiliationReason.finAssurancecollective,
  N: ResiliationReason.resLCHCarResHospi,
  O: ResiliationReason.tarifReduit,
  P: ResiliationReason.assurancePatronnale,
  S: ResiliationReason.resiliationSansEffet,
  X: ResiliationReason.erreurReprise,
  '1': ResiliationReason.deces,
  '2': ResiliationReason.resiliationAffilié,
  '3': ResiliationReason.resiliationNonPaiement,
  '4': ResiliationReason.resiliationParService,
  '5': ResiliationReason.changementDeContrat,
  '6': ResiliationReason.fusionContrat,
  '7': ResiliationReason.divers,
  '8': ResiliationReason.contratAnnulé,
  '9': ResiliationReason.contratRésilié,
  affiliateResiliation: ResiliationReason.resiliationAffilié,
  nonPayment: ResiliationReason.resiliationNonPaiement,
  contractChange: ResiliationReason.contractChange,
};

/** The French label for the gateway's code of a contract end. */
export function getReasonStatus(code: unknown): string {
  // Names that every object inherits do not count as codes: 'toString' gives 'Autre'. An empty
  // code should not reach this line, since it would be labelled like an unfamiliar one;
  // `SmaMapper` tests for it first.
  return enumOf(REASON_BY_CODE, code, ResiliationReason.others);
}
