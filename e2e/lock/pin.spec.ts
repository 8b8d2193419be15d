/*
 * Follows the PIN from its creation to unlocking, wrong tries, gateway failures, biometrics and
 * the lock after an absence. The key store of the test phone is both input and result:
 * rememberMember fills it before the unlock page opens, and storedOn reads what the app left
 * there. Answers of the gateway are steered through world, which must be told before the PIN that
 * triggers the request is typed. An emptied store is the mark of a member who is signed off, a PIN
 * still in it that of one who may try again.
 */
import type { Page } from '@playwright/test';
import { EMMA } from '../../local/national-numbers';
import { PORTAL } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { expectRoute } from '../support/screen';
import { goWithoutReload, PIN, rememberMember, removeFrom, signIn, storedOn, typePin } from '../support/sign-in';

/**
 * In milliseconds: 24 × 3,600,000 = 86,400,000.
 */
const DAY = 24 * 3_600_000;

/**
 * Gives a locator and checks nothing itself, so the caller must await an expectation on it. The
 * same text outside an alert doesn't count.
 */
const alertSays = (page: Page, text: string) => page.getByRole('alertdialog').getByText(text);
/**
 * The click waits for the alert to appear, so a test may answer without looking for the alert
 * first.
 */
const answer = (page: Page, button: string) =>
  page.getByRole('alertdialog').getByRole('button', { name: button }).click();
const unlockKey = (page: Page) => page.getByRole('button', { name: 'Déverrouiller avec votre empreinte' });

test.describe('Creating a PIN', () => {
  // The sign-in comes first, then both PIN entries are removed. Whatever the tests find under
  // those names was therefore written by the page under test.
  test.beforeEach(async ({ page, phone, world }) => {
    await signIn(page, phone, world);
    removeFrom(phone, 'pinCode', 'timeWhenPinCodeWasSaved');
    await goWithoutReload(page, '/create-pin-code');
  });

  test('the same code twice is kept, and opens the home page', async ({ page, phone }) => {
    await expect(page.getByRole('heading', { name: 'Créez un code pour vous reconnecter' })).toBeVisible();
    await expectUsableByAll(page);
    await typePin(page, '2580');
    await expect(page.getByRole('heading', { name: 'Confirmez votre code' })).toBeVisible();
    // The counter back at zero shows that the first code has been taken and the second round has
    // begun.
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
    // Read just before the second code, since that is the one that saves. The stored time may fall
    // in the same millisecond, hence greater or equal.
    const before = Date.now();
    await typePin(page, '2580');
    await expect(page).toHaveURL(/\/home$/);
    expect(storedOn(phone, 'pinCode')).toBe('2580');
    expect(Number(storedOn(phone, 'timeWhenPinCodeWasSaved'))).toBeGreaterThanOrEqual(before);
  });

  test('two codes that differ are explained, and the member begins again', async ({ page, phone }) => {
    await typePin(page, '2580');
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
    await typePin(page, '2581');
    await expect(alertSays(page, 'deux codes qui ne correspondent pas')).toBeVisible();
    // A key pressed behind the alert must not count: the pad has to start again at zero, not at
    // one.
    await page.keyboard.press('7');
    await answer(page, 'Recommencer');
    await expect(page.getByRole('heading', { name: 'Créez un code pour vous reconnecter' })).toBeVisible();
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
    // The first code alone must never reach the store.
    expect(storedOn(phone, 'pinCode')).toBeUndefined();
  });

  test('a phone that cannot store the code says so, and asks again', async ({ page, phone }) => {
    // Must be set before the second code, which is what makes the app store.
    phone.refuseToStore();
    await typePin(page, '2580');
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
    await typePin(page, '2580');
    await expect(page.getByRole('heading', { name: 'Une erreur est survenue' })).toBeVisible();
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page.getByRole('heading', { name: 'Créez un code pour vous reconnecter' })).toBeVisible();
    await expect(page.getByRole('button', { name: 'Ne pas utiliser la sécurité' })).toBeEnabled();
  });

  test('codes typed without a pause are compared too', async ({ page }) => {
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
    // Eight keys in one go leave the page no time to redraw between the codes. They must still be
    // split after the fourth, into 2580 and 2581; if keys were lost at the seam, no alert about a
    // difference would appear.
    await page.evaluate(() =>
      [...'25802581'].forEach(key => document.dispatchEvent(new KeyboardEvent('keydown', { key }))),
    );
    await answer(page, 'Recommencer');
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
  });

  test('a member who wants no PIN is warned, and may continue without one', async ({ page, phone }) => {
    const noSecurity = page.getByRole('button', { name: 'Ne pas utiliser la sécurité' });
    await noSecurity.click();
    // Double text on a small screen makes the warning hard to fit. The mouse is then put over the
    // alert so that the wheel scrolls the alert and not the page behind it, and the whole button
    // must come into view.
    const style = await page.addStyleTag({ content: 'html { font-size: 200% }' });
    await page.setViewportSize({ width: 360, height: 640 });
    await page.getByRole('alertdialog').hover();
    await page.mouse.wheel(0, 1000);
    await expect(page.getByRole('button', { name: 'Définir un code' })).toBeInViewport({ ratio: 1 });
    await style.evaluate(element => (element as Element).remove());
    await answer(page, 'Définir un code');
    // The first warning was closed by choosing to set a code, so it has to be opened again to try
    // the other way out.
    await noSecurity.click();
    await expect(alertSays(page, 'vous devrez vous reconnecter via itsme')).toBeVisible();
    await answer(page, 'Continuer');
    await expect(page).toHaveURL(/\/home$/);
    expect(storedOn(phone, 'pinCode')).toBeUndefined();
  });
});

