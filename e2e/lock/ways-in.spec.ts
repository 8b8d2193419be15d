import type { Page } from '@playwright/test';
import { ANNE, EMMA } from '../../local/national-numbers';
import type { StandIns } from '../../local/stand-ins';
import { LONG_BREAK, PORTAL, comeBackAfter, lock, moveClock } from '../support/absence';
import { expect, test } from '../support/app';
import { releaseAndWait, watchOpenedLinks } from '../support/outgoing';
import type { Phone } from '../support/phone';
import { expectNoModal, tap } from '../support/screen';
import { PIN, goWithoutReload, rememberMember, removeFrom, signIn, storedOn, typePin } from '../support/sign-in';

const HOUR = 3_600_000;

interface Scene {
  page: Page;
  phone: Phone;
  world: StandIns;
}

const pad = (page: Page) => page.locator('app-unlock app-code-pin');

async function openContactByErrorLink({ page, phone }: Scene): Promise<void> {
  await phone.openLink(`${PORTAL}its-me-login?error=x`);
  await tap(page, 'Contactez Velora');
  await expect(page.locator('app-contact').getByRole('button', { name: 'Envoyer un e-mail' })).toBeVisible();
}

async function openSignOffQuestion(page: Page): Promise<void> {
  await tap(page, 'Paramètres');
  await tap(page, 'Se déconnecter');
  await expect(page.getByRole('button', { name: 'Oui' })).toBeVisible();
}

/** Locks the app while a maintenance closes the unlock page. The maintenance is over once its warning shows. */
async function lockUnderWarning(scene: Scene, button: { action: string; target?: string }): Promise<void> {
  const [start, end] = [-24 * HOUR, 24 * HOUR].map(from => new Date(Date.now() + from).toISOString());
  const times = { startWarning: start, startMaintenance: start, endMaintenance: end };
  const actions = [{ ...button, contentText: 'Par ici' }];
  await scene.world.putCollection('warnings', [{ ...times, disabledPages: ['unlock'], actions }]);
  await comeBackAfter(scene.page, scene.phone, LONG_BREAK);
  await expect(scene.page.getByRole('button', { name: 'Par ici' })).toBeVisible();
  await scene.world.putCollection('warnings', []);
}

/** The unlock page is all there is. */
async function expectLocked({ page, phone }: Scene): Promise<void> {
  await expect(page).toHaveURL(/\/unlock$/);
  await expect(pad(page)).toBeVisible();
  await expect(page.locator('ion-router-outlet > .ion-page')).toHaveCount(1);
  await expect(page.locator('ion-modal, ion-alert, ion-action-sheet')).toHaveCount(0);
  expect(storedOn(phone, 'pinCode')).toBe(PIN);
}

const CANCELLED = 'User cancelled photos app';

async function openPhotoLibrary(page: Page, phone: Phone): Promise<void> {
  await goWithoutReload(page, '/gallery/file-upload');
  await page
    .getByRole('button', { name: /^Ajouter/ })
    .first()
    .click();
  await tap(page, 'Photothèque');
  await expect.poll(() => phone.callsOf('Camera', 'getPhoto')).toHaveLength(1);
}

async function openPdf(page: Page, phone: Phone): Promise<void> {
  await goWithoutReload(page, '/gallery/notices');
  await tap(page, 'Ouvrir un PDF');
  await expect.poll(() => phone.openedFiles).toHaveLength(1);
}

