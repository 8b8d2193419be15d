/** The kinds of mail for which a member has communication preferences. */
export enum CommunicationCategory {
  OfficialWithAction = 'OfficialWithAction',
  OfficialNoActionInformatif = 'OfficialNoActionInformatif',
  Proactif = 'Proactif',
  Marketing = 'Marketing',
  Collection = 'Collection',
  Magazine = 'Magazine',
}