test.describe('Unlocking with the PIN', () => {
  test('a wrong PIN shows a message; the right one renews the sign-in and opens the home page', async ({
    page,
    phone,
    world,
  }) => {
    const now = Date.now();
    await page.clock.setFixedTime(now);
    // One millisecond short of 30 days, the last moment at which the PIN is still accepted. The
    // clock stands still, so the age can't slip over the limit while the test runs.
    const savedAt = String(now - 30 * DAY + 1);
    await rememberMember(phone, world, { entries: { timeWhenPinCodeWasSaved: savedAt } });
    // Read before the page opens, to compare with the token that the unlock puts in its place.
    const refreshToken = storedOn(phone, 'refreshToken');
    await page.goto('/unlock');
    await typePin(page, '1235');
    await expect(alertSays(page, 'Mauvais code.')).toBeVisible();
    expect(storedOn(phone, 'numberOfWrongPinCode')).toBe('1');
    await answer(page, 'OK');

    await typePin(page);
    await expect(page).toHaveURL(/\/home$/);
    // The right PIN removes the count altogether; it doesn't set it to 0.
    expect(storedOn(phone, 'numberOfWrongPinCode')).toBeUndefined();
    expect(storedOn(phone, 'authenticationLevel')).toBe('bmid');
    expect(storedOn(phone, 'refreshToken')).not.toBe(refreshToken);
    // The unlock starts a new period of 30 days. The old time plus one day still lies some 29 days
    // back, so only a renewed time passes.
    expect(Number(storedOn(phone, 'timeWhenPinCodeWasSaved'))).toBeGreaterThan(Number(savedAt) + DAY);
  });

  test('each touch is one digit, also when two thumbs overlap', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    await page.goto('/unlock');
    // Without exact, a name that merely contains the digit would match as well.
    const key = (digit: string) => page.getByRole('button', { name: digit, exact: true });
    // The pad must have come to rest before it can be measured.
    await key('1').click({ trial: true });
    // Two fingers at once are beyond Playwright's own touchscreen, which only taps, so the events
    // go through the DevTools protocol. That ties this test to Chromium.
    const touchScreen = await page.context().newCDPSession(page);
    // The middle step puts two fingers down in one event. Together the steps give 1, 2, 3, 4, and
    // home opens only if each touch counted once and in order.
    for (const digits of ['1', '23', '4']) {
      const boxes = await Promise.all([...digits].map(digit => key(digit).boundingBox()));
      const touchPoints = boxes.map((box, id) => ({ x: box!.x + 40, y: box!.y + 40, id }));
      // A finger is never quite still: a shift of one pixel must remain a tap and not become a
      // swipe.
      const moved = touchPoints.map(point => ({ ...point, x: point.x + 1 }));
      await touchScreen.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
      await touchScreen.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: moved });
      // An empty list means that all fingers have been lifted.
      await touchScreen.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    }
    await expect(page).toHaveURL(/\/home$/);
  });

  test('a swipe that begins on a key scrolls a page that is too long, and types nothing', async ({
    page,
    phone,
    world,
  }) => {
    await rememberMember(phone, world);
    await page.setViewportSize({ width: 740, height: 360 });
    await page.goto('/unlock');
    const key = (digit: string) => page.getByRole('button', { name: digit, exact: true });
    await key('2').click({ trial: true });
    // Proves that the page is too long for this screen. If the key were in view already, the check
    // after the swipe would say nothing.
    await expect(key('0')).not.toBeInViewport({ ratio: 1 });
    const { x, y } = (await key('2').boundingBox())!;
    const touchScreen = await page.context().newCDPSession(page);
    // Each point is the distance the finger has moved up from its start, 40 pixels inside the key.
    // No points means that the finger is lifted.
    const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...points: number[]) =>
      touchScreen.send('Input.dispatchTouchEvent', {
        type,
        touchPoints: points.map(up => ({ x: x + 40, y: y + 40 - up })),
      });
    await touch('touchStart', 0);
    // Ten small moves, 20 to 200 pixels, make a swipe like that of a finger instead of one jump.
    for (let up = 20; up <= 200; up += 20) {
      await touch('touchMove', up);
    }
    await touch('touchEnd');
    await expect(key('0')).toBeInViewport({ ratio: 1 });
    await expect(page.getByText('0 chiffre sur 4')).toBeAttached();
  });

  test('a member who has not accepted the terms is taken to them, and stays signed in', async ({
    page,
    phone,
    world,
  }) => {
    await rememberMember(phone, world, { niss: EMMA });
    await page.goto('/unlock');
    await typePin(page);
    await expect(page).toHaveURL(/\/(home|terms-and-conditions)$/);
    // Signing off would have removed the PIN, so its presence shows that the member is still
    // signed in.
    expect(storedOn(phone, 'pinCode')).toBe(PIN);
  });

  test('five wrong PINs in a row sign the member off, also across restarts', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    for (const count of ['1', '2', '3', '4']) {
      // Loading the page anew stands for a restart. The count must come from the store to reach 2,
      // 3 and 4; kept in memory it would be 1 each time.
      await page.goto('/unlock');
      await typePin(page, '0000');
      await expect(alertSays(page, 'Mauvais code.')).toBeVisible();
      expect(storedOn(phone, 'numberOfWrongPinCode')).toBe(count);
    }
    // The loop leaves the fourth alert open, and it must go before the last try.
    await answer(page, 'OK');
    // The gateway answers late. Closing the app meanwhile must not give five new tries.
    const signOff = await world.hold({ match: 'token', times: 1 });
    await typePin(page, '0000');
    await expect(alertSays(page, "Vous avez effectué trop d'essais infructueux.")).toBeVisible();
    await signOff.arrived();
    // The sign-off is still waiting for its answer here, yet the PIN is already gone, so a restart
    // at this moment finds nothing to try against.
    expect(storedOn(phone, 'pinCode')).toBeUndefined();

    await signOff.release();
    await expect(page).toHaveURL(/\/its-me-login$/);
    await answer(page, 'OK');
    // The rest of the store is empty once the sign-off has been answered and the sign-in page is
    // there.
    expect([...phone.keyStore.keys()]).toEqual([]);
    expect(await world.requests(/^DELETE .*keloaccounts\/85031500293\/token/)).toHaveLength(1);
  });

  test('a PIN that is being checked can no longer be changed', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    await page.goto('/unlock');
    await typePin(page, '123');
    // The 5 completes the wrong code 1235. If the pad still listened, Backspace and 4 would turn
    // it into the right one; sent in one go, these keys arrive before the check can be over.
    await page.evaluate(() =>
      ['5', 'Backspace', '4'].forEach(key => document.dispatchEvent(new KeyboardEvent('keydown', { key }))),
    );
    await answer(page, 'OK');
    expect(storedOn(phone, 'numberOfWrongPinCode')).toBe('1');

    await typePin(page);
    await expect(page).toHaveURL(/\/home$/);
    // Only the right PIN asks the gateway for a token; the wrong one is turned down on the phone.
    expect(await world.requests(/^PUT .*token/)).toHaveLength(1);
  });

  test('after 30 days the member reads why they are signed off', async ({ page, phone, world }) => {
    // Exactly 30 days, and a little more by the time the page reads it. One millisecond less is
    // still accepted, as the first unlock test shows.
    await rememberMember(phone, world, { entries: { timeWhenPinCodeWasSaved: String(Date.now() - 30 * DAY) } });
    await page.goto('/unlock');
    await expect(page.getByText('Dernière connexion, il y a plus de 30 jours.')).toBeVisible();
    // Even the right PIN no longer helps: the member still ends at the sign-in page with an empty
    // store.
    await page.keyboard.type(PIN);
    await page.getByRole('button', { name: 'OK' }).click();
    await expect(page).toHaveURL(/\/its-me-login$/);
    expect([...phone.keyStore.keys()]).toEqual([]);
  });

  test('the back button closes an alert before it leaves the app, which stays locked', async ({
    page,
    phone,
    world,
  }) => {
    await rememberMember(phone, world);
    await page.goto('/unlock');
    await page.getByRole('button', { name: "Besoin d'aide ?" }).click();
    await expect(page.getByRole('alertdialog')).toBeVisible();
    await phone.pressBack();
    // Wait until the alert has left the page before looking at the calls; the first press may
    // close the alert and nothing more.
    await expect(page.locator('ion-alert')).toHaveCount(0);
    expect(phone.callsOf('App', 'exitApp')).toEqual([]);

    await phone.pressBack();
    // The call to leave comes some time after the press, so it is polled. The test phone only
    // records it, and the page stays open to show that it is still locked.
    await expect.poll(() => phone.callsOf('App', 'exitApp')).toHaveLength(1);
    await expectRoute(page, '/unlock');
  });

  test('a member who has forgotten the PIN signs off with the help button', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    await page.goto('/unlock');
    await page.getByRole('button', { name: "Besoin d'aide ?" }).click();
    // Cancelling must leave the member on the unlock page, where the help button works a second
    // time.
    await answer(page, 'Annuler');
    await page.getByRole('button', { name: "Besoin d'aide ?" }).click();
    await answer(page, 'Déconnexion');
    await expect(page).toHaveURL(/\/its-me-login$/);
    expect(storedOn(phone, 'pinCode')).toBeUndefined();
  });
});

