/** The kinds of mail that a member can refuse. */
export enum ContactPreferenceName {
  Marketing = 'Marketing',
  Proactif = 'Proactif',
  Magazine = 'Magazine',
}
