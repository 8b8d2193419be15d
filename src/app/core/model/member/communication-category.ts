/** The kinds of mail that the communication preferences speak of. */
export enum CommunicationCategory {
  OfficialWithAction = 'OfficialWithAction',
  OfficialNoActionInformatif = 'OfficialNoActionInformatif',
  Proactif = 'Proactif',
  Marketing = 'Marketing',
  Collection = 'Collection',
  Magazine = 'Magazine',
}