test.describe('Unlocking when the gateway fails', () => {
  // A null status stands for a phone that is offline, where no answer comes at all.
  for (const [what, status, card] of [
    ['no connection', null, 'Problème de connexion'],
    ['an answer that does not come', 500, "Le service n'est pas disponible pour le moment."],
    ['a gateway in trouble', 503, "Le service n'est pas disponible pour le moment."],
  ] as const) {
    test(`${what}: the member reads what is wrong, and the PIN still works afterwards`, async ({
      page,
      phone,
      world,
    }) => {
      await rememberMember(phone, world);
      await page.goto('/unlock');
      // The page must be there before the connection goes, or it could not load.
      await expect(page.getByRole('button', { name: '0', exact: true })).toBeVisible();
      if (status) {
        // Fails once only, so the second PIN below gets the ordinary answer.
        await world.answer({ match: 'PUT .*token', times: 1, status, code: 'UNAVAILABLE' });
      } else {
        await phone.setOffline(true);
      }
      await typePin(page);
      await expect(page.getByText(card)).toBeVisible();
      await page.getByRole('button', { name: "C'est compris !" }).click();

      // Needed for the offline case and without effect for the other two, which never went
      // offline.
      await phone.setOffline(false);
      await typePin(page);
      await expect(page).toHaveURL(/\/home$/);
    });
  }

  for (const [status, card] of [
    [400, "Le service n'est pas disponible pour le moment."],
    [404, 'Une erreur est survenue'],
  ] as const) {
    test(`a proxy that refuses with a web page and a ${status} is no silent failure`, async ({
      page,
      phone,
      world,
    }) => {
      await rememberMember(phone, world);
      // The body is a web page where the app expects the gateway's own answer, and it comes on
      // each try, as no number of times is given.
      await world.answer({ match: 'PUT .*token', status, contentType: 'text/html', body: '<h1>Refused</h1>' });
      await page.goto('/unlock');
      await typePin(page);
      await expect(page.getByRole('heading', { name: card })).toBeVisible();
      // A refusal by a proxy says nothing about the member, so the PIN stays and can be tried
      // again.
      expect(storedOn(phone, 'pinCode')).toBe(PIN);
    });
  }

  test('a refused sign-in leads to the sign-in page, under a card that explains it', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    // This code does concern the member's session: unlike the failures above, it empties the store
    // and leads to the sign-in page.
    await world.answer({ match: 'PUT .*token', code: 'INV_SESSION' });
    await page.goto('/unlock');
    await typePin(page);
    await expect(page).toHaveURL(/\/its-me-login$/);
    expect([...phone.keyStore.keys()]).toEqual([]);
    await expect(page.locator('ion-modal')).toBeVisible();
  });
});