/** Each begins on Anne's home page. */
const WAYS_IN: Record<string, (scene: Scene) => Promise<unknown>> = {
  'the contact page of an error link, then home': async scene => {
    await lock(scene.page, scene.phone);
    await openContactByErrorLink(scene);
    await goWithoutReload(scene.page, '/home');
  },
  'the same after a cold start, then the terms': async scene => {
    await scene.phone.restart();
    await scene.page.clock.fastForward(6000);
    await expect(pad(scene.page)).toBeVisible();
    await openContactByErrorLink(scene);
    await goWithoutReload(scene.page, '/terms-and-conditions');
  },
  'two quick taps on "Fermer" of an error card': async scene => {
    await lock(scene.page, scene.phone);
    await scene.phone.openLink(`${PORTAL}error`);
    await tapCloseTwice(scene.page);
  },
  'one step back in the history': async scene => {
    await lock(scene.page, scene.phone);
    await scene.page.goBack();
  },
  'a step in the history to the sign-in page, which would erase the PIN': async scene => {
    await lock(scene.page, scene.phone);
    await goWithoutReload(scene.page, '/its-me-login');
  },
  'the page that chooses a new PIN': async scene => {
    await lock(scene.page, scene.phone);
    await goWithoutReload(scene.page, '/create-pin-code');
  },
  'the unlock page of an open app, then a step back': async ({ page }) => {
    await tap(page, 'Paramètres');
    await expect(page).toHaveURL(/app-settings/);
    await goWithoutReload(page, '/unlock');
    await expect(pad(page)).toBeVisible();
    await page.goBack();
  },
  'the CONTACT button of a warning, then home': async scene => {
    await lockUnderWarning(scene, { action: 'CONTACT' });
    await tap(scene.page, 'Par ici');
    await expect(scene.page).toHaveURL(/\/contact$/);
    await goWithoutReload(scene.page, '/home');
  },
  'the NAVIGATE button of a warning': async scene => {
    await lockUnderWarning(scene, { action: 'NAVIGATE', target: '/home' });
    await tap(scene.page, 'Par ici');
  },
  'the MODAL button of a warning': async scene => {
    await lockUnderWarning(scene, { action: 'MODAL', target: '/refunds/refunds-list' });
    await tap(scene.page, 'Par ici');
  },
  'a link over a warning': async scene => {
    await lockUnderWarning(scene, { action: 'CONTACT' });
    await scene.phone.openLink(`${PORTAL}redirect/refunds/refunds-list`);
    await comeBackAfter(scene.page, scene.phone, 1000);
    await tap(scene.page, "C'est compris !");
    await expectLocked(scene);
    expect(await scene.world.requests(/refunds\?/)).toEqual([]);
    // This link takes the place of the one that waits.
    await scene.phone.openLink(`${PORTAL}redirect/home`);
  },
  'a reload on an inner page': ({ page }) => page.goto('/refunds/refunds-list'),
  'a reload without session storage': async ({ page }) => {
    await page.evaluate(() => sessionStorage.clear());
    await page.reload();
  },
  'a reload on an unknown page': ({ page }) => page.goto('/nowhere'),
  'a clock that is put back': scene => comeBackAfter(scene.page, scene.phone, -HOUR),
  'an error link over an open modal': async scene => {
    await openSignOffQuestion(scene.page);
    await scene.phone.openLink(`${PORTAL}error`);
    await expect(scene.page.locator('app-error-tags')).toBeVisible();
    await lock(scene.page, scene.phone);
  },
  'the photo library, left open for long': async ({ page, phone }) => {
    let close = () => {};
    phone.on('Camera', 'getPhoto', () => new Promise((_, refuse) => (close = () => refuse(new Error(CANCELLED)))));
    await openPhotoLibrary(page, phone);
    await moveClock(page, LONG_BREAK);
    close();
  },
  '"Réessayer", an hour after the right PIN was typed': scene => retryUnlock(scene, () => moveClock(scene.page, HOUR)),
  'the same with the clock put back': scene =>
    retryUnlock(scene, async () => {
      await scene.page.clock.fastForward(HOUR);
      await moveClock(scene.page, -HOUR);
    }),
  'the contact page, with a matrix parameter and a query on the way home': async scene => {
    await lock(scene.page, scene.phone);
    await openContactByErrorLink(scene);
    await goWithoutReload(scene.page, '/home;unlock=1?next=/unlock#/contact');
  },
  'an open page with home in a second outlet': async scene => {
    await lock(scene.page, scene.phone);
    await goWithoutReload(scene.page, '/home(other:contact)');
  },
  'a return from itsme or the federal service that nobody waits for': async scene => {
    await lock(scene.page, scene.phone);
    await scene.phone.openLink(`${PORTAL}its-me-login?code=a&refreshtoken=b`);
    await scene.phone.openLink(`${PORTAL}its-me-login?code=a&state=null`);
    await scene.page.goBack();
  },
};

