import { Injectable, inject } from '@angular/core';
import { type Observable, defer, forkJoin, map, of } from 'rxjs';
import { BiometricType } from './biometric-type';
import type { MobileDeviceData } from './mobile-device-data';
import { MobileDataService } from './mobile-data-service';
import { NativeApp } from './native-app';
import { BiometryKind, NativeBiometrics, type VerificationOptions } from './native-biometrics';
import { NativeDevice } from './native-device';

/** A phone with several kinds of biometrics shows the fingerprint key. Iris recognition shows the face key. */
const BIOMETRIC_TYPES: Readonly<Record<BiometryKind, BiometricType>> = {
  [BiometryKind.MULTIPLE]: BiometricType.finger,
  [BiometryKind.FINGERPRINT]: BiometricType.finger,
  [BiometryKind.TOUCH_ID]: BiometricType.finger,
  [BiometryKind.FACE_ID]: BiometricType.face,
  [BiometryKind.FACE_AUTHENTICATION]: BiometricType.face,
  [BiometryKind.IRIS_AUTHENTICATION]: BiometricType.face,
};

/** Reads information about the phone. Nothing is cached, and errors of the plugins are passed on to the caller. */
@Injectable({ providedIn: 'root' })
export class PhoneService {
  private readonly mobileDataService = inject(MobileDataService);
  private readonly nativeApp = inject(NativeApp);
  private readonly nativeBiometrics = inject(NativeBiometrics);
  private readonly nativeDevice = inject(NativeDevice);

  areBiometricsAvailable(): Observable<boolean> {
    if (!this.mobileDataService.checkIfWeAreOnARealDevice()) {
      return of(false);
    }
    return defer(() => this.nativeBiometrics.checkAvailability()).pipe(
      map(({ isAvailable, kind }) => isAvailable && kind !== undefined),
    );
  }

  whichBiometricShouldBeShown(): Observable<BiometricType> {
    return defer(() => this.nativeBiometrics.checkAvailability()).pipe(
      map(({ kind }) => {
        if (!kind) {
          throw new Error('No biometric method registered');
        }
        return BIOMETRIC_TYPES[kind];
      }),
    );
  }

  /** Completes when the member is recognised, and fails with a `BiometryErrorType` as its `code`. */
  verifyIdentity(options: VerificationOptions): Observable<void> {
    return defer(() => this.nativeBiometrics.verifyIdentity(options));
  }

  /** The result has no push token and no preferences. */
  getDeviceDataNameAndUUID(): Observable<MobileDeviceData> {
    return forkJoin({ name: defer(() => this.getDeviceName()), guid: defer(() => this.getDeviceUUID()) }).pipe(
      map(device => ({ ...device, firebaseToken: '', pushNotifications: [] })),
    );
  }

  getDeviceUUID(): Promise<string> {
    return this.nativeDevice.getIdentifier();
  }

  async getDeviceName(): Promise<string> {
    return (await this.nativeDevice.getInformation()).model;
  }

  async getAndroidSDKVersion(): Promise<number | undefined> {
    return (await this.nativeDevice.getInformation()).androidSDKVersion;
  }

  async getiOSVersion(): Promise<number | undefined> {
    return (await this.nativeDevice.getInformation()).iOSVersion;
  }

  async getOSVersion(): Promise<string> {
    return (await this.nativeDevice.getInformation()).osVersion;
  }

  async getAppVersion(): Promise<string> {
    return this.mobileDataService.checkIfWeAreOnARealDevice() ? this.nativeApp.getVersion() : 'BROWSER';
  }
}
