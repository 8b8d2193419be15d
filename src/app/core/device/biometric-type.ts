/** The biometric key that the unlock pad shows. */
export enum BiometricType {
  finger = 'finger',
  face = 'face',
}
