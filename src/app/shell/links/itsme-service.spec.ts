/*
 * Checks what a tap on the itsme sign-in leads to on a phone: the itsme app, the browser in its
 * place, or a maintenance message. The warning and alert classes that the service calls are real;
 * the fakes stand below them. So each test sets the active warnings first, launches, and then
 * reads which fake was called.
 */
import { TestBed } from '@angular/core/testing';
import { AlertController } from '@ionic/angular/standalone';
import { provideTranslateService } from '@ngx-translate/core';
import { of } from 'rxjs';
import { localConfiguration } from '@local/configuration';
import { ConstantsService } from '@core/config/constants-service';
import { MobileDataService } from '@core/device/mobile-data-service';
import { NativeLauncher } from '@core/device/native-launcher';
import { PhoneService } from '@core/device/phone-service';
import type { MaintenanceWarning } from '@core/model/warning/maintenance-warning';
import { ErrorCardsService } from '../modal-pages/error-cards-service';
import { ExpectedReturn } from '../session/expected-return';
import { WarningService } from '../warnings/warning-service';
import { ItsmeService } from './itsme-service';

describe('ItsmeService', () => {
  const openApp = vi.fn();
  const openBrowser = vi.spyOn(window, 'open').mockReturnValue(null);
  const createAlert = vi.fn(async () => ({ present: async () => undefined }));
  const warnings = vi.fn();

  beforeEach(() => {
    // These spies serve the whole suite, so their calls are wiped before each test. mockClear
    // keeps their behaviour: window.open still returns null.
    [openApp, openBrowser, createAlert, warnings].forEach(spy => spy.mockClear());
    TestBed.configureTestingModule({
      providers: [
        provideTranslateService(),
        { provide: AlertController, useValue: { create: createAlert } },
        { provide: ConstantsService, useValue: { configuration: localConfiguration('https://itsme.example') } },
        { provide: ErrorCardsService, useValue: {} },
        { provide: ExpectedReturn, useValue: { expectItsme: async () => '1-2' } },
        { provide: NativeLauncher, useValue: { open: openApp } },
        { provide: WarningService, useValue: { getActiveWarningsPage: warnings } },
      ],
    });
    // Without a real device, launchOnce goes to the password page and returns before it asks for
    // warnings.
    vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(true);
    vi.spyOn(TestBed.inject(PhoneService), 'getAppVersion').mockResolvedValue('7.2.0');
  });

  it.each([true, false])('opens the itsme app once, or the browser without it (%s)', async hasApp => {
    warnings.mockReturnValue(of([]));
    openApp.mockResolvedValue(hasApp);
    const itsmeService = TestBed.inject(ItsmeService);
    // Neither call is awaited, so the second finds the first still in `launch` and gets the same
    // promise.
    const taps = [itsmeService.launchItsMe(), itsmeService.launchItsMe()];
    expect(itsmeService.isBusy()).toBe(true);
    await Promise.all(taps);
    expect(itsmeService.isBusy()).toBe(false);
    expect(openApp).toHaveBeenCalledOnce();
    const address = openApp.mock.lastCall![0] as string;
    // encodeURI must have turned the braces and quotes into %7B and %22, and the state from
    // expectItsme must come last.
    expect(address).toMatch(/^https:\/\/itsme\.example\/itsme\?client_id=[^ "{}]*%7B%22userinfo%22[^ "{}]*&state=1-2$/);
    expect(openBrowser.mock.calls.map(([opened]) => opened)).toEqual(hasApp ? [] : [address]);
  });

  it('shows the message of the last maintenance warning, and does not open itsme', async () => {
    const warning = (customTitle: string, description = '') => ({ customTitle, description }) as MaintenanceWarning;
    // at(-1) picks the second warning; its empty description gives way to the general text.
    warnings.mockReturnValue(of([warning('Première'), warning('Entretien')]));
    await TestBed.inject(ItsmeService).launchItsMe();
    expect(createAlert).toHaveBeenCalledWith(
      expect.objectContaining({ header: 'Entretien', message: 'SHARED.ITSME-UNAVAILABLE' }),
    );
    expect(openApp).not.toHaveBeenCalled();
  });
});
