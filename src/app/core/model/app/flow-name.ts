/** The flow in which a shared screen was entered; the screen reads it to know where to go next. */
export enum FlowName {
  isi = 'isi',
  BIM = 'BIM',
  iRdv = 'iRdv',
  CEAM = 'CEAM',
  eFormsRefunds = 'eFormsRefunds',
  onboarding = 'onboarding',
  personalData = 'personalData',
  travelDocuments = 'travelDocuments',
  hospitalizationDeclaration = 'hospitalizationDeclaration',
  communicationPreferences = 'communicationPreferences',
}
