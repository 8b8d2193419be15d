import type { Page } from '@playwright/test';
import { ANNE, CHLOE, JEAN, LEA, PIERRE, SOPHIE } from '../../local/national-numbers';
import { button } from '../personal-data/screens';
import { lock, tapNotification } from '../support/absence';
import { expectFitsWithLargeText, expectReadable } from '../support/accessibility';
import { expect, test } from '../support/app';
import { chooseDay, day, inMonths } from '../support/calendar';
import { openRoute } from '../support/open-route';
import { recordedEvents } from '../support/outgoing';
import { expectNoModal, expectRoute, text } from '../support/screen';
import { typePin } from '../support/sign-in';
import { swipeBack, withAndWithoutAnimations } from '../support/swipe';

const ENTRY = '/hospitalization-declaration';
const SENDING = /smahospitalizationdeclaration/;

const choose = (page: Page, choice: string) => text(page, new RegExp(`^${choice}$`)).click();

async function validate(page: Page, screen: string): Promise<void> {
  await page.locator(screen).getByRole('button', { name: 'Valider' }).click();
}

async function fillInformations(page: Page): Promise<void> {
  await validate(page, 'app-contact-information');
  await choose(page, 'Individuelle');
  await choose(page, 'Dure au moins une nuit');
  await expect(button(page, 'Valider')).toBeDisabled();
  await button(page, 'Sélectionnez un hôpital').click();
  await page.getByRole('searchbox').fill('liege');
  await expect(button(page, 'Clinique')).toHaveCount(0);
  await button(page, 'Centre hospitalier des Coteaux').dblclick();
  await expect(text(page, 'Vous avez choisi un hôpital partenaire')).toBeVisible();
}

async function chooseReason(page: Page, reason: string): Promise<void> {
  await validate(page, 'app-hospitalization-informations');
  await button(page, "Motif de l'hospitalisation").click();
  await button(page, reason).click();
  await expect(page.locator('app-reference-picker')).toHaveCount(0);
}

// These stories walk through many screens.
test.slow();

test('Anne declares a stay for Léa, and exactly one declaration arrives', async ({ page, world }) => {
  await world.answer({ match: `coverages/${ANNE}`, status: 404, code: 'NOT_FOUND' });
  await openRoute(page, world, ENTRY);
  await expectReadable(page, 'Déclarer une hospitalisation');
  await button(page, 'Déclarer une hospitalisation').click();
  await button(page, 'Léa').click();
  await expect(button(page, 'Valider')).toBeEnabled();
  await page.getByRole('textbox', { name: 'E-mail' }).fill('lea.martin@velora.example');
  await fillInformations(page);
  await expectReadable(page, 'Type de chambre');
  // At this size a title is not hyphenated yet, and has the least room beside the button.
  await expectFitsWithLargeText(page, [130]);
  await chooseReason(page, 'Autre');
  await expect(button(page, 'Valider')).toBeDisabled();
  await page.getByRole('textbox').fill('Chute à vélo');
  await expect(button(page, 'Valider')).toBeEnabled();
  await page.getByRole('switch', { name: /autre assurance/ }).click();
  await expectReadable(page, 'Hospitalisation liée à un accident');
  await validate(page, 'app-hospitalization-context');
  await expectReadable(page, 'Récapitulatif');
  await button(page, 'Envoyer').dblclick();
  await button(page, 'Terminer').click();
  await expect(button(page, 'Déclarer une incapacité')).toBeVisible();

  const hospitalization = {
    hospital: 'Centre hospitalier des Coteaux',
    isHospitalPartner: true,
    roomType: 'Individuel',
    startDate: expect.stringMatching(/^\d\d\/\d\d\/\d{4}$/),
    hospitalizationReasonComment: 'Chute à vélo',
    accidentDate: '/',
  };
  expect(await world.requests(SENDING)).toMatchObject([
    { body: { smaHospitalizationDeclaration: { niss: LEA, hasExternalInsurance: true, hospitalization } } },
  ]);
  const events = JSON.stringify(await recordedEvents(page));
  expect(events).toContain('Declaration sent');
  expect(events).not.toMatch(/Coteaux|"Autre"/);
});

