import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { firstValueFrom } from 'rxjs';
import type { KeloCoreModuleConfig } from '@core/config/kelo-core-module-config';
import { MobileDataService } from '@core/device/mobile-data-service';
import { PhoneService } from '@core/device/phone-service';
import type { TestGateway } from './test-gateway';
import { ACCESS_PERSISTANT_MEMORY_SHARED_SERVICE } from '@core/store/access-persistant-memory-shared-service';
import type { CurrentUser } from '@core/store/current-user';
import { StorageService } from '@core/store/storage-service';
import { LoginService } from '@shell/session/login-service';

export const ANNE = '85031500293';
/** Has not accepted the terms yet. */
export const EMMA = '99091806483';

/** For tests: the app on a new phone, or in a browser, with its real store. Call it before each test. */
export async function startApp(
  gateway: TestGateway,
  place: 'phone' | 'browser' = 'phone',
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
}

/** With itsme: the stand-in's page asks for confirmation, and its link brings the code. */
export async function signInWithItsme(gateway: TestGateway, niss = ANNE): Promise<CurrentUser> {
  const [code, deviceId] = [await itsmeCode(gateway, niss), await TestBed.inject(PhoneService).getDeviceUUID()];
  return firstValueFrom(TestBed.inject(LoginService).logUserWithItsMeAndGetUserInformation(code, deviceId));
}

export async function itsmeCode(gateway: TestGateway, niss = ANNE): Promise<string> {
  const query = new URLSearchParams({ redirect_uri: 'https://portal-acc.velora.example/FR/Account/LogOn', niss });
  const page = await (await fetch(`${gateway.url}/itsme?${query}`)).text();
  return /\?code=(\w+)/.exec(page)![1];
}
