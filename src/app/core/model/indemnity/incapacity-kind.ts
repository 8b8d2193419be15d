/** Why a member can't work: the `reason` of an incapacity file. */
export enum IncapacityKind {
  incapacity = 0,
  invalidity = 1,
  maternity = 2,
  birth = 3,
  adoption = 4,
}
