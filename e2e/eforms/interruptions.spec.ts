/*
 * Exercises an open form when a tapped notification takes the member to another page, and checks
 * what is left of it on return. A test walks to a form or a list through steps that pair a tap
 * with the route and text expected next, then taps a notification and looks at the page, the
 * dialog or the recorded requests. Steps depend on those before them, since drafts, submissions
 * and the stack of covered pages carry over within a test. The same route can show another
 * person's data or another form, so text is checked beside the address.
 */
import { ANNE, CHLOE, PAUL, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { releaseAndWait } from '../support/outgoing';
import { expectNoModal, expectRoute, modal, press, tap } from '../support/screen';
import { signIn } from '../support/sign-in';
import { swipeBack, withAndWithoutAnimations } from '../support/swipe';
import { CHLOES_FORM, MEDICAL_FILE, SOPHIES_ACCOUNTS } from '../whole-app/stops';
import { goThrough } from '../whole-app/walk';
import { SUBMISSION, box, button, fillCare, goToSummary, listRow, openForm, send } from './steps';

// Called at the top level, this triples the time limit of every test in the file.
test.slow();

/**
 * The address carries the national number of the person concerned, which here is not the member
 * who is signed in.
 */
const ABOUT_CHLOE = `medicalglobalreport-ended/${CHLOE}`;
/**
 * The s flag lets the dot cross line breaks, so the two texts may stand on separate lines, but
 * only in this order.
 */
const DIRECT_DEBIT = /Domiciliation bancaire.*mes cotisations/s;

test("While Léa's list of forms is open, a refund for Anne opens her own list, with her draft", async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, ANNE);
  await goThrough(page, [
    ['Soins, médicaments', '/e-forms/me-and-my-family', /Anne Dupont.*Léa Martin/s],
    ['Léa Martin', '/e-forms/refund-forms-list', /Lunettes/],
  ]);
  // Both lists share a route and have this row, so its status tells them apart: an online request
  // for Léa, a draft in progress for Anne.
  await expect(listRow(page, 'Lunettes')).toContainText('Demande en ligne');

  await tapNotification(phone, 'redirect/refunds/ask-refunds');
  await goThrough(page, [
    ["Remboursement d'un avantage", '/me-and-my-family', /Anne Dupont.*Léa Martin/s],
    ['Anne Dupont', '/e-forms/refund-forms-list', /Lunettes/],
  ]);
  await expect(listRow(page, 'Lunettes')).toContainText('Brouillon en cours');
  await listRow(page, 'Lunettes').click();
  await button(page, 'Continuer').click();
  // The value comes from the saved draft, which shows that Anne's own draft was continued.
  await expect(box(page, 'Membre de la famille')).toHaveValue('Anne Dupont');
});

test('A direct debit stays one while the member looks at other forms, and gives way to a certificate', async ({
  page,
  phone,
  world,
}) => {
  await signIn(page, phone, world, SOPHIE);
  await goThrough(page, SOPHIES_ACCOUNTS);
  await tap(page, 'Domiciliation mutualité');
  await press(page, 'Modifier');
  await expectRoute(page, '/e-forms/forms', DIRECT_DEBIT);
  await box(page, 'Numéro de compte').fill('BE89 0637 7150 4285');
  await page.getByRole('radio', { name: 'Chaque mois' }).check();
  await page.getByRole('switch').click();

  await tapNotification(phone, ABOUT_CHLOE);
  await expect(page).toHaveURL(/dmg-details$/);
  await tapNotification(phone, 'redirect/e-forms/refund-forms-list');
  await expect(listRow(page, 'Ostéopathie')).toBeVisible();
  // Two notifications have laid two pages over the form, the details and then the list, so it
  // takes two steps back to reach it.
  await press(page, 'Retour');
  await press(page, 'Retour');
  await expectRoute(page, '/e-forms/forms', DIRECT_DEBIT);
  // M is how the choice "Chaque mois", made before the notifications, is sent. Finding it here
  // shows that the answers outlived the detour.
  expect(await send(page, world)).toMatchObject({ periodicity: 'M' });
  await expect(page.getByText('Demande envoyée')).toBeVisible();
  // One notification was about Chloé, so the latest submission must still carry Sophie's number.
  // Without any such request the address is undefined and the check fails.
  expect((await world.requests(/^POST .*eformdocuments/)).at(-1)?.address).toContain(SOPHIE);
  await press(page, 'Terminer');
  await expectRoute(page, '/personal-data/bank-accounts-details');

  await tap(page, 'Domiciliation mutualité');
  await press(page, 'Modifier');
  await expectRoute(page, '/e-forms/forms', DIRECT_DEBIT);
  // This time the direct debit is left open and unsent, and the notification leads to another
  // form. Both use the same route, so only the text shows which one is on screen.
  await tapNotification(phone, 'redirect/scan-documents/medical-consultation');
  await press(page, "J'ai un certificat médical");
  await expectRoute(page, '/e-forms/forms', /Pour Sophie Leroy.*Premier jour/s);
});

