/** From where a request reaches the fund's customer desk. */
export enum WebRequestOrigin {
  APP_MOBILE = 'App mobile',
  KELO = 'Kelo',
}
