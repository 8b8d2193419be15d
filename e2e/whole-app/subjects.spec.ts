/*
 * Checks that a page is still about the same person or subject after the member has left it and
 * come back, by the back arrow, a swipe, the browser's buttons or the PIN. Tables give the roads,
 * and tests loop over them with one `test.step` per entry, so that a failure names its case. Many
 * routes are the same for each member of the family, so the pattern of a stop, more than its
 * address, proves whom a page is about. Where a loop signs in once, each round has to end at home,
 * because the next road starts there.
 */
import type { Page } from '@playwright/test';
import { CHLOE, LUCAS, NADIA, PAUL, SOPHIE } from '../../local/national-numbers';
import { lock, tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import type { Phone } from '../support/phone';
import { tapBoth } from '../support/quick-taps';
import { expectRoute, pagesOnScreen, pathOf, press, shown } from '../support/screen';
import { goWithoutReload, signIn, typePin } from '../support/sign-in';
import { swipeBack, withAndWithoutAnimations } from '../support/swipe';
import {
  CHLOES_FORM,
  CHLOE_DECLARES,
  INCAPACITY,
  MEDICAL_FILE,
  MENU,
  NADIAS_CARD,
  PAULS_BIM_STATUS,
  PAUL_BOOKS,
  PAYMENTS,
  SOPHIES_ACCOUNTS,
} from './stops';
import { type Stop, expectHome, goBackThrough, goBackTo, goThrough } from './walk';

// Each test walks several roads after one sign-in.
test.slow();

/**
 * The family page comes first, so `slice(0, 1)` gives the way to the list of members without
 * opening Paul's file.
 */
const PAULS_FILE: Stop[] = [MENU.family, ['Paul Vasseur', '/personal-data/details', /Paul Vasseur.*SES COUVERTURES/s]];
/**
 * Opens the medical file of Chloé. Paired with pages about someone or something else, it shows up
 * a page that takes over the subject of the notification.
 */
const ABOUT_CHLOE = `medicalglobalreport-ended/${CHLOE}`;

/** The way to a page, and the link of a notification that is about something else. */
const PAGES: Record<string, [way: Stop[], notification: string]> = {
  'the file of a member of the family': [PAULS_FILE, ABOUT_CHLOE],
  'the BIM status': [PAULS_BIM_STATUS, ABOUT_CHLOE],
  'the contact data of a booking': [PAUL_BOOKS, ABOUT_CHLOE],
  'the contact data of a declaration': [CHLOE_DECLARES, `medicalglobalreport-ended/${NADIA}`],
  'the bank data': [SOPHIES_ACCOUNTS, ABOUT_CHLOE],
  'a refund form of a child': [CHLOES_FORM, `medicalglobalreport-warning/${PAUL}`],
  'an incapacity file': [[MENU.care, ['Invalidité', INCAPACITY, /Vous êtes en\s*Invalidité/]], 'indemCitKoWarn/5009'],
  'a refused certificate': [
    [['Problème de certificat', '/indemnity/explanation-certificate-refused', /Diagnostic manquant/]],
    'indemLiassOkTL/5004',
  ],
  "a child's European card": [
    [
      MENU.documents,
      ["Carte européenne d'assurance maladie", '/abroad-vacation/members-list-ceam', /Lucas Vasseur/],
      ['Lucas Vasseur', '/abroad-vacation/show-ceam-card', new RegExp(LUCAS)],
    ],
    ABOUT_CHLOE,
  ],
};

/** Leads through all these pages; after a notification each is to be about the same as before. */
async function expectSameAfterReturn(page: Page, phone: Phone, goBack: () => Promise<void>): Promise<void> {
  // The sign-in happens once, before this loop, so pages left over from one round would disturb
  // the next.
  for (const [name, [stops, notification]] of Object.entries(PAGES)) {
    await test.step(name, async () => {
      await goThrough(page, stops);
      await tapNotification(phone, notification);
      // Until the address changes, the old page may be the one page on screen: the count below
      // would pass too early, and going back would leave the stop itself. This needs a
      // notification that opens another address than the last stop does.
      await expect.poll(() => pathOf(page)).not.toBe(stops.at(-1)![1]);
      // A swipe does nothing while the next page is still arriving.
      await expect(pagesOnScreen(page)).toHaveCount(1);
      // The caller chooses the gesture, so that the back arrow and the swipe pass the same checks.
      await goBack();
      // The address alone would not do: `/personal-data/details` serves Sophie and Paul alike, and
      // `SES COUVERTURES` with Paul's name tells that it is his file.
      await expectRoute(page, stops.at(-1)![1], stops.at(-1)![2]);
      // Also checks the pages beneath. For Paul's file, the first tap must show the family page
      // and the second one home.
      await goBackThrough(page, stops);
    });
  }
}

test('After a notification the back arrow leads back to a page that is about the same as before', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await expectSameAfterReturn(page, phone, () => press(page, 'Retour'));
});

