// The app's mapper imports Angular packages, which outside a build can only be loaded with the compiler.
import '@angular/compiler';
import type { Page } from '@playwright/test';
import { MAIN } from '../../local/bases';
import { localConfiguration } from '../../local/configuration';
import { ANNE } from '../../local/national-numbers';
import { MemberMapper } from '../../src/app/core/model/member/member-mapper';
import type { Dto } from '../../src/app/core/model/readers';
import type { Phone } from './phone';
import { goWithoutReload, rememberMember, signInWithItsme, storedOn, typePin } from './sign-in';

interface Visitor {
  /** Who is signed in: Anne unless stated. */
  niss?: string;
  /** Whose data the screens show, as if chosen in the family: the signed-in member unless stated. */
  selected?: string;
  /** The `phone` fixture; without it the app runs in a browser. */
  phone?: Phone;
}

/**
 * Opens a route with a member already signed in: `openRoute(page, world, '/home', { niss: JEAN, phone })`.
 * The app starts once, as after a reload, and has no earlier page to go back to. A phone starts locked, so there the
 * PIN is typed and the home page opens first, with its requests.
 */
export async function openRoute(
  page: Page,
  world: { url: string },
  route: string,
  { niss = ANNE, selected = niss, phone }: Visitor = {},
): Promise<void> {
  const token = await obtainToken(world, niss, phone);
  const user = await readUser(world.url, niss, token);
  const member = [user, ...user.dependentMembers].find(({ userId }) => userId === selected);
  if (!member) {
    throw new Error(`${selected} is not in the family of ${niss}.`);
  }
  // A phone keeps its tokens in the key store only.
  const tokens = phone ? {} : { accessToken: { data: token }, refreshToken: { data: '' } };
  await fillSessionStorage(page, { 'current-user': { ...user, ...tokens }, 'selected-member': member.userId });
  if (!phone) {
    await page.goto(route);
    return;
  }
  await page.goto('/unlock');
  await typePin(page);
  await page.locator('app-home').waitFor();
  await goWithoutReload(page, route);
}

async function obtainToken(world: { url: string }, niss: string, phone?: Phone): Promise<string> {
  if (!phone) {
    return (await signInWithItsme(world.url, niss, 'browser')).token;
  }
  await rememberMember(phone, world, { niss });
  return storedOn(phone, 'accessToken')!;
}

/** The record that `LoginService` keeps of the signed-in member. */
async function readUser(url: string, niss: string, token: string) {
  const headers = { authorization: `Bearer ${token}`, 'x-ibm-client-id': localConfiguration(url).DATA_POWER_CLIENT_ID };
  const read = async (path: string): Promise<Dto> => {
    const response = await fetch(url + MAIN + path, { headers });
    if (!response.ok) {
      throw new Error(`The gateway refused ${path}: ${await response.text()}`);
    }
    return response.json();
  };
  const [{ keloaccount }, { members }] = await Promise.all([read(`v2/keloaccounts/${niss}`), read('v2/members')]);
  const [member, ...dependentMembers] = (members.member as Dto[]).map(dto => MemberMapper.memberDtoToMemberData(dto)!);
  const { lastLoginDate, agreementDate, keloUserType, loginLevel } = keloaccount;
  const account = { lastLoginDate, agreementDate, keloUserType, loginLevel, accessTokenDate: new Date() };
  return { ...member, ...account, dependentMembers };
}

async function fillSessionStorage(page: Page, values: Record<string, unknown>): Promise<void> {
  // Session storage belongs to an origin, so the tab first opens a URL of the server that doesn't start the app.
  await page.goto('/local/telemetry');
  await page.evaluate(
    entries => entries.forEach(([key, value]) => sessionStorage.setItem(key, JSON.stringify(value))),
    Object.entries(values),
  );
}
