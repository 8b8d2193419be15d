import { Injectable } from '@angular/core';
import {
  type AuthenticateOptions,
  BiometricAuth,
  type BiometryError,
  BiometryErrorType,
  BiometryType,
} from '@aparajita/capacitor-biometric-auth';

/** What a phone can recognise its owner by. */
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
  /** Absent when the phone names none. */
  kind?: BiometryKind;
}

export interface VerificationOptions {
  /** The text of the system's prompt. */
  reason: string;
  title: string;
  /** The button that leaves the prompt: Android would write it in English. */
  cancelTitle: string;
  /** After how many failed recognitions the system gives up. Its own limit counts when it is lower. */
  maxAttempts: number;
}

const KINDS: Partial<Record<BiometryType, BiometryKind>> = {
  [BiometryType.touchId]: BiometryKind.TOUCH_ID,
  [BiometryType.faceId]: BiometryKind.FACE_ID,
  [BiometryType.fingerprintAuthentication]: BiometryKind.FINGERPRINT,
  [BiometryType.faceAuthentication]: BiometryKind.FACE_AUTHENTICATION,
  [BiometryType.irisAuthentication]: BiometryKind.IRIS_AUTHENTICATION,
};

/** An incoming call or a prompt left alone ends the verification too; like the member's own "Annuler" it refuses nobody. */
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

  /** Fails with the message "Cancel" when the verification was broken off, else with the phone's own reason. */
  async verifyIdentity({ reason, title, cancelTitle, maxAttempts }: VerificationOptions): Promise<void> {
    // The plugin's types leave the limit out; its Android side reads it.
    const options: AuthenticateOptions & { androidMaxAttempts: number } = {
      reason,
      androidTitle: title,
      cancelTitle,
      androidMaxAttempts: maxAttempts,
      // No button for the phone's own code: the app has a code of its own.
      iosFallbackTitle: '',
    };
    try {
      await BiometricAuth.authenticate(options);
    } catch (failure) {
      throw CANCELLATIONS.includes((failure as BiometryError).code) ? new Error('Cancel') : failure;
    }
  }
}
