/** Through which channel the member is served. The app names itself `MOBILE` wherever a service asks for it. */
export enum Channel {
  MOBILE = 'MOBILE',
  WEB = 'WEB',
  PRINT_AND_GO = 'PRINT_AND_GO',
}