test('every change returns to the summary with the accident intact, and a failed sending keeps it', async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, ENTRY, { niss: PIERRE, phone });
  await button(page, 'Déclarer une hospitalisation').click();
  await fillInformations(page);
  await chooseReason(page, 'Fracture');
  await page.getByRole('switch', { name: /accident/ }).click();
  await choose(page, 'Accident de la route');
  await page.getByRole('button', { name: /\d{4}$/ }).click();
  await button(page, 'Annuler').click();
  await expectNoModal(page);
  await expectReadable(page, "Date d'accident");
  await validate(page, 'app-hospitalization-context');

  const summary = page.locator('app-summarized-hospi-infos');
  const steps = ['app-contact-information', 'app-hospitalization-informations', 'app-hospitalization-context'];
  const leaveByDoubleTap = async (step: string) => {
    await validate(page, step);
    await expect(page.locator(step).last()).toBeHidden();
    // The second tap on "Valider" ends on "Envoyer", which has taken its place.
    await button(page, 'Envoyer').dispatchEvent('click', { detail: 2 });
  };
  for (const leave of [leaveByDoubleTap, () => phone.pressBack()]) {
    for (const [index, step] of steps.entries()) {
      await button(page, 'Modifier').nth(index).click();
      await expect(page.locator(step).getByRole('button', { name: 'Valider' })).toBeEnabled();
      await leave(step);
      await expect(page.locator(step).last()).toBeHidden();
      await expect(summary).toContainText(/Coteaux.*Fracture.*Oui.*Date d'accident.*Accident de la route/);
    }
  }

  await world.answer({ match: SENDING.source, status: 409, code: 'CONFLICT', times: 1 });
  await button(page, 'Envoyer').click();
  await expect(text(page, 'Une erreur est survenue')).toBeVisible();
  await phone.pressBack();
  await expectNoModal(page);
  await button(page, 'Envoyer').click();
  await expectReadable(page, "Déclaration d'hospitalisation envoyée");
  await phone.pressBack();
  await expect(button(page, 'Déclarer une incapacité')).toBeVisible();
  await expect(summary).toHaveCount(0);
  expect(await world.requests(SENDING)).toHaveLength(2);
});

test('after a change, going back leads from the summary through the earlier steps', async ({ page, phone, world }) => {
  await openRoute(page, world, ENTRY, { niss: PIERRE, phone });
  await button(page, 'Déclarer une hospitalisation').click();
  await fillInformations(page);
  await chooseReason(page, 'Fracture');
  await validate(page, 'app-hospitalization-context');
  await button(page, 'Modifier').nth(2).click();
  await validate(page, 'app-hospitalization-context');
  await expectRoute(page, '/hospitalization-declaration/summarized-hospi-infos', /Fracture/);
  for (const route of [
    `${ENTRY}/hospitalization-informations`,
    '/contact-information',
    `${ENTRY}/in-case-of-illness-or-accident`,
  ]) {
    await phone.pressBack();
    await expectRoute(page, route);
  }
});

test('the chosen days are sent, and an entry of months ago is no partner stay', async ({ page, world }) => {
  const dateRow = /\d{4}$/;
  await openRoute(page, world, ENTRY, { niss: PIERRE });
  await button(page, 'Déclarer une hospitalisation').click();
  await fillInformations(page);
  await expectRoute(page, `${ENTRY}/hospitalization-informations`);
  await chooseDay(page, dateRow, 0, -3);
  await expect(text(page, 'Vous avez choisi un hôpital partenaire')).toHaveCount(0);
  await chooseReason(page, 'Fracture');
  await page.getByRole('switch', { name: /accident/ }).click();
  await choose(page, 'Accident de la route');
  await chooseDay(page, dateRow, 0, -4);
  await validate(page, 'app-hospitalization-context');
  await button(page, 'Envoyer').click();
  await expect(button(page, 'Terminer')).toBeVisible();
  const hospitalization = { startDate: day(inMonths(-3)), accidentDate: day(inMonths(-4)), isHospitalPartner: false };
  expect(await world.requests(SENDING)).toMatchObject([
    { body: { smaHospitalizationDeclaration: { hospitalization } } },
  ]);
});

test('a list that cannot be read is announced, and read again at the next entry', async ({ page, phone, world }) => {
  await openRoute(page, world, ENTRY, { niss: PIERRE, phone });
  await button(page, 'Déclarer une hospitalisation').click();
  await world.answer({ match: 'runQuery', status: 403 });
  await validate(page, 'app-contact-information');
  await expect(text(page, 'Une erreur est survenue')).toBeVisible();
  await phone.pressBack();
  await expectNoModal(page);
  await button(page, 'Sélectionnez un hôpital').click();
  await expect(text(page, 'Une erreur est survenue')).toBeVisible();
  await world.answerAsUsual();
  await phone.pressBack();
  await expectRoute(page, `${ENTRY}/hospitalization-informations`);
  await expect(text(page, 'Dure au moins une nuit')).toBeVisible();
});

test("notifications about Chloé do not turn Sophie's declaration into hers", async ({ page, phone, world }) => {
  const readAboutChloe = async (step: string) => {
    await expectRoute(page, `${ENTRY}/${step}`);
    await tapNotification(phone, `medicalglobalreport-ended/${CHLOE}`);
    await expectRoute(page, '/personal-data/dmg/dmg-details');
    await phone.pressBack();
    await expectRoute(page, `${ENTRY}/${step}`);
  };
  await openRoute(page, world, ENTRY, { niss: SOPHIE, phone });
  await button(page, 'Déclarer une hospitalisation').click();
  await button(page, 'Sophie').click();
  await fillInformations(page);
  await readAboutChloe('hospitalization-informations');
  await validate(page, 'app-hospitalization-informations');
  await button(page, "Motif de l'hospitalisation").click();
  await readAboutChloe('select-reason');
  await button(page, 'Fracture').click();
  await validate(page, 'app-hospitalization-context');
  await readAboutChloe('summarized-hospi-infos');
  await button(page, 'Envoyer').click();
  await expect(button(page, 'Terminer')).toBeVisible();
  expect(await world.requests(SENDING)).toMatchObject([{ body: { smaHospitalizationDeclaration: { niss: SOPHIE } } }]);

  // The notification opens its page under the confirmation, and the steps below that page are empty now.
  await tapNotification(phone, `medicalglobalreport-ended/${CHLOE}`);
  await expectRoute(page, '/personal-data/dmg/dmg-details');
  await button(page, 'Terminer').click();
  await expectNoModal(page);
  await phone.pressBack();
  await expectRoute(page, `${ENTRY}/in-case-of-illness-or-accident`);
});

