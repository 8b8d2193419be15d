import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import { ANNE } from '@local/national-numbers';
import type { KeloCoreModuleConfig } from '@core/config/kelo-core-module-config';
import { MobileDataService } from '@core/device/mobile-data-service';
import { PhoneService } from '@core/device/phone-service';
import { type TestGateway, useGateway } from './test-gateway';
import { ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE } from '@core/store/access-persistant-memory-shared-service';
import type { CurrentUser } from '@core/store/current-user';
import { StorageService } from '@core/store/storage-service';
import { LockState } from '@core/store/lock-state';
import { LoginService } from '@shell/session/login-service';

type Place = 'phone' | 'browser';

/** Gives each test of this `describe` a fresh app with this member signed in: `const gateway = useSignedInApp();`. */
export function useSignedInApp(niss = ANNE, place: Place = 'phone'): TestGateway {
  const gateway = useApp(place);
  beforeEach(() => signInWithItsme(gateway, niss));
  return gateway;
}

/** Gives each test of this `describe` a fresh app in which nobody is signed in. */
export function useApp(place: Place = 'phone'): TestGateway {
  const gateway = useGateway();
  beforeEach(() => startApp(gateway, place));
  return gateway;
}

/** Sets the app up on a new phone or in a browser, with its real storage. `changes` replace configuration values. */
export async function startApp(
  gateway: TestGateway,
  place: Place = 'phone',
  changes: Partial<KeloCoreModuleConfig> = {},
): Promise<void> {
  localStorage.clear();
  sessionStorage.clear();
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  await gateway.connect(changes);
  TestBed.configureTestingModule({
    providers: [
      { provide: ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE, useExisting: StorageService },
      provideIonicAngular(),
      provideTranslateService(),
    ],
  });
  vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(place === 'phone');
  // As on the sign-in page, whose reset ends the lock of the start.
  TestBed.inject(LockState).unlock();
}

/** Signs a member in with the code from the confirmation link on the stand-in's itsme page. */
export async function signInWithItsme(gateway: TestGateway, niss = ANNE): Promise<CurrentUser> {
  const [code, deviceId] = [await itsmeCode(gateway, niss), await TestBed.inject(PhoneService).getDeviceUUID()];
  return firstValueFrom(TestBed.inject(LoginService).logUserWithItsMeAndGetUserInformation(code, deviceId));
}

export async function itsmeCode(gateway: TestGateway, niss = ANNE): Promise<string> {
  const query = new URLSearchParams({ redirect_uri: 'https://portal-acc.velora.example/FR/Account/LogOn', niss });
  const page = await (await fetch(`${gateway.url}/itsme?${query}`)).text();
  return /\?code=(\w+)/.exec(page)![1];
}
