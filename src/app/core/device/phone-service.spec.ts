import { TestBed } from '@angular/core/testing';
import { BiometricAuth, BiometryType } from '@aparajita/capacitor-biometric-auth';
import { firstValueFrom, lastValueFrom } from 'rxjs';
import { BiometricType } from './biometric-type';
import { MobileDataService } from './mobile-data-service';
import { PhoneService } from './phone-service';

function phoneService(place: 'browser' | 'phone'): PhoneService {
  vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(place === 'phone');
  return TestBed.inject(PhoneService);
}

// In a browser the biometric plugin simulates a phone, and asks for confirmation in a browser dialog.
describe('PhoneService', () => {
  const OPTIONS = { reason: 'Pour continuer', title: 'Authentification', cancelTitle: 'Annuler' };

  beforeEach(async () => {
    await BiometricAuth.setBiometryType(BiometryType.fingerprintAuthentication);
    await BiometricAuth.setBiometryIsEnrolled(true);
  });
  afterEach(() => vi.unstubAllGlobals());

  it.each([
    [[BiometryType.fingerprintAuthentication], BiometricType.finger],
    [[BiometryType.touchId], BiometricType.finger],
    [[BiometryType.faceAuthentication, BiometryType.fingerprintAuthentication], BiometricType.finger],
    [[BiometryType.faceId], BiometricType.face],
    [[BiometryType.faceAuthentication], BiometricType.face],
    [[BiometryType.irisAuthentication], BiometricType.face],
  ])('maps the biometric kinds %j to the key %s', async (kinds, key) => {
    await BiometricAuth.setBiometryType(kinds);
    const phone = phoneService('phone');
    expect(await firstValueFrom(phone.areBiometricsAvailable())).toBe(true);
    expect(await firstValueFrom(phone.whichBiometricShouldBeShown())).toBe(key);
  });

  it('offers no biometrics where none are known or none are set up', async () => {
    const phone = phoneService('phone');
    await BiometricAuth.setBiometryIsEnrolled(false);
    expect(await firstValueFrom(phone.areBiometricsAvailable())).toBe(false);
    await BiometricAuth.setBiometryType(BiometryType.none);
    expect(await firstValueFrom(phone.areBiometricsAvailable())).toBe(false);
    await expect(firstValueFrom(phone.whichBiometricShouldBeShown())).rejects.toThrow('No biometric method registered');
  });

  it('tells by a code why a verification has failed', async () => {
    const verify = () => lastValueFrom(phoneService('phone').verifyIdentity(OPTIONS));
    vi.stubGlobal('confirm', () => true);
    await expect(verify()).resolves.toBeUndefined();
    vi.stubGlobal('confirm', () => false);
    await expect(verify()).rejects.toMatchObject({ code: 'userCancel' });
    await BiometricAuth.setBiometryIsEnrolled(false);
    await expect(verify()).rejects.toMatchObject({ code: 'biometryNotEnrolled' });
  });

  it('reports a browser when it does not run on a phone', async () => {
    const browser = phoneService('browser');
    expect(await firstValueFrom(browser.areBiometricsAvailable())).toBe(false);
    expect(await browser.getAppVersion()).toBe('BROWSER');
    expect(await firstValueFrom(browser.getDeviceDataNameAndUUID())).toEqual({
      name: await browser.getDeviceName(),
      guid: expect.stringMatching(/^[\da-f-]{36}$/),
      firebaseToken: '',
      pushNotifications: [],
    });
  });
});