test("a step's arrow leads to the step before, not to the picker that was just left", async ({
  page,
  phone,
  world,
}) => {
  await openRoute(page, world, ENTRY, { niss: PIERRE, phone });
  await button(page, 'Déclarer une hospitalisation').click();
  await validate(page, 'app-contact-information');
  await button(page, 'Sélectionnez un hôpital').click();
  await expectRoute(page, `${ENTRY}/select-hospital`);
  await phone.pressBack();
  await expectRoute(page, `${ENTRY}/hospitalization-informations`);
  await page.locator('app-hospitalization-informations app-nav-bar-details').getByRole('button').first().click();
  await expectRoute(page, '/contact-information');
});

withAndWithoutAnimations(() => {
  test('a hospital and a reason that are chosen after the lock go into the declaration, also after a swipe back', async ({
    page,
    iphone: phone,
    world,
  }) => {
    await page.clock.install();
    await openRoute(page, world, ENTRY, { niss: PIERRE, phone });
    await button(page, 'Déclarer une hospitalisation').click();
    await validate(page, 'app-contact-information');
    await choose(page, 'Individuelle');
    await choose(page, 'Dure au moins une nuit');
    for (const [row, picker, choice, step] of [
      ['Sélectionnez un hôpital', 'select-hospital', 'Centre hospitalier des Coteaux', 'hospitalization-informations'],
      ["Motif de l'hospitalisation", 'select-reason', 'Fracture', 'hospitalization-context'],
    ]) {
      await button(page, row).click();
      await expectRoute(page, `${ENTRY}/${picker}`);
      await lock(page, phone);
      await typePin(page);
      await expectRoute(page, `${ENTRY}/${picker}`, new RegExp(choice));
      await swipeBack(page);
      await expectRoute(page, `${ENTRY}/${step}`);
      await button(page, row).click();
      await button(page, choice).click();
      await expectRoute(page, `${ENTRY}/${step}`, new RegExp(choice));
      await validate(page, `app-${step}`);
    }
    await expectRoute(page, `${ENTRY}/summarized-hospi-infos`, /Coteaux.*Fracture/s);
  });
});

test("a hospital that is chosen after the browser's back and forward buttons leads on to its step", async ({
  page,
  world,
}) => {
  await openRoute(page, world, ENTRY, { niss: PIERRE });
  await button(page, 'Déclarer une hospitalisation').click();
  await validate(page, 'app-contact-information');
  await button(page, 'Sélectionnez un hôpital').click();
  await expectRoute(page, `${ENTRY}/select-hospital`);
  await page.goBack();
  await expectRoute(page, `${ENTRY}/hospitalization-informations`);
  await page.goForward();
  await expectRoute(page, `${ENTRY}/select-hospital`);
  await button(page, 'Centre hospitalier des Coteaux').click();
  await expectRoute(page, `${ENTRY}/hospitalization-informations`, /Coteaux/);
});

test('after a reload, the contact step still leads on to the declaration', async ({ page, world }) => {
  await openRoute(page, world, ENTRY, { niss: PIERRE });
  await button(page, 'Déclarer une hospitalisation').click();
  await validate(page, 'app-contact-information');
  await expect(text(page, 'Type de chambre')).toBeVisible();
  await page.reload();
  await expect(text(page, 'Type de chambre')).toBeVisible();
  await page.goBack();
  await validate(page, 'app-contact-information');
  await expect(page).toHaveURL(/hospitalization-informations$/);
});

test('Jean, without hospitalisation insurance, is offered only the incapacity', async ({ page, world }) => {
  await openRoute(page, world, ENTRY, { niss: JEAN });
  await expect(page.locator('app-row-regular')).toHaveCount(1);
  await button(page, 'Déclarer une incapacité').click();
  await expect(page).toHaveURL(/medical-consultation$/);
});

test('a picker shows the list of the last document that has one, and says when nothing matches', async ({
  page,
  world,
}) => {
  await world.putCollection('SMA-HOSPI', [
    { hospitals: [{ name: 'Ancienne' }] },
    { hospitals: [{ name: 'Nouvelle', cp: 4000 }] },
    {},
  ]);
  await openRoute(page, world, `${ENTRY}/select-hospital`);
  await expectReadable(page, 'Nouvelle');
  await page.getByRole('searchbox').fill('ancienne');
  await expect(text(page, 'Aucun hôpital trouvé')).toBeVisible();
});