/** The member types the right PIN, the gateway fails, and the card that says so stays while the phone lies idle. */
async function retryUnlock(scene: Scene, letTimePass: () => Promise<void>): Promise<void> {
  const { page, phone, world } = scene;
  await lock(scene.page, scene.phone);
  await world.answer({ match: 'PUT .*token', times: 1, status: 500 });
  await typePin(page);
  await expect(page.getByRole('button', { name: 'Réessayer' })).toBeVisible();
  await phone.pause();
  await letTimePass();
  await phone.resume();
  await tap(page, 'Réessayer');
  await expect(pad(page).getByRole('button', { name: '1', exact: true })).toBeEnabled();
}

/** The second tap comes while the modal slides away. */
async function tapCloseTwice(page: Page): Promise<void> {
  const close = page.locator('ion-modal app-nav-bar-details ion-button');
  await close.evaluate(async (button: HTMLElement) => {
    const isClosing = button.closest('ion-modal')!.onWillDismiss();
    button.click();
    await isClosing;
    button.click();
  });
}

test.beforeEach(({ page }) => page.clock.install());

test.describe('Nobody gets past the lock by', () => {
  for (const [name, attempt] of Object.entries(WAYS_IN)) {
    test(name, async ({ page, phone, world }) => {
      test.slow();
      await signIn(page, phone, world);
      await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
      await attempt({ page, phone, world });
      await expectLocked({ page, phone, world });

      await typePin(page);
      await expect(page.locator('app-home')).toBeAttached();
      // Home has loaded its cards before the lock and after the PIN, and not in between.
      await expect.poll(() => world.requests(/hometiles/)).toHaveLength(2);
    });
  }
});

test.describe('An iPhone locks behind', () => {
  for (const [what, open] of [
    ['its photo library', openPhotoLibrary],
    ['a PDF', openPdf],
  ] as const) {
    test(`${what} that the member has left open`, async ({ page, iphone, world }) => {
      iphone.on('Camera', 'getPhoto', () => new Promise(() => {}));
      await signIn(page, iphone, world);
      await open(page, iphone);
      await comeBackAfter(page, iphone, LONG_BREAK);
      await expectLocked({ page, phone: iphone, world });
      await typePin(page);
      await expect(page.locator('app-home')).toBeVisible();
    });
  }
});

test.describe('An answer that comes after the lock', () => {
  test('to the acceptance of the terms opens nothing, and still counts', async ({ page, phone, world }) => {
    await rememberMember(phone, world, { niss: EMMA });
    await page.goto('/unlock');
    await typePin(page);
    const acceptance = await world.hold({ match: 'agreement-date' });
    await page.getByRole('button', { name: 'Accepter', exact: true }).click();
    await acceptance.arrived();
    await lock(page, phone);
    await releaseAndWait(page, acceptance, /v2\/members$/);
    await page.goBack();
    await expectLocked({ page, phone, world });

    await typePin(page);
    await expect(page).toHaveURL(/\/onboarding\/welcome$/);
  });

  test('opens no PDF', async ({ page, phone, world }) => {
    await signIn(page, phone, world);
    await goWithoutReload(page, '/gallery/notices');
    await page.getByRole('button', { name: 'Ouvrir un PDF' }).waitFor();
    await page.evaluate(holdFileWrites);
    await tap(page, 'Ouvrir un PDF');
    await lock(page, phone);
    await page.evaluate(() => dispatchEvent(new Event('writeFiles')));
    await expect.poll(() => phone.files.size).toBe(1);
    await typePin(page, '0000');
    await expect(page.getByText('Mauvais code.')).toBeVisible();
    expect(phone.openedFiles).toEqual([]);
  });
});

/** Runs in the page: the phone writes no file before the event "writeFiles". */
function holdFileWrites(): void {
  const page = window as never as { callPhone: (...call: unknown[]) => Promise<unknown> };
  const { callPhone } = page;
  const isReleased = new Promise(resolve => addEventListener('writeFiles', resolve));
  page.callPhone = (...call) =>
    call[1] === 'writeFile' ? isReleased.then(() => callPhone(...call)) : callPhone(...call);
}

test('an alert closes with the lock, and a late one does not stay', async ({ page, phone, world }) => {
  const openAlert = () =>
    page.evaluate(async () => {
      const alert = Object.assign(document.createElement('ion-alert'), { message: 'Anne Dupont', hasController: true });
      document.querySelector('ion-app')!.append(alert);
      await alert.present();
    });
  await signIn(page, phone, world);
  await openAlert();
  await lock(page, phone);
  await expectLocked({ page, phone, world });
  await openAlert();
  await expectLocked({ page, phone, world });
});