test.describe('Unlocking with biometrics', () => {
  test('a recognised fingerprint opens the home page', async ({ page, phone, world }) => {
    phone.biometry = 3;
    // Three wrong tries are on record. A fingerprint opens the app but leaves them there, so it
    // doesn't buy new tries for the PIN; only the right PIN clears the count.
    await rememberMember(phone, world, { entries: { numberOfWrongPinCode: '3' } });
    await page.goto('/unlock');
    await unlockKey(page).click();
    await expect(page).toHaveURL(/\/home$/);
    expect(storedOn(phone, 'numberOfWrongPinCode')).toBe('3');
  });

  // After these answers the PIN is no way out either: the store is emptied, as after too many
  // wrong tries.
  for (const code of ['biometryLockout', 'biometryNotEnrolled', 'passcodeNotSet']) {
    test(`a sensor that answers "${code}" signs the member off`, async ({ page, phone, world }) => {
      phone.biometry = 3;
      phone.biometricFailure = code;
      await rememberMember(phone, world);
      await page.goto('/unlock');
      await unlockKey(page).click();
      await expect(page).toHaveURL(/\/its-me-login$/);
      expect([...phone.keyStore.keys()]).toEqual([]);
    });
  }

  // The number is how many fingerprint keys remain. Only a sensor that is not available takes its
  // key away; after the other answers the member may try it again.
  for (const [code, keysLeft] of [
    ['userCancel', 1],
    ['systemCancel', 1],
    ['authenticationFailed', 1],
    ['biometryNotAvailable', 0],
  ] as const) {
    test(`after the answer "${code}" the member can still type the PIN`, async ({ page, phone, world }) => {
      phone.biometry = 3;
      phone.biometricFailure = code;
      await rememberMember(phone, world);
      await page.goto('/unlock');
      await unlockKey(page).click();
      // The first digit shows that the pad listens again after the sensor's answer. The remaining
      // three then complete the PIN.
      await typePin(page, '1');
      await expect(page.getByText('1 chiffre sur 4')).toBeAttached();
      await expect(unlockKey(page)).toHaveCount(keysLeft);
      await typePin(page, '234');
      await expect(page).toHaveURL(/\/home$/);
    });
  }

  test('a phone without biometrics shows no key for them', async ({ page, phone, world }) => {
    await rememberMember(phone, world);
    await page.goto('/unlock');
    // The phone answers in turn, so it has told of its biometrics before it gives the PIN to compare with.
    await typePin(page, '0000');
    await answer(page, 'OK');
    // The pad must be in sight before the missing key is looked for, since a page not yet drawn
    // has no such key either.
    await expect(page.getByRole('button', { name: '0', exact: true })).toBeVisible();
    await expect(page.getByRole('button', { name: /^Déverrouiller/ })).toHaveCount(0);
  });
});

