import type { Page } from '@playwright/test';
import { addWeeks, format, isMonday, parseISO } from 'date-fns';
import { fr } from 'date-fns/locale';
import { workingDayAfter } from '../../local/belgian-time';
import { ANNE, JEAN, LEA, PIERRE } from '../../local/national-numbers';
import type { StandIns } from '../../local/stand-ins';
import { lock, tapNotification } from '../support/absence';
import { expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { releaseAndWait, sentBodies, watchOpenedLinks } from '../support/outgoing';
import type { Phone } from '../support/phone';
import { tapBoth } from '../support/quick-taps';
import { expectNoModal, expectRoute, modal, screen } from '../support/screen';
import { goWithoutReload, signIn, typePin } from '../support/sign-in';
import { swipeBack, withAndWithoutAnimations } from '../support/swipe';
import { button, openFromHome, recordedSteps } from './screens';

// These stories lead through many screens.
test.slow();

const BOOKINGS = /^POST .*irdv\/meetings$/;
const UNAVAILABLE = 'Ces informations ne sont pas disponibles pour le moment.';

const hub = (page: Page) => screen(page, 'contact-velora');
const slots = (page: Page) => screen(page, 'rendezvous');
const summary = (page: Page) => screen(page, 'confirmation-rendezvous');
const meetingRows = (page: Page) => hub(page).getByRole('button', { name: /\d:\d\d/ });

async function chooseSubject(page: Page, name = "Partir à l'étranger"): Promise<void> {
  await screen(page, 'subject').getByText(name).click();
  await button(screen(page, 'subject'), 'Suivant').click();
}

async function chooseHour(page: Page, hour: string): Promise<void> {
  await slots(page).getByRole('radio', { name: hour }).click();
  await button(slots(page), /^Suivant$/).click();
}

/** When the first free day is a Friday, the second one is in the next week of the calendar. */
async function chooseSecondFreeDay(page: Page): Promise<void> {
  const day = parseISO(workingDayAfter(3));
  if (isMonday(day)) {
    await button(slots(page), 'Semaine suivante').click();
  }
  await button(slots(page), format(day, 'EEEE d MMMM', { locale: fr })).click();
}

async function confirm(page: Page): Promise<void> {
  await summary(page).getByText('Par e-mail').click();
  await button(summary(page), 'Suivant').click();
}

/** From the subject page to the summary of a meeting in Namur, on the first free day at 09:30. */
async function prepareBooking(page: Page): Promise<void> {
  await chooseSubject(page);
  await button(screen(page, 'select-agency'), 'Agence Namur').click();
  await chooseHour(page, '09:30');
  await expect(summary(page).getByText('Par e-mail')).toBeVisible();
}

async function startMoving(page: Page, hour: string): Promise<void> {
  await button(hub(page), hour).click();
  await button(screen(page, 'rdv-details'), 'Modifier').click();
  await page.getByRole('button', { name: /Anne|Moi/ }).click();
  await button(screen(page, 'contact-information'), 'Valider').click();
  await prepareBooking(page);
}

test('Anne books a meeting for Léa, and the hub lists exactly one more', async ({ page, phone, world }) => {
  await openFromHome(page, phone, world, 'Contacter Velora');
  await expect(meetingRows(page)).toHaveText([/Agence Etterbeek Chaussée de Wavre 410\s*9:05/, /Agence Wavre.*15:45/]);
  await expectUsableByAll(page);
  await button(hub(page), 'Prendre rendez-vous').click();
  await page.getByRole('button', { name: 'Léa' }).click();

  const contact = screen(page, 'contact-information');
  await expect(contact.getByText('coordonnées de contact pour Léa Martin')).toBeVisible();
  await contact.getByLabel('E-mail').fill('lea@velora.example');
  await contact.getByLabel('Mobile').fill('0470112233');
  await expectUsableByAll(page);
  await button(contact, 'Valider').click();

  await expect(page.getByText('Quelle est la raison de sa venue')).toBeVisible();
  await expect(screen(page, 'subject').getByText(/Autre raison|Commander des documents/)).toHaveCount(0);
  await expectUsableByAll(page);
  await chooseSubject(page);

  const agencies = screen(page, 'select-agency');
  await button(agencies, 'Agence Arlon').click();
  await expect(modal(page).getByText('Aucun jour disponible pour cette agence')).toBeVisible();
  await expectUsableByAll(page);
  await button(modal(page), 'Sélectionner une autre agence').click();
  await expectNoModal(page);
  await expectUsableByAll(page);
  await agencies.getByRole('searchbox').fill('liege ');
  await expect(agencies.locator('app-row-large')).toHaveText([/Agence Liège/]);
  await button(agencies, 'Agence Liège').click();

  await slots(page).getByRole('radio', { name: '09:00' }).click();
  await chooseSecondFreeDay(page);
  await expect(button(slots(page), /^Suivant$/)).toBeDisabled();
  await slots(page).getByRole('radio', { name: '10:15' }).click();
  await expectUsableByAll(page);
  await button(slots(page), /^Suivant$/).click();

  await summary(page).getByText('Par sms').click();
  await expect(summary(page).locator('app-row-large')).toHaveText([/Agence Liège/, /10:15/]);
  await expectUsableByAll(page);
  await button(summary(page), 'Suivant').dblclick();
  await expect(modal(page).getByText('envoyée à son numéro de téléphone')).toBeVisible();
  await expectUsableByAll(page);
  await button(modal(page), "C'est compris").click();
  await expect(page).toHaveURL(/\/home$/);

  expect(await sentBodies(world, BOOKINGS)).toEqual([
    {
      ...{ niss: LEA, name: 'Martin', firstname: 'Léa', oa: 319, contactReference: '', contactType: 1, origins: 3 },
      ...{ meetingPlacesId: 103, typeRdv: 1, subjectMeetings: 28, contactMail: null, contactPhone: '0470112233' },
      comment: expect.stringMatching(/^Mail : lea@velora.example - Mobile : 0470112233$/i),
      startDateTime: expect.stringMatching(/T0[89]:15:00.000Z$/),
      endDateTime: expect.stringMatching(/T0[89]:45:00.000Z$/),
      availabilitiesIds: [expect.any(Number)],
    },
  ]);
  expect(await recordedSteps(page, 'Contact')).toEqual(
    expect.arrayContaining([
      'Global view / Start / Contact choice',
      'Rendez-vous / 2 / Contact details / Email',
      'Rendez-vous / 2 / Contact details / Mobile',
      "Rendez-vous / 3 / Subject / Partir à l'étranger",
      'Rendez-vous / 4 / Selected agency',
      expect.stringMatching(/^Rendez-vous \/ 5 \/ Filter selection date \/ \w+di \d+ \S+$/),
      'Rendez-vous / 6 / Summary / Confirmation',
      'Rendez-vous / End / Complete',
    ]),
  );
  await screen(page, 'home').getByText('Contacter Velora').click();
  await expect(meetingRows(page)).toHaveText([/Agence Liège.*10:15/, /9:05/, /15:45/]);
});

test.describe('From New York', () => {
  test.use({ timezoneId: 'America/New_York' });

  test('Anne reads and books in Belgian time', async ({ page, phone, world }) => {
    await signIn(page, phone, world);
    await screen(page, 'home').getByText('Ma prise en charge par Velora').click();
    await page.getByRole('button', { name: /^Incapacité de travail Jusqu'au/ }).click();
    await expect(page.locator('app-period')).toContainText(`Fin${format(addWeeks(new Date(), 3), 'dd/MM/yyyy')}`);
    await goWithoutReload(page, '/home');

    await screen(page, 'home').getByText('Contacter Velora').click();
    await expect(meetingRows(page)).toHaveText([/9:05/, /15:45/]);
    await button(hub(page), 'Prendre rendez-vous').click();
    await page.getByRole('button', { name: /Anne|Moi/ }).click();
    await button(screen(page, 'contact-information'), 'Valider').click();
    await prepareBooking(page);
    await expect(summary(page).getByText('09:30')).toBeVisible();
    await confirm(page);
    await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();

    const { startDateTime } = (await sentBodies(world, BOOKINGS))[0] as { startDateTime: string };
    expect(format(parseISO(startDateTime), 'HH:mm')).toBe('09:30');
  });
});

test.describe('When a booking does not go smoothly', () => {
  test.beforeEach(async ({ page, world }) => {
    await openRoute(page, world, '/i-rdv/subject');
    await prepareBooking(page);
  });

  for (const status of [400, 410]) {
    test(`a slot taken meanwhile (${status}) leads to fresh slots`, async ({ page, world }) => {
      await world.answer({ match: BOOKINGS.source, times: 1, status, code: 'SLOT_GONE' });
      await confirm(page);
      await button(modal(page), 'Modifier mon rendez-vous').click();
      await chooseHour(page, '11:00');
      await confirm(page);
      await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
      expect(await world.requests(/availabilities/)).toHaveLength(2);
    });
  }

  test('a booking that arrived despite a 500 is not made twice', async ({ page, world }) => {
    await page.route(
      '**/irdv/meetings',
      async route => {
        await route.fetch();
        await route.fulfill({ status: 500, json: {} });
      },
      { times: 1 },
    );
    await confirm(page);
    await button(modal(page), 'Réessayer').click();
    await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
    expect(await world.requests(BOOKINGS)).toHaveLength(2);

    // The browser's back button must not uncover a page that can book again.
    await page.goBack();
    await expect(page).toHaveURL(/\/home$/);
    await screen(page, 'home').getByText('Contacter Velora').click();
    await expect(meetingRows(page)).toHaveCount(3);
  });

  test('a booking that did not arrive is not reported as made', async ({ page, world }) => {
    await world.answer({ match: BOOKINGS.source, times: 1, status: 500 });
    await confirm(page);
    await button(modal(page), "C'est compris").click();
    await expect(button(summary(page), 'Suivant')).toBeEnabled();
    await expectNoModal(page);
    await expect(page).toHaveURL(/confirmation-rendezvous$/);
  });

  test('another agency takes the slot away, and a reload keeps the rest', async ({ page }) => {
    await page.reload();
    await expect(summary(page).locator('app-row-large')).toHaveText([/Agence Namur/, /09:30/]);
    await button(summary(page), 'Agence Namur').click();
    await expect(screen(page, 'select-agency').locator('app-row-large').first()).toHaveText(/Namur.*Préférée/);
    await button(screen(page, 'select-agency'), 'Agence Mons').click();
    await expect(button(slots(page), 'Agence Mons')).toBeVisible();

    await page.goto('/i-rdv/confirmation-rendezvous');
    await summary(page).getByText('Par sms').click();
    await expect(summary(page).locator('app-row-large')).toHaveText([/Agence Mons/]);
    await expect(button(summary(page), 'Suivant')).toBeDisabled();
  });

  test('a mobile number that could not be saved at first is saved on the way back to the summary', async ({
    page,
    world,
  }) => {
    await world.answer({ match: 'PUT .*contacts', times: 1, status: 409, code: 'CONFLICT' });
    await button(summary(page), 'Modifier les coordonnées').click();
    const contact = screen(page, 'contact-information');
    await contact.getByLabel('Mobile').fill('0499887766');
    await button(contact, 'Valider').click();
    await expect(contact.getByText("Merci d'entrer un numéro valide")).toBeVisible();
    await button(contact, 'Valider').click();
    await expect(page).toHaveURL(/confirmation-rendezvous$/);
    await expect(button(summary(page), '0499 88 77 66')).toBeVisible();
  });

  test('slots that cannot be read are not called "no free day", and lead to other agencies', async ({
    page,
    world,
  }) => {
    await world.answer({ match: 'availabilities', status: 404, code: 'NOT_FOUND' });
    await button(summary(page), '09:30').click();
    await expect(slots(page).getByText(UNAVAILABLE)).toBeVisible();
    await expectNoModal(page);

    await page.goto('/i-rdv/subject');
    await chooseSubject(page);
    await button(modal(page), 'Fermer').click();
    await expectRoute(page, '/i-rdv/select-agency', /Agence Mons/);
  });
});

async function prepareBookingOnPhone(page: Page, phone: Phone, world: StandIns): Promise<void> {
  await openFromHome(page, phone, world, 'Contacter Velora', JEAN);
  await button(hub(page), 'Prendre rendez-vous').click();
  await expect(screen(page, 'contact-information').getByLabel('Mobile')).toHaveAttribute('type', 'tel');
  await button(screen(page, 'contact-information'), 'Valider').click();
  await prepareBooking(page);
}

withAndWithoutAnimations(() => {
  test('a swipe back from the summary shows the free days and hours again', async ({ page, iphone, world }) => {
    await prepareBookingOnPhone(page, iphone, world);
    await swipeBack(page);
    await expect(slots(page).getByText(/Jours disponibles \(\S+\)/i)).toBeVisible();
    await chooseHour(page, '10:15');
    await expect(summary(page).locator('app-row-large')).toHaveText([/Agence Namur/, /10:15/]);
  });
});

test.describe('On a phone', () => {
  test.beforeEach(({ page, phone, world }) => prepareBookingOnPhone(page, phone, world));

  test('every way out of the contact data leads to the summary that opened them', async ({ page, phone }) => {
    const waysOut = {
      'the arrow': () => button(modal(page), 'Retour').click(),
      'the back button': () => phone.pressBack(),
      'a notification, and back': async () => {
        await tapNotification(phone, 'redirect/demands/order-documents');
        await expectRoute(page, '/demands/order-documents');
        await phone.pressBack();
      },
      'the lock': async () => {
        await lock(page, phone);
        await typePin(page);
      },
    };
    for (const [name, leave] of Object.entries(waysOut)) {
      await test.step(name, async () => {
        await button(summary(page), 'Modifier les coordonnées').click();
        await expect(button(modal(page), 'Valider')).toBeEnabled();
        await leave();
        await expectNoModal(page);
        await expect(summary(page).locator('app-row-large')).toHaveText([/Agence Namur/, /09:30/]);
      });
    }
  });

  test('an address that is saved only after the way back to the summary gets the confirmation', async ({
    page,
    phone,
    world,
  }) => {
    const save = await world.hold({ match: 'PUT .*contacts' });
    await button(summary(page), 'Modifier les coordonnées').click();
    await screen(page, 'contact-information').getByLabel('E-mail').fill('jean@exemple.be');
    await button(modal(page), 'Valider').click();
    await save.arrived();
    await phone.pressBack();
    await expectNoModal(page);
    await save.release();
    await expect(button(summary(page), /jean@exemple.be/i)).toBeVisible();
    await confirm(page);
    await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
    expect(JSON.stringify(await sentBodies(world, BOOKINGS))).toMatch(/"contactMail":"jean@exemple.be"/i);
  });

  test('a member who goes back while the booking is under way learns that it is made', async ({
    page,
    phone,
    world,
  }) => {
    const booking = await world.hold({ match: BOOKINGS.source });
    await confirm(page);
    await booking.arrived();
    await phone.pressBack();
    await expect(summary(page)).toHaveCount(0);
    await booking.release();
    await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
  });

  for (const moment of ['before', 'after']) {
    test(`a notification ${moment} the confirmation leaves no way back to book again`, async ({
      page,
      phone,
      world,
    }) => {
      const booking = await world.hold({ match: BOOKINGS.source });
      await confirm(page);
      await booking.arrived();
      const confirmation = modal(page).getByText('Rendez-vous validé');
      if (moment === 'after') {
        await booking.release();
        await expect(confirmation).toBeVisible();
      }
      await tapNotification(phone, 'redirect/demands/order-documents');
      await expectRoute(page, '/demands/order-documents');
      await booking.release();
      await expect(confirmation).toBeVisible();
      await button(modal(page), "C'est compris").click();
      await expectNoModal(page);
      await phone.pressBack();
      await expectRoute(page, '/home');
    });
  }

  test('a booking that ends behind the lock is confirmed after the PIN', async ({ page, phone, world }) => {
    const booking = await world.hold({ match: BOOKINGS.source });
    await confirm(page);
    await booking.arrived();
    await lock(page, phone);
    await releaseAndWait(page, booking, /irdv\/meetings$/);

    // A dialog over the keypad would take these taps.
    await typePin(page);
    await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
    await modal(page)
      .getByRole('button', { name: /compris/ })
      .click();
    await screen(page, 'home').getByText('Contacter Velora').click();
    await expect(meetingRows(page)).toHaveText([/Agence Namur.*9:30/]);
  });
});

test("a notification about Léa does not turn Anne's booking into hers", async ({ page, phone, world }) => {
  await openFromHome(page, phone, world, 'Contacter Velora');
  await button(hub(page), 'Prendre rendez-vous').click();
  await page.getByRole('button', { name: /Anne|Moi/ }).click();
  await button(screen(page, 'contact-information'), 'Valider').click();
  await prepareBooking(page);

  await tapNotification(phone, `medicalglobalreport-ended/${LEA}`);
  await expect(page.getByText('Léa ne dispose pas de toutes ses couvertures')).toBeVisible();
  await phone.pressBack();
  await confirm(page);
  await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
  const booking = JSON.stringify(await world.requests(BOOKINGS));
  expect(booking).toContain(ANNE);
  expect(booking).not.toContain(LEA);
});

test('Anne moves one meeting and cancels another', async ({ page, world }) => {
  await openRoute(page, world, '/i-rdv');
  await startMoving(page, '9:05');
  await confirm(page);
  await button(modal(page), "C'est compris").click();
  await screen(page, 'home').getByText('Contacter Velora').click();
  await expect(meetingRows(page)).toHaveText([/Agence Namur.*9:30/, /15:45/]);

  await button(hub(page), '15:45').click();
  await expect(page.getByText('Assurance hospitalisation ou dentaire')).toBeVisible();
  await expectUsableByAll(page);
  await button(screen(page, 'rdv-details'), 'Annuler').click();
  await expect(page.getByText(/\d{4} à 15:45/)).toBeVisible();
  await expectUsableByAll(page);
  await page.getByRole('button', { name: 'Oui, annuler mon rendez-vous' }).click();
  await expect(modal(page).getByText('Votre rendez-vous a bien été annulé')).toBeVisible();
  await expectUsableByAll(page);
  await button(modal(page), "C'est compris").click();
  await expect(meetingRows(page)).toHaveText([/9:30/]);
  await page.goto('/i-rdv/cancel-rdv-confirmation');
  await expect(page).toHaveURL(/contact-velora$/);

  const writes = await world.requests(/^POST .*irdv/);
  expect(writes.map(({ body }) => body)).toMatchObject([{ niss: ANNE }, { id: 7003 }, { id: 7004 }]);
});

test('A look at a booked meeting does not make it the one that the booking below replaces', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world);
  await goWithoutReload(page, '/i-rdv/meeting-type');
  await page.getByRole('button', { name: 'En agence' }).click();
  await page.getByRole('button', { name: /Anne|Moi/ }).click();
  await button(screen(page, 'contact-information'), 'Valider').click();
  await prepareBooking(page);
  await tapNotification(phone, 'redirect/i-rdv/contact-velora');
  await button(hub(page), '15:45').click();
  await expectRoute(page, '/i-rdv/rdv-details', /Assurance hospitalisation/);
  await phone.pressBack();
  await expectRoute(page, '/i-rdv/contact-velora');
  await phone.pressBack();
  await confirm(page);
  await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
  expect(await world.requests(/meetings\/cancel/)).toEqual([]);
});

test('A tap on a booked meeting while a new booking opens does not make it the one that is replaced', async ({
  page,
  world,
}) => {
  await openRoute(page, world, '/i-rdv');
  await expect(meetingRows(page)).toHaveCount(2);
  await tapBoth(button(hub(page), 'Prendre rendez-vous'), meetingRows(page).first());
  await page.getByRole('button', { name: /Anne|Moi/ }).click();
  await button(screen(page, 'contact-information'), 'Valider').click();
  await prepareBooking(page);
  await confirm(page);
  await expect(modal(page).getByText('Rendez-vous validé')).toBeVisible();
  expect(await world.requests(/meetings\/cancel/)).toEqual([]);
});

test('Anne is told when the meeting that she moves cannot be cancelled', async ({ page, world }) => {
  await world.answer({ match: 'meetings/cancel', status: 409, code: 'CONFLICT' });
  await openRoute(page, world, '/i-rdv');
  await startMoving(page, '9:05');
  await confirm(page);
  await expect(modal(page).getByText("Votre ancien rendez-vous n'a pas pu être annulé.")).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL(/\/home$/);
});

for (const [place, steps] of [
  ['their list', 2],
  ['its details', 1],
] as const) {
  test(`An appointment that is cancelled only after the member went back to ${place} is gone`, async ({
    page,
    phone,
    world,
  }) => {
    await openRoute(page, world, '/i-rdv/contact-velora', { phone });
    await expect(meetingRows(page)).toHaveCount(2);
    await meetingRows(page).last().click();
    await button(screen(page, 'rdv-details'), 'Annuler').click();
    const cancellation = await world.hold({ match: 'meetings/cancel' });
    await page.getByRole('button', { name: 'Oui, annuler mon rendez-vous' }).click();
    await cancellation.arrived();
    for (const route of ['/i-rdv/rdv-details', '/i-rdv/contact-velora'].slice(0, steps)) {
      await phone.pressBack();
      await expectRoute(page, route);
    }
    await cancellation.release();
    await button(modal(page), "C'est compris").click();
    await expectRoute(page, '/i-rdv/contact-velora');
    await expect(meetingRows(page)).toHaveCount(1);
  });
}

test('Jean asks to be called back, which needs no agency', async ({ page, world }) => {
  await world.answer({ match: 'availabilities', times: 1, body: [] });
  await openRoute(page, world, '/i-rdv/meeting-type', { niss: JEAN });
  await expect(page.getByText('En agence')).toBeVisible();
  await expectUsableByAll(page);
  await page.getByRole('button', { name: 'Être rappelé' }).click();
  await button(screen(page, 'contact-information'), 'Valider').click();
  await chooseSubject(page);
  await expect(modal(page).getByText('Aucun jour disponible pour votre appel téléphonique')).toBeVisible();
  await button(modal(page), "C'est compris").click();
  await button(screen(page, 'subject'), 'Suivant').click();
  await chooseHour(page, '14:00');
  await button(summary(page), '14:00').click();
  await chooseHour(page, '14:00');
  await world.answer({ match: BOOKINGS.source, times: 1, status: 410, code: 'SLOT_GONE' });
  await confirm(page);
  await button(modal(page), 'Modifier mon rendez-vous').click();
  await chooseHour(page, '14:00');
  await confirm(page);
  await expect(modal(page).getByText('envoyée à votre adresse e-mail')).toBeVisible();
  expect((await world.requests(/availabilities/))[0].address).toMatch(/\?oa=319&type-rdv=4&subject-meetings-id=28$/);
  const callBack = { meetingPlacesId: 0, typeRdv: 4, contactPhone: null };
  expect(await sentBodies(world, BOOKINGS)).toMatchObject([callBack, callBack]);
});

test('A reason in the member’s own words goes to the adviser', async ({ page, world }) => {
  await openRoute(page, world, '/i-rdv/other-subject');
  const reason = page.getByRole('textbox');
  await reason.fill('x');
  await reason.clear();
  await expect(page.getByText('La raison du rendez-vous ne peut pas être vide')).toBeVisible();
  await expectUsableByAll(page);
  await reason.fill('Mon dossier');
  await page.getByRole('button', { name: 'Suivant' }).click();
  await button(screen(page, 'select-agency'), 'Agence Namur').click();
  await chooseHour(page, '09:30');
  await confirm(page);
  await expect
    .poll(() => sentBodies(world, BOOKINGS))
    .toMatchObject([{ subjectMeetings: 60, comment: expect.stringMatching(/ - Commentaire : Mon dossier$/) }]);
});

test('Pierre reaches the social service of his own federation', async ({ page, world }) => {
  const links = await watchOpenedLinks(page);
  await openRoute(page, world, '/i-rdv/subject', { niss: PIERRE });
  await chooseSubject(page, 'Service social et Assistance sociale');
  await page.getByRole('button', { name: 'Appeler le 063 55 03 29' }).click();
  await page.getByRole('button', { name: 'Envoyer un message' }).click();
  await expectUsableByAll(page);
  expect(links.map(decodeURIComponent)).toEqual([
    'tel:003263550329',
    `mailto:service.social@luxembourg.velora.example?subject=Demande de rendez-vous Service social&body=NISS : ${PIERRE} (Pour un meilleur suivi, veuillez ne pas supprimer ce numéro)`,
  ]);
  expect(await world.requests(/availabilities/)).toEqual([]);
});

test('Failed readings end in a sentence, and the hub still lists the meetings', async ({ page, world }) => {
  await world.answer({ match: 'irdv/(agencies|subject-meetings)', status: 404, code: 'NOT_FOUND' });
  await openRoute(page, world, '/i-rdv/cancel-rdv-confirmation');
  await expect(meetingRows(page)).toHaveText([/\d{4}\s*9:05/, /\d{4}\s*15:45/]);
  for (const route of ['subject', 'select-agency']) {
    await page.goto(`/i-rdv/${route}`);
    await expect(page.getByText(UNAVAILABLE)).toBeVisible();
  }
  await expectUsableByAll(page);
});
