/** How strongly the member proved who they are. */
export enum LoginLevel {
  Level100 = 'Level100',
  Level450 = 'Level450',
  Level500 = 'Level500',
  eid = 'eid',
  itsme = 'bmid',
}
