/** Keys of the encrypted store. Phones hold values under these names: never rename one. */
export enum StorageKey {
  theme = 'theme',
  pinCode = 'pinCode',
  darkMode = 'darkMode',
  flowName = 'flowName',
  analytics = 'analytics',
  accessToken = 'accessToken',
  refreshToken = 'refreshToken',
  firebaseToken = 'firebaseToken',
  dateWhenPaused = 'dateWhenPaused',
  preferredAgency = 'preferredAgency',
  authenticationLevel = 'authenticationLevel',
  numberOfWrongPinCode = 'numberOfWrongPinCode',
  timeWhenPinCodeWasSaved = 'timeWhenPinCodeWasSaved',
  askToReceiveNotification = 'askToReceiveNotification',
  agreeToReceiveNotification = 'agreeToReceiveNotification',
  dateWhenFirebaseTokenSaved = 'dateWhenFirebaseTokenSaved',
}
