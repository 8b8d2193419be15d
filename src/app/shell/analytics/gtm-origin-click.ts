/** From where the member came to a task. */
export enum GtmOriginClick {
  MENU = 'Menu',
  HOME = 'Home card',
  LINK = 'Link',
  AGENCY = 'Agency',
  DEEPLINK = 'Deeplink',
  QUICK_ACCESS = 'Quick access',
  NOTIFICATION = 'Notification',
  MY_DOCUMENTS = 'My documents',
  LIFE_EVENT_TILE = 'Life event tile',
  ASK_REFUND = 'Ask for a refund',
  MY_PERSONAL_DATA = 'My personal data',
  DIVIDER = 'DIVIDER',
  ROW = 'ROW',
}