withAndWithoutAnimations(() => {
  test('After a notification a swipe leads back to a page that is about the same as before', async ({
    page,
    iphone,
    world,
  }) => {
    await signIn(page, iphone, world, SOPHIE);
    await expectSameAfterReturn(page, iphone, () => swipeBack(page));
  });

  // The swipe and the system's back button may count as one step together. From Paul's file that
  // leads to the family page; two steps would already end at home.
  test("The back gesture of an Android phone goes back one page, although it begins like the app's own swipe", async ({
    page,
    phone,
    world,
  }) => {
    await signIn(page, phone, world, SOPHIE);
    await goThrough(page, PAULS_FILE);
    await swipeBack(page);
    await phone.pressBack();
    await expectRoute(page, '/personal-data/me-and-my-family');
    // One more tap must reach home, which shows that the family page was not left on the stack
    // twice.
    await goBackThrough(page, PAULS_FILE.slice(0, 1));
  });
});

test('Going back while the next page still loads leads to a page that is about the same as before', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await goThrough(page, PAULS_FILE);
  await tapNotification(phone, ABOUT_CHLOE);
  await expectRoute(page, MEDICAL_FILE, /Chloé ne dispose/);
  // The first tap starts to open a page, and the second one goes back before it has arrived. The
  // medical file is about Chloé and the page beneath it about Paul, so the check that follows
  // tells whether the right one came back.
  await tapBoth(page.getByRole('button', { name: 'Comment faire' }), page.getByRole('button', { name: 'Retour' }));
  await expectRoute(page, '/personal-data/details', /Paul Vasseur/);
  await goBackThrough(page, PAULS_FILE);
});

test('A page that is opened anew shows what was chosen, or else stays as it was', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  // The second round opens the address that is already on screen, now with Nadia's number. The
  // route stays the same, so her name in the content is the proof that the page took up the new
  // choice.
  for (const [niss, content] of [
    [CHLOE, /Chloé ne dispose/],
    [NADIA, /Nadia ne dispose/],
  ] as const) {
    await tapNotification(phone, `medicalglobalreport-ended/${niss}`);
    await expectRoute(page, MEDICAL_FILE, content);
  }
  // One tap has to reach home although two notifications were opened: the page about Nadia took
  // the place of the one about Chloé instead of lying on top of it.
  await press(page, 'Retour');
  await expectHome(page);

  // A locator looks up its element anew at each use, so it can be made before the form is open and
  // still serves after the form has been covered and reopened.
  const message = page.getByRole('textbox', { name: 'Votre message' });
  await tapNotification(phone, 'redirect/demands/complaint-question-form');
  await message.fill('Bonjour');
  await tapNotification(phone, 'redirect/refunds/refunds-list');
  await expectRoute(page, '/refunds/refunds-list');
  // This link names no person or subject, so nothing new is chosen and the text typed before must
  // still be there.
  await tapNotification(phone, 'redirect/demands/complaint-question-form');
  await expect(message).toHaveValue('Bonjour');
});

/** The way to a page, and what it then opens with what it has read. */
const OPENERS: Record<string, [way: Stop[], next: Stop]> = {
  'the insurances': [
    [
      ...PAULS_FILE,
      ['Assurance Hospitalisation', '/personal-data/sma/insurance-details', /Paul bénéficie d'une assurance/],
    ],
    ['Voir mon contrat', '/personal-data/sma/contract-information', /0215090.*Plena 200/s],
  ],
  'the preferences': [
    [...PAULS_FILE, [/^Préférences de communication$/, '/personal-data/communication-preferences', /Documents légaux/]],
    ['Newsletter', '/personal-data/modify-communication-preferences', /nouvelles de Velora/],
  ],
  'the ceiling of the household': [
    [...PAULS_FILE, [/^MàF/, '/personal-data/maf/spending-limit', /798\.3/]],
    ['Voir le détail', '/personal-data/maf/maf-details', /798\.3 € \/ 745 €/],
  ],
  'the ISI+ card': [NADIAS_CARD, ['Scanner la carte', '/personal-data/isi/isi-codes', /Scanner la carte/]],
  'the payments': [
    [["Restez en ordre d'assurance", PAYMENTS, /Restez en ordre de paiement.*137\.9/s]],
    [
      'Assurance dentaire',
      '/personal-data/sma/hub-grouping-people-for-insurance',
      /Vous bénéficiez de votre\s+assurance dentaire/,
    ],
  ],
};

withAndWithoutAnimations(isAnimated => {
  test('On an iPhone a page opens the next one rightly after swipes and a notification', async ({
    page,
    iphone,
    world,
  }) => {
    await signIn(page, iphone, world, SOPHIE);
    for (const [name, [way, next]] of Object.entries(OPENERS)) {
      await test.step(name, async () => {
        await goThrough(page, way);
        // A swipe that is given up halfway must leave the page as it was. Waiting for a single
        // page on screen keeps the next tap from landing while the other one is still moving away.
        if (isAnimated) {
          await swipeBack(page, { isGivenUp: true });
          await expect(pagesOnScreen(page)).toHaveCount(1);
        }
        await goThrough(page, [next]);
        // Returns to the last stop of the way, from which the same next page is opened again after
        // the notification.
        await goBackTo(page, way);
        await tapNotification(iphone, ABOUT_CHLOE);
        await expectRoute(page, MEDICAL_FILE, /Chloé/);
        await swipeBack(page);
        // Opening it a second time shows that the page beneath still works with what it had read,
        // not with the data of Chloé's file.
        await goThrough(page, [next]);
        // Walks the whole road back. The ISI+ card has three stops on its way and one more opened
        // from there, so this makes four taps, the last one to home.
        await goBackThrough(page, [...way, next]);
      });
    }
  });
});

/** Two taps in a row on one page, and what opens. */
const QUICK_TAPS: Record<string, [way: Stop[], second: string, first: Stop]> = {
  'a member of the family': [PAULS_FILE.slice(0, 1), 'Chloé Vasseur', PAULS_FILE[1]],
  'an order': [
    [MENU.documents],
    "Certificat d'incapacité",
    ['Vignettes', '/demands/members-selection', /Demande de vignettes/],
  ],
};

test('A second tap while a page loads does not change what that page is about', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  for (const [name, [way, second, [first, route, content]]] of Object.entries(QUICK_TAPS)) {
    await test.step(name, async () => {
      await goThrough(page, way);
      // The first tap decides. With Paul tapped first and Chloé right after, the page that opens
      // must be Paul's file.
      await tapBoth(shown(page, first), shown(page, second));
      await expectRoute(page, route, content);
      await goBackThrough(page, [...way, [first, route, content]]);
    });
  }
});

