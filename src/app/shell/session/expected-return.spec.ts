import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import { MobileDataService } from '@core/device/mobile-data-service';
import { ExpectedReturn } from './expected-return';
import { MobileUserService } from './mobile-user-service';

const linkWith = (query: string) => `https://portal.velora.example/FR/Account/LogOn?code=abc${query}`;

/** The phone starts the app, which it may have ended while the member was with itsme. */
function start(): ExpectedReturn {
  TestBed.resetTestingModule();
  vi.stubGlobal('matchMedia', () => ({ matches: false }));
  vi.spyOn(TestBed.inject(MobileDataService), 'checkIfWeAreOnARealDevice').mockReturnValue(true);
  return TestBed.inject(ExpectedReturn);
}

describe('ExpectedReturn', () => {
  beforeEach(() => localStorage.clear());

  it('accepts the return from an itsme sign-in that the app started, once', async () => {
    const state = await start().expectItsme();
    const expectedReturn = start();
    for (const stranger of ['', '&state=', '&state=null', '&state=federal service', `&state=${state}0`]) {
      expect(await expectedReturn.isFromItsme(linkWith(stranger))).toBe(false);
    }
    expect(await expectedReturn.isFromFederalService()).toBe(false);
    expect(await expectedReturn.isFromItsme(linkWith(`&state=${state}`))).toBe(true);
    expect(await expectedReturn.isFromItsme(linkWith(`&state=${state}`))).toBe(false);
  });

  it('accepts the return from a federal sign-in that the app started, once', async () => {
    expect(await start().isFromFederalService()).toBe(false);
    await start().expectFederalService();
    const expectedReturn = start();
    expect([await expectedReturn.isFromFederalService(), await expectedReturn.isFromFederalService()]).toEqual([
      true,
      false,
    ]);
  });

  it('outlives the reset of the sign-in screen that is still running', async () => {
    const expectedReturn = start();
    const reset = firstValueFrom(TestBed.inject(MobileUserService).resetSettings());
    const state = await expectedReturn.expectItsme();
    await reset;
    expect(await expectedReturn.isFromItsme(linkWith(`&state=${state}`))).toBe(true);
  });
});
