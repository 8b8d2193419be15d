/** The gateway's code of a group of electronic forms; screens look for their texts under a key with this code first. */
export enum EFormsThematic {
  Tests = 'TEST',
  IntimateLife = 'VINT',
  Hospitalisation = 'HOSP',
  DailyAndFamilyLife = 'VFAM',
  PreventionAndHealth = 'SANT',
  Certificate = 'CIT',
  MutualityBankMandate = 'DOMI',
  SmaBankMandate = 'SMAD',
}