test('After the PIN the same page opens, about the same', async ({ page, phone, world }) => {
  // Installed before the sign-in, so that the app runs on the clock that Playwright controls from
  // its start.
  await page.clock.install();
  await signIn(page, phone, world, SOPHIE);
  // Takes the way of each entry and leaves out its notification, as here the lock is what
  // interrupts.
  for (const [name, [stops]] of Object.entries(PAGES)) {
    await test.step(name, async () => {
      await goThrough(page, stops);
      await lock(page, phone);
      await typePin(page);
      await expectRoute(page, stops.at(-1)![1], stops.at(-1)![2]);
      // Goes home directly instead of walking back, so this test says nothing about the pages
      // beneath.
      await goWithoutReload(page, '/home');
      await expectHome(page);
    });
  }
});

/** The way to a page, a link that covers it, and from there the way to the same address about something else. */
const REPLACED_PAGES: Record<string, [first: Stop[], link: string, second: Stop[]]> = {
  'the members of an order': [
    [MENU.documents, ['Vignettes', '/demands/members-selection', /Demande de vignettes/]],
    'redirect/abroad-vacation/list-countries',
    [
      ['France', '/abroad-vacation/country-details', /Commander/],
      ['Commander', '/demands/members-selection', /Demande de documents de voyage/],
    ],
  ],
  'a question': [
    [MENU.contact, ['Poser une question', '/demands/complaint-question-form', /Poser une question/]],
    ABOUT_CHLOE,
    [
      ['Suis-je en ordre', '/contact', /Envoyer un message/],
      ['Envoyer un message', '/demands/complaint-question-form', /Bonjour/],
    ],
  ],
  'the contact data of a flow': [
    CHLOE_DECLARES,
    'redirect/i-rdv/contact-velora',
    [...PAUL_BOOKS.slice(1), ['Valider', '/i-rdv/subject', /raison de sa venue/]],
  ],
};

test('A page that waits below another is replaced when its address opens about something else', async ({
  page,
  phone,
  world,
}) => {
  for (const [name, [first, link, second]] of Object.entries(REPLACED_PAGES)) {
    await test.step(name, async () => {
      // Signs in for each case, because a round ends deep in the second road and never walks back
      // home.
      await signIn(page, phone, world, SOPHIE);
      await goThrough(page, first);
      await tapNotification(phone, link);
      // Comes to an address that already waits below, such as `/demands/members-selection`: first
      // for stickers, then for travel documents. The pattern fails if the waiting page is shown
      // again with its old subject.
      await goThrough(page, second);
    });
  }
});

test("The browser's buttons lead to a page that is about the same as before, even if it was closed", async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/home', { niss: SOPHIE });
  await goThrough(page, PAUL_BOOKS);
  // Skips the menu stop and the labels, and keeps the route and pattern of the person chooser and
  // of Paul's contact data.
  const [, [, chooser, family], [, contactData, aboutPaul]] = PAUL_BOOKS;
  await page.goBack();
  await expectRoute(page, chooser, family);
  // Going back has left the contact data, so going forward has to show them for Paul again without
  // anyone choosing him a second time.
  await page.goForward();
  await expectRoute(page, contactData, aboutPaul);
});
