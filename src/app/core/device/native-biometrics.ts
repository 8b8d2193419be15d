import { Injectable } from '@angular/core';
import { BiometricAuth, BiometryErrorType, BiometryType } from '@aparajita/capacitor-biometric-auth';

export { BiometryErrorType };

/** The kinds of biometrics that a phone can offer. */
export enum BiometryKind {
  MULTIPLE = 'MULTIPLE',
  FINGERPRINT = 'FINGERPRINT',
  TOUCH_ID = 'TOUCH_ID',
  FACE_ID = 'FACE_ID',
  FACE_AUTHENTICATION = 'FACE_AUTHENTICATION',
  IRIS_AUTHENTICATION = 'IRIS_AUTHENTICATION',
}

export interface BiometricAvailability {
  isAvailable: boolean;
  /** Absent when the phone reports no kind. */
  kind?: BiometryKind;
}

export interface VerificationOptions {
  /** The text of the system's prompt. */
  reason: string;
  title: string;
  /** The label of the prompt's cancel button. Android's default label is in English. */
  cancelTitle: string;
}

const KINDS: Partial<Record<BiometryType, BiometryKind>> = {
  [BiometryType.touchId]: BiometryKind.TOUCH_ID,
  [BiometryType.faceId]: BiometryKind.FACE_ID,
  [BiometryType.fingerprintAuthentication]: BiometryKind.FINGERPRINT,
  [BiometryType.faceAuthentication]: BiometryKind.FACE_AUTHENTICATION,
  [BiometryType.irisAuthentication]: BiometryKind.IRIS_AUTHENTICATION,
};

/** The phone's finger or face recognition. */
@Injectable({ providedIn: 'root' })
export class NativeBiometrics {
  async checkAvailability(): Promise<BiometricAvailability> {
    const { isAvailable, biometryType, biometryTypes } = await BiometricAuth.checkBiometry();
    return { isAvailable, kind: biometryTypes.length > 1 ? BiometryKind.MULTIPLE : KINDS[biometryType] };
  }

  /** Rejects with an error whose `code` is a `BiometryErrorType`. The phone itself limits the number of attempts. */
  verifyIdentity({ reason, title, cancelTitle }: VerificationOptions): Promise<void> {
    return BiometricAuth.authenticate({
      reason,
      androidTitle: title,
      cancelTitle,
      // The prompt must not offer the phone's passcode, because the app has its own PIN.
      iosFallbackTitle: '',
    });
  }
}
