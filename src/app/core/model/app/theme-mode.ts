/** The member's choice of appearance. Automatic, or no choice, follows the phone. */
export enum ThemeMode {
  AUTOMATIC = 'AUTOMATIC',
  LIGHT = 'LIGHT',
  DARK = 'DARK',
}
