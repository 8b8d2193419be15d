/*
 * Plays out a race between a write and the app lock: a request leaves, the lock comes over the
 * page, and the answer arrives before the lock, under it, or after the PIN. WRITES is the shared
 * table; the loop at the end turns each entry into a test, and three separate tests borrow a
 * refused entry to move the moment of the answer. Where a request is held, the order matters: hold
 * it before sending, wait until it has arrived, and release it at the chosen moment.
 */
import type { Page } from '@playwright/test';
import { lock } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { expectNoModal, expectRoute, modal, tap } from '../support/screen';
import { typePin } from '../support/sign-in';

// Each test signs in, locks and unlocks.
test.slow();

const FILE = '/personal-data/details';
const PAYMENT = '/personal-data/sma/sma-payment-details';
const BANK = '/personal-data/bank-accounts-details';
/**
 * Spread into the hold next to the match, so its keys must be ones that world.hold accepts.
 */
const REFUSED = { status: 409, code: 'CONFLICT' };

/**
 * The request text serves twice: as the match for the held request and as the source of a regular
 * expression that counts it afterwards. Without an answer the hold gets only the match; without a
 * told text the loop expects no card at all.
 */
interface Write {
  route: string;
  send: (page: Page) => Promise<unknown>;
  request: string;
  answer?: { status: number; code: string };
  /** What the member reads after the PIN. */
  told?: string | RegExp;
  /** Where they are then, and what is there. */
  end: [route: string, content?: RegExp];
}

/**
 * Takes the first textbox on the page, so it suits only rows whose editor puts the value there.
 * Filling replaces the old value, which needs no clearing first.
 */
async function changeValue(page: Page, row: RegExp, value: string): Promise<void> {
  await tap(page, row);
  await page.getByRole('textbox').first().fill(value);
  await tap(page, 'Valider');
}

/** What Anne sends, and the lock overtakes. */
const WRITES: Record<string, Write> = {
  'an appointment is cancelled': {
    route: '/i-rdv/contact-velora',
    send: async page => {
      await tap(page, '15:45');
      await tap(page, 'Annuler');
      await tap(page, 'Oui, annuler mon rendez-vous');
    },
    request: 'meetings/cancel',
    told: 'Votre rendez-vous a bien été annulé',
    end: ['/home'],
  },
  'a transfer is reported': {
    route: `${PAYMENT}?policyNum=0198240&coverages=dentalCoverage&communication=198240010143`,
    send: page => tap(page, "J'ai effectué le virement"),
    request: 'waitingTransfer',
    told: 'Virement signalé comme effectué',
    end: ['/home'],
  },
  'contact data for an appointment are saved': {
    route: '/contact-information',
    send: async page => {
      // Typing starts only once the form can be submitted as it stands.
      await expect(page.getByRole('button', { name: 'Valider' })).toBeEnabled();
      await page.getByLabel('Mobile').fill('0499112233');
      await tap(page, 'Valider');
    },
    request: 'PUT .*contacts',
    end: ['/i-rdv/subject'],
  },
  'a phone number is refused': {
    route: FILE,
    send: page => changeValue(page, /^Téléphone mobile/, '0499112233'),
    request: 'PUT .*contacts',
    answer: REFUSED,
    told: /Modifier.*Merci d'entrer un numéro valide/s,
    end: [FILE],
  },
  'a bank account is refused': {
    route: BANK,
    send: page => changeValue(page, /^BE68/, 'BE71096123456769'),
    request: 'bankaccounts',
    answer: REFUSED,
    told: 'Entrez un numéro de compte valide',
    end: [BANK],
  },
  'a question is refused': {
    route: '/demands/complaint-question-form',
    send: async page => {
      await page.getByRole('textbox', { name: 'Votre sujet' }).fill('Lunettes');
      // The next test looks for this same text after the unlock, so change both together.
      await page.getByRole('textbox', { name: 'Votre message' }).fill('Sont-elles remboursées ?');
      await tap(page, 'Valider');
    },
    request: 'web-requests',
    answer: REFUSED,
    told: 'Une erreur est survenue',
    end: ['/demands/complaint-question-form'],
  },
};

test('A question fails, and the lock closes the card that says so', async ({ page, phone, world }) => {
  const { route, send, request, end } = WRITES['a question is refused'];
  await page.clock.install();
  await openRoute(page, world, route, { phone });
  // Set after the page has opened and before the write is sent. The 500 takes the place of the
  // entry's own 409.
  await world.answer({ match: request, status: 500 });
  await send(page);
  await expect(modal(page)).toContainText("Le service n'est pas disponible pour le moment.");
  // Nobody dismisses the card first: the lock has to close it, and the failure is then told in
  // other words after the PIN.
  await lock(page, phone);
  await typePin(page);
  await expect(modal(page)).toContainText('Une erreur est survenue');
  await tap(page, 'OK');
  await expectRoute(page, ...end);
  // What the member typed must survive the failure, the lock and the card.
  await expect(page.getByRole('textbox', { name: 'Votre message' })).toHaveValue('Sont-elles remboursées ?');
});

test('A member who has read over the lock why a change failed is not told again', async ({ page, phone, world }) => {
  const { route, send, request, end } = WRITES['a phone number is refused'];
  await page.clock.install();
  await openRoute(page, world, route, { phone });
  const held = await world.hold({ match: request, status: 500 });
  await send(page);
  await held.arrived();
  await lock(page, phone);
  // The answer comes while the lock is up, so its card is read and dismissed before the PIN is
  // typed.
  await held.release();
  await tap(page, "C'est compris !");
  await expectNoModal(page);
  await typePin(page);
  await expectRoute(page, ...end);
});

test('A change is refused while the app is in the background, and the member learns it after the PIN', async ({
  page,
  phone,
  world,
}) => {
  const { route, send, request, answer, told, end } = WRITES['a phone number is refused'];
  await page.clock.install();
  await openRoute(page, world, route, { phone });
  const held = await world.hold({ match: request, ...answer });
  await send(page);
  await held.arrived();
  await phone.pause();
  await held.release();
  // This card is left open on purpose. In the test above it was dismissed and the PIN led straight
  // on; here it was not, so the same text must be there again after the unlock.
  await expect(modal(page)).toContainText(told!);
  await lock(page, phone);
  await typePin(page);
  await expect(modal(page)).toContainText(told!);
  await tap(page, "C'est compris !");
  await expectRoute(page, ...end);
  await expectNoModal(page);
});

// Each key is a clause that completes the test title.
for (const [what, { route, send, request, answer, told, end }] of Object.entries(WRITES)) {
  test(`Behind the lock ${what}, and the member learns it after the PIN`, async ({ page, phone, world }) => {
    await page.clock.install();
    await openRoute(page, world, route, { phone });
    const held = await world.hold({ match: request, ...answer });
    await send(page);
    await held.arrived();
    await lock(page, phone);
    await typePin(page);
    // Released only after the PIN, so the page that sent the write is no longer in front when its
    // answer comes.
    await held.release();
    if (told) {
      await expect(modal(page)).toContainText(told);
      // The message is read on the home page. Only its button leads to the end route, for example
      // back to the bank accounts after a refused number.
      await expect(page).toHaveURL(/\/home$/);
      // The label differs from card to card, so the button is taken by position.
      await modal(page).getByRole('button').last().click();
    }
    await expectRoute(page, ...end);
    await expectNoModal(page);
    // Unlocking must not send the write a second time.
    expect(await world.requests(new RegExp(request))).toHaveLength(1);
  });
}