test('after 900 seconds away a notification opens at once, after 901 the app is locked', async ({
  page,
  phone,
  world,
}) => {
  // A fixed time doesn't run on, so each break is exact however slow the machine is.
  let now = Date.now();
  await page.clock.setFixedTime(now);
  // The notification is tapped before the app resumes, so the app has a page to open at the very
  // moment it must decide whether to lock.
  const tapNotificationAfter = async (seconds: number) => {
    await phone.pause();
    // The seconds add up: the clock stands at 900 after the first break and at 1801 after the
    // second, while each break counts from its own pause.
    await page.clock.setFixedTime((now += seconds * 1000));
    await phone.tapNotification(`${PORTAL}redirect/refunds/refunds-list`);
    await phone.resume();
  };
  await signIn(page, phone, world);
  await expect(page.getByText("Léa n'est plus en ordre")).toBeVisible();

  await tapNotificationAfter(900);
  await expectRoute(page, '/refunds/refunds-list');
  await tapNotificationAfter(901);
  await expectRoute(page, '/unlock');
  await typePin(page);
  // The lock must remember where the notification led: the PIN opens that page and not home.
  await expectRoute(page, '/refunds/refunds-list');
});

test('the PIN can be typed on a keyboard and followed with a screen reader', async ({ page, phone, world }) => {
  await rememberMember(phone, world);
  await page.goto('/unlock');
  const status = page.getByRole('status').filter({ hasText: 'sur 4' });
  await expect(status).toHaveText('0 chiffre sur 4');
  // Three digits, minus one by Backspace and one by the key on the pad, leave the 1. The 234 typed
  // afterwards completes the right PIN, so both ways of deleting must take exactly one digit.
  await page.keyboard.type('199');
  await expect(status).toHaveText('3 chiffres sur 4');
  await expectUsableByAll(page);
  await page.keyboard.press('Backspace');
  await page.getByRole('button', { name: 'Effacer le dernier chiffre' }).click();
  await expect(status).toHaveText('1 chiffre sur 4');
  await page.keyboard.type('234');
  await expect(page).toHaveURL(/\/home$/);
});

test('with text at 200 % on a small phone every key stays in sight', async ({ page, phone, world }) => {
  phone.biometry = 3;
  await rememberMember(phone, world);
  await page.setViewportSize({ width: 360, height: 740 });
  await page.goto('/unlock');
  // Added after the page has opened, because loading a page discards styles put in before.
  await page.addStyleTag({ content: 'html { font-size: 200% }' });
  // With one digit typed, the delete key has something to delete when it is looked for.
  await typePin(page, '1');
  for (const key of ['1', '3', '0', 'Déverrouiller avec votre empreinte', 'Effacer le dernier chiffre']) {
    await expect(page.getByRole('button', { name: key, exact: true })).toBeInViewport({ ratio: 1 });
  }
});