withAndWithoutAnimations(() => {
  test("Chloé's form comes back empty or with its answers, as she chose when notifications led away from it", async ({
    page,
    iphone,
    world,
  }) => {
    await signIn(page, iphone, world, SOPHIE);
    await goThrough(page, CHLOES_FORM);
    // A locator looks the dialog up afresh at each use, so this one constant serves every question
    // asked below.
    const question = modal(page);
    // Waiting until the dialog is gone matters, because the steps that follow act on the page
    // beneath it.
    const leaveAndAnswer = async (answer: string) => {
      await tapNotification(iphone, `medicalglobalreport-ended/${PAUL}`);
      await expect(question).toContainText('Demande de remboursement');
      await question.getByRole('button', { name: answer }).click();
      await expectNoModal(page);
    };
    await box(page, 'Montant payé').fill('45');
    await leaveAndAnswer('Supprimer le brouillon');
    // A second page now lies on top of Paul's, so the first swipe uncovers the medical file and
    // only the second one the form.
    await tapNotification(iphone, 'indemCitKoWarn/5009');
    await expectRoute(page, '/indemnity/explanation-certificate-refused', /Données manquantes/);
    await swipeBack(page);
    await expectRoute(page, MEDICAL_FILE, /Paul/);
    await swipeBack(page);
    await expectRoute(page, '/e-forms/forms', /Pour Chloé Vasseur.*Montant payé/s);
    // The 45 went with the deleted draft, while the form itself kept its place in the history. The
    // 46 typed next is saved instead, and must still be there after going back.
    await expect(box(page, 'Montant payé')).toHaveValue('');

    await box(page, 'Montant payé').fill('46');
    await leaveAndAnswer('Sauvegarder le brouillon');
    await press(page, 'Retour');
    await expect(box(page, 'Montant payé')).toHaveValue('46');
    // Leaving by the back button raises the same question, without a notification, so the helper
    // above does not fit here.
    await press(page, 'Retour');
    await question.getByRole('button', { name: 'Sauvegarder le brouillon' }).click();
    await expect(listRow(page, 'Ostéopathie')).toContainText('Brouillon en cours');
    // The list reloads while Paul's page covers it.
    expect((await world.requests(/eforms/)).filter(({ address }) => !address.includes(CHLOE))).toEqual([]);
  });
});

test('A form that was sent while another page covered it is confirmed there, and not shown again', async ({
  page,
  phone,
  world,
}) => {
  await openForm(page, world, 'Ostéopathie', { phone });
  await fillCare(page);
  await goToSummary(page);
  // The hold has to be in place before the button is clicked, or the answer could arrive while the
  // form is still on top.
  const submission = await world.hold({ match: SUBMISSION });
  await button(page, 'Envoyer ma demande').click();
  // Makes sure the submission is under way before the notification covers the form.
  await submission.arrived();
  await tapNotification(phone, 'redirect/abroad-vacation/advantages-ceam');
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
  // Only now does the answer come through, with the other page on top, so the confirmation has to
  // appear over that page.
  await releaseAndWait(page, submission, /eformdocuments/);
  await press(page, 'Terminer');
  await expectNoModal(page);
  // One step back reaches the home page, which shows that the sent form is no longer in between.
  await press(page, 'Retour');
  await expectRoute(page, '/home');
});

test('A notification that closes the confirmation of a form lets it open again over the next page', async ({
  page,
  phone,
  world,
}) => {
  await openForm(page, world, 'Ostéopathie', { phone });
  await fillCare(page);
  await goToSummary(page);
  await send(page, world);
  // A handle stays tied to this one element, whereas a locator would also match the confirmation
  // that opens again later.
  const closing = await modal(page).elementHandle();
  await tapNotification(phone, 'redirect/abroad-vacation/advantages-ceam');
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
  // Without this wait, the press below could land on the confirmation that is still closing.
  await closing!.waitForElementState('hidden');
  await press(page, 'Terminer');
  await expectNoModal(page);
  await expectRoute(page, '/abroad-vacation/advantages-ceam');
});
