import { Injectable } from '@angular/core';
import {
  type AuthenticateOptions,
  BiometricAuth,
  type BiometryError,
  BiometryErrorType,
  BiometryType,
} from '@aparajita/capacitor-biometric-auth';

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
  /** The number of failed attempts after which the prompt gives up. The system's own limit applies if it is lower. */
  maxAttempts: number;
}

const KINDS: Partial<Record<BiometryType, BiometryKind>> = {
  [BiometryType.touchId]: BiometryKind.TOUCH_ID,
  [BiometryType.faceId]: BiometryKind.FACE_ID,
  [BiometryType.fingerprintAuthentication]: BiometryKind.FINGERPRINT,
  [BiometryType.faceAuthentication]: BiometryKind.FACE_AUTHENTICATION,
  [BiometryType.irisAuthentication]: BiometryKind.IRIS_AUTHENTICATION,
};

/**
 * An incoming call or an ignored prompt also ends the verification. Like a tap on "Annuler", that is not a failed
 * check.
 */
const CANCELLATIONS: readonly BiometryErrorType[] = [
  BiometryErrorType.userCancel,
  BiometryErrorType.systemCancel,
  BiometryErrorType.appCancel,
];

/** The phone's finger or face recognition. */
@Injectable({ providedIn: 'root' })
export class NativeBiometrics {
  async checkAvailability(): Promise<BiometricAvailability> {
    const { isAvailable, biometryType, biometryTypes } = await BiometricAuth.checkBiometry();
    return { isAvailable, kind: biometryTypes.length > 1 ? BiometryKind.MULTIPLE : KINDS[biometryType] };
  }

  /** Rejects with the message "Cancel" when the verification was interrupted, and otherwise with the phone's error. */
  async verifyIdentity({ reason, title, cancelTitle, maxAttempts }: VerificationOptions): Promise<void> {
    // The plugin's TypeScript types omit this limit, but its Android code reads it.
    const options: AuthenticateOptions & { androidMaxAttempts: number } = {
      reason,
      androidTitle: title,
      cancelTitle,
      androidMaxAttempts: maxAttempts,
      // The prompt must not offer the phone's passcode, because the app has its own PIN.
      iosFallbackTitle: '',
    };
    try {
      await BiometricAuth.authenticate(options);
    } catch (failure) {
      throw CANCELLATIONS.includes((failure as BiometryError).code) ? new Error('Cancel') : failure;
    }
  }
}
