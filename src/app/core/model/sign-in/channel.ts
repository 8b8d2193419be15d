/** The channel through which the member is served. The app sends `MOBILE` to every service that asks for a channel. */
export enum Channel {
  MOBILE = 'MOBILE',
  WEB = 'WEB',
  PRINT_AND_GO = 'PRINT_AND_GO',
}
