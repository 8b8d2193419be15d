import type { Page } from '@playwright/test';
import { WAL } from '../../local/bases';
import { localConfiguration } from '../../local/configuration';
import { ANNE } from '../../local/national-numbers';
import { LOCAL_ACCESS_CODE_PREFIX, accessCodeOf } from '../../src/app/core/config/access-code';
import { decipher, encipher } from '../../src/app/core/store/open-ssl-cipher';
import { expect } from './app';
import type { Phone } from './phone';

export const PIN = '1234';

/** The code changes at midnight, also during a run of the tests. */
export const accessCode = () => accessCodeOf(new Date(), LOCAL_ACCESS_CODE_PREFIX);

/** The prefix that the secure-storage plugin gives each key. */
const PREFIX = 'capacitor-storage_';

/**
 * Prepares the phone of a member who signed in with itsme earlier, chose a PIN and refused analytics. The stored tokens
 * are valid at the stand-in gateway. `entries` add to or replace what the app has stored, such as `{ numberOfWrongPinCode: '3' }`.
 */
export async function rememberMember(
  phone: Phone,
  world: { url: string },
  { niss = ANNE, entries = {} }: { niss?: string; entries?: Record<string, string> } = {},
): Promise<void> {
  const { token, refreshToken } = await signInWithItsme(world.url, niss, phone.identifier);
  const store = {
    accessToken: token,
    refreshToken,
    pinCode: PIN,
    timeWhenPinCodeWasSaved: String(Date.now()),
    analytics: 'NO_ANALYTICS',
  };
  phone.preferences.set('keyStoreIsInUse', 'true');
  for (const [key, value] of Object.entries({ ...store, ...entries })) {
    phone.keyStore.set(PREFIX + key, encipher(value, phone.identifier));
  }
}

/** The deciphered value that the app has stored on the phone under this key. */
export function storedOn(phone: Phone, key: string): string | undefined {
  const value = phone.keyStore.get(PREFIX + key);
  return value && decipher(value, phone.identifier);
}

export function removeFrom(phone: Phone, ...keys: string[]): void {
  keys.forEach(key => phone.keyStore.delete(PREFIX + key));
}

export async function typePin(page: Page, pin = PIN): Promise<void> {
  for (const digit of pin) {
    await page.getByRole('button', { name: digit, exact: true }).click();
  }
}

/** Begins a test with a signed-in member on a phone, on the home page. */
export async function signIn(page: Page, phone: Phone, world: { url: string }, niss = ANNE): Promise<void> {
  await rememberMember(phone, world, { niss });
  await page.goto('/unlock');
  await typePin(page);
  await expect(page).toHaveURL(/\/home$/);
}

/** Goes to a route through the history. `page.goto` would reload the app, which locks it on a phone. */
export async function goWithoutReload(page: Page, route: string): Promise<void> {
  await page.evaluate(url => {
    history.pushState(null, '', url);
    dispatchEvent(new PopStateEvent('popstate'));
  }, route);
}

/**
 * Confirms on the identity provider's page, as Anne or as the member named in `somebodyElse`, and then opens the link
 * that leads back to the app.
 */
export async function confirmIdentity(page: Page, phone: Phone, address: unknown, somebodyElse = ''): Promise<void> {
  const otherApp = await page.context().newPage();
  await otherApp.goto(String(address));
  if (somebodyElse) {
    await otherApp.getByRole('link', { name: somebodyElse }).click();
    await otherApp.getByText(`Bonjour ${somebodyElse}`).waitFor();
  }
  const link = await otherApp.getByRole('link', { name: 'Confirmer' }).getAttribute('href');
  await otherApp.close();
  await phone.openLink(link!);
}

/** Fills in the sign-in screen of a browser. */
export async function signInWithPassword(page: Page, niss = ANNE): Promise<void> {
  await page.goto('/password-login');
  await page.getByLabel('Numéro national').pressSequentially(niss);
  // The focus moves to the next field once the number is complete.
  await page.keyboard.type('velora');
  await page.keyboard.press('Enter');
  await page.keyboard.type(accessCode());
  await page.keyboard.press('Enter');
}

/** Gets a member's tokens from the stand-ins, without the app. */
export async function signInWithItsme(
  url: string,
  niss: string,
  deviceId: string,
): Promise<{ token: string; refreshToken: string }> {
  const { ITS_ME, DATA_POWER_CLIENT_ID } = localConfiguration(url);
  const page = await (await fetch(`${ITS_ME}&niss=${niss}`)).text();
  const code = /[?]code=(\w+)/.exec(page)![1];
  const answer = await fetch(`${url}${WAL}v3/itsmeaccounts/00000000000/token`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', 'x-ibm-client-id': DATA_POWER_CLIENT_ID },
    body: JSON.stringify({ itsmeAccount: { code, deviceId, source: 'Mobile' } }),
  });
  return answer.json();
}