test('the contact page of a locked app shows and sends nothing of the member', async ({ page, phone, world }) => {
  const links = await watchOpenedLinks(page);
  const events = () => page.evaluate(() => (window as never as { dataLayer?: unknown[] }).dataLayer?.length);
  await rememberMember(phone, world, { entries: { analytics: 'SEND_ANALYTICS' } });
  await page.goto('/unlock');
  await typePin(page);
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
  await lock(page, phone);
  const eventsBefore = await events();

  await openContactByErrorLink({ page, phone, world });
  await tap(page, 'Envoyer un e-mail');
  await expect.poll(() => links).toHaveLength(1);
  expect(links[0]).not.toContain(ANNE);
  expect(await events()).toBe(eventsBefore);
  await tap(page, 'Retour');
  await expectLocked({ page, phone, world });
});

test.describe('Without a PIN, after a long absence', () => {
  const SIGN_OFF_ENDS: Record<string, (page: Page, signOff: { release(): Promise<unknown> }) => Promise<unknown>> = {
    'the gateway answers': (_, signOff) => signOff.release(),
    'a step in the history overtakes it': page => goWithoutReload(page, '/app-settings'),
  };
  for (const [name, end] of Object.entries(SIGN_OFF_ENDS)) {
    test(`home is hidden during the sign-off, and never shows again when ${name}`, async ({ page, phone, world }) => {
      await signIn(page, phone, world);
      await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
      removeFrom(phone, 'pinCode');
      const signOff = await world.hold({ match: 'DELETE .*token' });
      await comeBackAfter(page, phone, LONG_BREAK);
      await signOff.arrived();
      await expect(page.getByText("Léa n'est plus en ordre")).toBeHidden();

      const home = await page.locator('app-home').evaluateHandle(watchIfShown);
      await end(page, signOff);
      await expect(page).toHaveURL(/\/its-me-login$/);
      await expect(page.locator('app-home')).toHaveCount(0);
      expect(await home.jsonValue()).toEqual({ wasShown: false });
    });
  }

  for (const route of ['/create-pin-code', '/terms-and-conditions']) {
    test(`nobody finishes the sign-in that a member has left on ${route}`, async ({ page, phone, world }) => {
      await signIn(page, phone, world);
      removeFrom(phone, 'pinCode');
      await goWithoutReload(page, route);
      await expect(page.locator(`app-${route.slice(1)}`)).toBeVisible();
      await comeBackAfter(page, phone, LONG_BREAK);
      await expect(page).toHaveURL(/\/its-me-login$/);
      expect(storedOn(phone, 'refreshToken')).toBeUndefined();
    });
  }
});

/** Runs in the page: notes whether the element is ever displayed, however briefly. */
function watchIfShown(element: Element): { wasShown: boolean } {
  const seen = { wasShown: false };
  const observer = new MutationObserver(() => (seen.wasShown ||= element.checkVisibility()));
  observer.observe(document.body, { attributes: true, childList: true, subtree: true });
  return seen;
}

test('a phone that cannot store the count of wrong PINs gives no endless tries', async ({ page, phone, world }) => {
  await rememberMember(phone, world);
  await page.goto('/unlock');
  phone.refuseToStore();
  await typePin(page, '0000');
  await expect(page).toHaveURL(/\/its-me-login$/);
  expect(storedOn(phone, 'pinCode')).toBeUndefined();
});

test('an unknown address signs the member off and leaves no page of theirs', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();
  await goWithoutReload(page, '/nowhere');
  await expect(page).toHaveURL(/\/its-me-login$/);
  await expect(page.locator('app-home')).toHaveCount(0);
});

test('a second tap on "Fermer" leaves the page under the modal where it is', async ({ page, phone, world }) => {
  await signIn(page, phone, world);
  await tap(page, 'Paramètres');
  await expect(page).toHaveURL(/app-settings/);
  await phone.openLink(`${PORTAL}error`);
  await tapCloseTwice(page);
  await expectNoModal(page);
  await expect(page).toHaveURL(/app-settings/);
});
