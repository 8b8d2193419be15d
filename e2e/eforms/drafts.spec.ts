/*
 * Checks that the answers in a form survive leaving, locking, failing requests and slow uploads,
 * and that they are gone once the form was sent or thrown away. The stories use the form steps
 * from `./steps`, and read the result from the screen, from the row in the list and from the
 * requests that `world` recorded. Many of them depend on timing: they hold a request, wait until
 * it has arrived, act while it is pending, and then release it. Stories that lock the app replace
 * the clock before they open it.
 */
import type { Page } from '@playwright/test';
import { ANNE, JEAN, LEA, SOPHIE } from '../../local/national-numbers';
import type { StandIns } from '../../local/stand-ins';
import { lock, tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { openRoute } from '../support/open-route';
import { recordedEvents, releaseAndWait } from '../support/outgoing';
import type { Phone } from '../support/phone';
import { expectNoModal } from '../support/screen';
import { signIn, storedOn, typePin } from '../support/sign-in';
import { swipeBack, withAndWithoutAnimations } from '../support/swipe';
import {
  ALL_FORMS,
  DRAFT,
  REFUND_FORMS,
  SUBMISSION,
  backArrow,
  block,
  box,
  button,
  fillCare,
  goToSummary,
  listRow,
  next,
  openBlock,
  openForm,
  send,
  sentValues,
} from './steps';

const QUESTION = 'Vous allez quitter le formulaire.';
/**
 * The same message covers a draft that can't be saved and a form that can't be sent, so the
 * stories look at the requests or the form itself to tell which one happened.
 */
const NOT_TAKEN = 'Une erreur est survenue à la création du document';
const SENT = 'Demande de remboursement envoyée';
/**
 * The search stays inside the modal because the form has a button named 'Sauvegarder le brouillon'
 * as well. Exact names keep a short one such as 'OK' from matching part of a longer one.
 */
const answer = (page: Page, name: string) =>
  page.locator('ion-modal').getByRole('button', { name, exact: true }).click();

async function openOsteopathyFromHome(page: Page): Promise<void> {
  await page.locator('app-home').getByText('Demande de remboursement', { exact: true }).click();
  await listRow(page, 'Ostéopathie').click();
}

test('A half-filled form is saved, continued, and then replaced by a new request', async ({ page, world }) => {
  await openForm(page, world, 'Ostéopathie');
  await box(page, 'Montant payé').fill('45');
  await backArrow(page).click();
  await answer(page, 'Sauvegarder le brouillon');
  await expect(listRow(page, 'Ostéopathie')).toContainText('Brouillon en cours');

  await listRow(page, 'Ostéopathie').click();
  await answer(page, 'Continuer');
  await expect(box(page, 'Montant payé')).toHaveValue('45');
  await box(page, 'Montant payé').fill('46');
  await backArrow(page).click();
  // A question that is closed without a choice saves.
  await expect(page.getByText(QUESTION)).toBeVisible();
  await page.keyboard.press('Escape');
  // Two drafts are saved in this story, first with 45 and then with 46, so the last request
  // counts. It is polled because pressing Escape doesn't wait for the save.
  await expect.poll(async () => (await world.requests(new RegExp(DRAFT))).at(-1)?.body).toMatchObject({ amount: '46' });

  await listRow(page, 'Ostéopathie').click();
  await answer(page, 'Nouvelle demande');
  await expect(box(page, 'Montant payé')).toHaveValue('');
  // Nothing was filled in since the new request began, so the arrow leaves at once, without the
  // question and without a draft.
  await backArrow(page).click();
  await expect(listRow(page, 'Ostéopathie')).toContainText('Demande en ligne');
  await listRow(page, 'Ostéopathie').click();
  await expect(box(page, 'Montant payé')).toBeVisible();
  // One deletion for the whole story: the old draft goes when a new request is chosen, and leaving
  // the empty form has nothing to delete.
  expect(await world.requests(/^DELETE .*eformdocuments/)).toHaveLength(1);
});

test('A draft that is deleted on leaving is gone from the list', async ({ page, world }) => {
  // The list is opened by its route, because this member already has a draft and the question
  // about it comes between the row and the form.
  await openRoute(page, world, REFUND_FORMS, { niss: ANNE });
  await listRow(page, 'Lunettes').click();
  await answer(page, 'Continuer');
  await expect(box(page, 'Membre de la famille')).toHaveValue('Anne Dupont');
  await backArrow(page).click();
  await answer(page, 'Supprimer le brouillon');
  await expect(listRow(page, 'Lunettes')).toContainText('Demande en ligne');
});

test('The button saves without a question; when it fails, the form stays', async ({ page, world }) => {
  await openForm(page, world, 'Lunettes');
  await next(page, 'Votre achat');
  await box(page, 'Remarque').fill('Verres progressifs');
  // With `times: 1` only the first save is refused, so the second attempt below gets the usual
  // answer.
  await world.answer({ match: DRAFT, status: 409, code: 'CONFLICT', times: 1 });
  await button(page, 'Sauvegarder le brouillon').click();
  await expect(page.getByText(NOT_TAKEN)).toBeVisible();
  await answer(page, 'OK');

  await button(page, 'Sauvegarder le brouillon').dblclick();
  await expect(listRow(page, 'Lunettes')).toContainText('Brouillon en cours');
  await expect(page.getByText(QUESTION)).toBeHidden();
  // One request for the refused save and one for the double tap, both with the remark. A third
  // would mean that the second tap saved again.
  expect((await world.requests(new RegExp(DRAFT))).map(({ body }) => body)).toMatchObject([
    { remark: 'Verres progressifs' },
    { remark: 'Verres progressifs' },
  ]);
});

test('The back button keeps a text that is being typed, also when its draft cannot be saved', async ({
  page,
  phone,
  world,
}) => {
  await openForm(page, world, 'Lunettes', { phone });
  await next(page, 'Votre achat');
  // The text is typed key by key and the field keeps the focus, so the back button comes before
  // leaving the field could have stored the value.
  await box(page, 'Remarque').pressSequentially('Monture cassée');
  // Without a limit, every draft save in this story is refused. The text that is found again below
  // can therefore not come from a saved draft.
  await world.answer({ match: DRAFT, status: 409, code: 'CONFLICT' });
  await phone.pressBack();
  await answer(page, 'Sauvegarder le brouillon');
  await expect(page.getByText(NOT_TAKEN)).toBeVisible();
  await answer(page, 'OK');

  await listRow(page, 'Lunettes').click();
  await next(page, 'Votre achat');
  await expect(box(page, 'Remarque')).toHaveValue('Monture cassée');
});

test('A correction in a block that is locked again still counts as a change', async ({ page, world }) => {
  await openForm(page, world, 'Mise à jour', { list: ALL_FORMS });
  await (await openBlock(page, 'Adresse de courrier')).getByRole('button', { name: 'Modifier' }).click();
  await box(page, 'Localité').fill('Dinant');
  // Saving closes the block again, so no field is open any more when the arrow is tapped. The
  // question must still come, because the form differs from what was loaded.
  await button(page, 'Enregistrer les modifications').click();
  await backArrow(page).click();
  await expect(page.getByText(QUESTION)).toBeVisible();
});

test('The lock costs no answer, and a form that could not be sent is sent again', async ({ page, phone, world }) => {
  test.slow();
  await page.clock.install();
  await signIn(page, phone, world, JEAN);
  await openOsteopathyFromHome(page);
  await fillCare(page);
  await lock(page, phone);
  // Spreading both storages collects their keys and values in one text. A name from the form must
  // not be readable there while the app is locked.
  expect(await page.evaluate(() => JSON.stringify({ ...sessionStorage, ...localStorage }))).not.toContain('Dubois');
  await typePin(page);
  await expect(box(page, 'Ostéopathe')).toHaveValue('Dubois Alice');
  await expect(box(page, 'Montant payé')).toHaveValue('50');
  // The lock must not turn the answers into a draft, nor delete one: they come back without a
  // request to the form service.
  expect(await world.requests(/^(PUT|DELETE) .*eform/)).toEqual([]);

  await goToSummary(page);
  // An answer without content counts as a failed submission, even though no error status is set.
  // It is given once, so the second attempt succeeds.
  await world.answer({ match: SUBMISSION, body: {}, times: 1 });
  await button(page, 'Envoyer ma demande').click();
  await expect(page.getByText(NOT_TAKEN)).toBeVisible();
  await answer(page, 'OK');
  await next(page, 'Récapitulatif');
  expect(await send(page, world)).toMatchObject({ amount: '50', isAccident: 'N' });

  // The lock closes the confirmation. It comes back after the PIN, and the form that was sent does not.
  await lock(page, phone);
  await expectNoModal(page);
  await expect(page).toHaveURL(/\/unlock$/);
  await typePin(page);
  await expect(page.getByText(SENT)).toBeVisible();
  await answer(page, 'Terminer');
  // The answers that were kept through the first lock must be dropped once the form is sent, so
  // the next form starts empty.
  await openOsteopathyFromHome(page);
  await expect(box(page, 'Montant payé')).toHaveValue('');
});

test('While a form is being sent, the back button does nothing', async ({ page, phone, world }) => {
  await openForm(page, world, 'Ostéopathie', { phone });
  await fillCare(page);
  await goToSummary(page);
  // The hold keeps the form in the state of being sent, which would otherwise pass too quickly to
  // press the back button in it.
  const submission = await world.hold({ match: SUBMISSION });
  await button(page, 'Envoyer ma demande').dblclick();
  await expect(page.getByText("Demande de remboursement en cours d'envoi")).toBeVisible();
  await phone.pressBack();
  await submission.release();
  await expect(button(page, 'Terminer')).toBeVisible();
  await expect(page).toHaveURL(/\/e-forms\/forms$/);
  // This covers the double tap: the second one must not send the form again.
  expect(await sentValues(world)).toHaveLength(1);
});

test('A sent form chains two more, each opens clean, and the lock keeps the chain', async ({ page, phone, world }) => {
  test.slow();
  await page.clock.install();
  await openForm(page, world, 'Certificat', { list: '/e-forms/cert-forms-list', phone });
  await box(page, 'Premier jour').fill('10/03/2025');
  // The last day is first set before the first day, 1 March against 10 March, to see the message.
  // The correction to 20 March then lets the form go on.
  await box(page, 'Dernier jour').fill('01/03/2025');
  await expect(page.getByText('Le dernier jour ne peut pas précéder le premier.')).toBeVisible();
  await box(page, 'Dernier jour').fill('20/03/2025');
  await page.getByRole('radio', { name: 'Un accident' }).check();
  await next(page, 'Joignez une photo');
  await next(page, 'Récapitulatif');
  await send(page, world);
  await lock(page, phone);
  await typePin(page);
  // The confirmation now lies over the home page instead of the form. Closing it must still open
  // the next form of the chain, not just leave the member at home.
  await expect(page).toHaveURL(/\/home$/);
  await answer(page, 'Terminer');

  // The chained form takes over the first day from the one that was sent. Its other fields are
  // empty, but no error may show before the member has touched them.
  await expect(box(page, "Premier jour d'incapacité")).toHaveValue('10/03/2025');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(button(page, 'Sauvegarder le brouillon')).toBeHidden();
  await box(page, 'Employeur').pressSequentially('Boulangerie Dupré');
  await lock(page, phone);
  await typePin(page);
  // The employer was typed in small letters and comes back in capitals, accents included, after a
  // lock in the middle of typing.
  await expect(box(page, 'Employeur')).toHaveValue('BOULANGERIE DUPRÉ');
  // The cause was chosen in the first form. It must not slip into the values of the second.
  expect(await send(page, world)).not.toHaveProperty('cause');
  await button(page, 'Terminer').click();

  await page.getByRole('switch', { name: 'Une autre personne' }).click();
  // Switching on the other person makes the name required, so the form can't be sent until it is
  // filled in.
  await expect(button(page, 'Envoyer mon certificat')).toBeDisabled();
  await box(page, 'Nom de cette personne').fill('M. Dubois');
  expect(await send(page, world)).toMatchObject({ hasThirdParty: true, thirdParty: 'M. Dubois' });
  await button(page, 'Terminer').click();
  await expect(page).toHaveURL(/\/home$/);
  // Each form of the chain is sent under its own id, in the order of sending. A repeated id would
  // mean that a chained form overwrote the one before.
  const ids = (await world.requests(new RegExp(SUBMISSION))).map(({ body }) => (body as { id: string }).id);
  expect(ids).toEqual(['411', '412', '413']);
  expect(await world.requests(/^DELETE .*eform/)).toEqual([]);
});

test.describe('A form that is on its way when the app locks', () => {
  test.slow();

  // Waiting for the arrival puts the lock exactly between the request and its answer. Without it
  // the lock could fall before anything was sent. The submission is still pending when this
  // returns, so each story decides when the answer comes.
  async function sendAndLock(page: Page, phone: Phone, submission: { arrived(): Promise<unknown> }): Promise<void> {
    await fillCare(page);
    await goToSummary(page);
    await button(page, 'Envoyer ma demande').click();
    await submission.arrived();
    await lock(page, phone);
  }

  // Closing the confirmation and opening the same form again shows both sides of 'once': the form
  // is empty, and no second confirmation appears over it.
  async function expectConfirmedOnce(page: Page): Promise<void> {
    await expect(page.getByText(SENT)).toBeVisible();
    await expect(page).toHaveURL(/\/home$/);
    await answer(page, 'Terminer');
    await openOsteopathyFromHome(page);
    await expect(box(page, 'Montant payé')).toHaveValue('');
    await expectNoModal(page);
  }

  test.beforeEach(async ({ page, phone, world }) => {
    await page.clock.install();
    await openForm(page, world, 'Ostéopathie', { phone });
  });

  test('is confirmed only after the PIN', async ({ page, phone, world }) => {
    const submission = await world.hold({ match: SUBMISSION });
    await sendAndLock(page, phone, submission);
    // The answer comes while the app still asks for the PIN, so the confirmation has to wait for
    // the unlock.
    await releaseAndWait(page, submission, /eformdocuments/);

    // A dialog over the keypad would take these taps.
    await typePin(page);
    await expectConfirmedOnce(page);
  });

  test('is not shown again when the PIN comes before the answer', async ({ page, phone, world }) => {
    const submission = await world.hold({ match: SUBMISSION });
    await sendAndLock(page, phone, submission);
    // Read before the PIN is typed, so that the poll below can recognise the new value.
    const lastUnlock = storedOn(phone, 'timeWhenPinCodeWasSaved');
    await typePin(page);
    // This is the last thing that an unlock does before it lets the member in.
    await expect.poll(() => storedOn(phone, 'timeWhenPinCodeWasSaved')).not.toBe(lastUnlock);
    // The reverse order of the story above: the member is already back in the app when the answer
    // arrives, so both the unlock and the answer could bring up the confirmation.
    await submission.release();
    await expectConfirmedOnce(page);
  });
});

withAndWithoutAnimations(() => {
  test('A swipe back does nothing while a form is being sent, and asks about the draft afterwards', async ({
    page,
    iphone,
    world,
  }) => {
    test.slow();
    await openForm(page, world, 'Ostéopathie', { phone: iphone });
    await fillCare(page);
    await goToSummary(page);
    // The refusal is part of the hold, so it takes effect on release. Until then the form counts
    // as being sent.
    const submission = await world.hold({ match: SUBMISSION, status: 409, code: 'CONFLICT' });
    await button(page, 'Envoyer ma demande').click();
    await submission.arrived();
    await swipeBack(page);
    await submission.release();
    await expect(page.getByText(NOT_TAKEN)).toBeVisible();
    await answer(page, 'OK');
    // The swipe made during the sending must be lost, not kept for later: once the error is
    // closed, no question about the draft may follow and the form is still open.
    await expectNoModal(page);
    await expect(page).toHaveURL(/\/e-forms\/forms$/);

    await swipeBack(page);
    await expect(page.getByText(QUESTION)).toBeVisible();
  });
});

test('A form that is opened again while its draft is on its way shows the answers', async ({ page, world }) => {
  test.slow();
  await openForm(page, world, 'Ostéopathie');
  await box(page, 'Montant payé').fill('45');
  // The draft is held on its way, so that the form can be opened again before its answers are
  // stored.
  const draft = await world.hold({ match: DRAFT });
  await backArrow(page).click();
  await answer(page, 'Sauvegarder le brouillon');
  await draft.arrived();

  // The read of the form is held as well. It leaves before the draft is stored, so its answer
  // alone could lack the 45.
  const form = await world.hold({ match: 'GET .*eforms/101' });
  await listRow(page, 'Ostéopathie').click();
  await form.arrived();
  // The wait is set up before the draft is released, because the list may reload at once. The list
  // is thus up to date while the form is still loading, and only then does the form arrive.
  const listReloaded = page.waitForResponse(/eforms\?menuType/);
  await draft.release();
  await listReloaded;
  await form.release();
  await expect(box(page, 'Montant payé')).toHaveValue('45');
});

test('A draft that was on its way when the app locked opens after the PIN', async ({ page, phone, world }) => {
  test.slow();
  await page.clock.install();
  await openForm(page, world, 'Lunettes', { phone });
  await next(page, 'Votre achat');
  await box(page, 'Montant payé').fill('45');
  const draft = await world.hold({ match: DRAFT });
  await button(page, 'Sauvegarder le brouillon').click();
  await draft.arrived();
  await lock(page, phone);
  // The draft is stored while the app is locked. No list or form is on the screen to take note of
  // it, so the unlock has to bring the member back to the right answers.
  await releaseAndWait(page, draft, /eforms\/102/);

  await typePin(page);
  // After the unlock the form starts at its first section again, so the story moves forward to
  // reach the amount.
  await next(page, 'Votre achat');
  await expect(box(page, 'Montant payé')).toHaveValue('45');
});

test.describe('A file that is still on its way, the only change in its form', () => {
  test.slow();

  /** Goes to the documents of a new form, and adds one. */
  async function beginUpload(page: Page, world: StandIns, answer = {}) {
    await next(page, 'Origine des soins');
    await next(page, 'Vos documents');
    // The hold stands before the file is chosen, since the upload starts by itself after that.
    // Callers can pass a status and a code to make it fail on release.
    const upload = await world.hold({ match: 'uploadeddocuments', ...answer });
    // The listener comes before the click that opens the chooser, or the event could be missed.
    const chooser = page.waitForEvent('filechooser');
    await page.getByRole('group', { name: 'Prescription' }).getByRole('button', { name: 'Ajouter' }).click();
    await button(page, 'Sélectionner un document').click();
    const file = { name: 'ordonnance.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-') };
    await (await chooser).setFiles(file);
    // The upload is still pending when this returns. The caller decides whether the member leaves
    // or the app locks before it is released.
    await upload.arrived();
    return upload;
  }

  withAndWithoutAnimations(() => {
    test('goes into the draft when the member leaves', async ({ page, iphone, world }) => {
      await openForm(page, world, 'Ostéopathie', { phone: iphone });
      const upload = await beginUpload(page, world);
      await swipeBack(page);
      await answer(page, 'Sauvegarder le brouillon');
      await expect(page.locator('app-e-forms')).toHaveCount(0);
      // The member is already back in the list, but the draft waits for its file. Sending it now
      // would store it without the document.
      expect(await world.requests(new RegExp(DRAFT))).toEqual([]);
      // Another form doesn't wait for it.
      await listRow(page, 'Lunettes').click();
      await next(page, 'Votre achat');
      await upload.release();
      await expect
        .poll(() => world.requests(new RegExp(DRAFT)))
        .toMatchObject([{ body: { prescription: expect.stringContaining('ordonnance.pdf') } }]);
    });
  });

  /** The member has chosen a picture, and saves the draft before the phone delivers it. */
  async function leaveWithoutPhoto(page: Page, phone: Phone, world: StandIns): Promise<() => void> {
    // The app fetches the picture from this address once the phone has delivered it, so the
    // browser must answer in place of the phone.
    await page.route('**/_capacitor_file_/photo.jpg', route => route.fulfill({ body: Buffer.alloc(2048) }));
    // Does nothing until the app asks the phone for a picture, and is then replaced by the
    // function that delivers it.
    let deliver = () => {};
    const photo = { path: 'file:///photo.jpg', webPath: '/_capacitor_file_/photo.jpg' };
    phone.on('Camera', 'getPhoto', () => new Promise(resolve => (deliver = () => resolve(photo))));
    await openForm(page, world, 'Ostéopathie', { phone });
    await next(page, 'Origine des soins');
    await next(page, 'Vos documents');
    await page.getByRole('group', { name: 'Prescription' }).getByRole('button', { name: 'Ajouter' }).click();
    await button(page, 'Photothèque').click();
    // This text shows that the app is waiting for the picture, so `deliver` has been replaced by
    // the time it is returned.
    await expect(page.getByText('Votre document arrive…')).toBeVisible();
    // The swipe has to reach the form, so the story first waits until the sheet with the choices
    // has gone.
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
    await swipeBack(page);
    await answer(page, 'Sauvegarder le brouillon');
    await expect(page.locator('app-e-forms')).toHaveCount(0);
    expect(await world.requests(new RegExp(DRAFT))).toEqual([]);
    return deliver;
  }

  test('goes into the draft too when the phone delivers it only then', async ({ page, iphone, world }) => {
    const deliver = await leaveWithoutPhoto(page, iphone, world);
    // The form has been closed by now. The picture must still be uploaded and reach the draft,
    // although no screen is waiting for it.
    deliver();
    await expect
      .poll(() => world.requests(new RegExp(DRAFT)))
      .toMatchObject([{ body: { prescription: expect.stringContaining('image-1') } }]);
  });

  test('holds up the draft no longer than half a minute when the phone never delivers it', async ({
    page,
    iphone,
    world,
  }) => {
    // Half a minute passes in one step further down, which needs the clock to be replaced before
    // the app starts its timer.
    await page.clock.install();
    await leaveWithoutPhoto(page, iphone, world);
    await expectNoModal(page);
    // These 30,000 milliseconds are the full half minute. After that the draft is saved without
    // the picture, and the member is told that a document is missing.
    await page.clock.fastForward(30_000);
    await expect(page.getByText("Un document n'a pas pu être envoyé.")).toBeVisible();
    expect(await world.requests(new RegExp(DRAFT))).toHaveLength(1);
  });

  test('is there after the lock', async ({ page, phone, world }) => {
    await page.clock.install();
    await openForm(page, world, 'Ostéopathie', { phone });
    const upload = await beginUpload(page, world);
    await lock(page, phone);
    await typePin(page);
    // The unlock doesn't wait for it, only its form does.
    await expect(page).toHaveURL(/\/e-forms\/forms$/);
    await phone.pressBack();
    await expect(page).toHaveURL(/\/home$/);
    await openOsteopathyFromHome(page);
    // Released only after the form was opened again, so the file has to find its way into a form
    // that was left and reopened while it was on its way.
    await upload.release();
    await next(page, 'Origine des soins');
    await next(page, 'Vos documents');
    await expect(page.getByText('ordonnance.pdf')).toBeVisible();
  });

  test('is asked for again when it fails behind the lock', async ({ page, phone, world }) => {
    await page.clock.install();
    await openForm(page, world, 'Ostéopathie', { phone });
    const upload = await beginUpload(page, world, { status: 409, code: 'CONFLICT' });
    await lock(page, phone);
    // The upload fails while the app is locked. The message has to wait for the PIN, because
    // nobody could read it before.
    await upload.release();
    await typePin(page);
    await expect(page.getByText("Un document n'a pas pu être envoyé.")).toBeVisible();
    await answer(page, 'OK');
    // Moving on to the next section shows that the form is usable again after the message, so the
    // document can be added once more.
    await next(page, 'Origine des soins');
  });
});

test("After the lock a child's form is still hers, with the text that was being typed", async ({
  page,
  phone,
  world,
}) => {
  test.slow();
  await page.clock.install();
  await openForm(page, world, 'Lunettes', { phone, niss: ANNE, selected: LEA });
  await next(page, 'Votre achat');
  await box(page, 'Remarque').pressSequentially('Monture cassée');
  await lock(page, phone);
  await typePin(page);
  await next(page, 'Votre achat');
  await button(page, 'Sauvegarder le brouillon').click();
  // After an unlock the form lies over the home page, so saving leads there and not to the list
  // that it was first opened from.
  await expect(page).toHaveURL(/\/home$/);
  // The request must carry the child's number in its address. The parent is the one who signed in,
  // so a selection lost in the lock would put the draft in her own name.
  expect(await world.requests(new RegExp(DRAFT))).toMatchObject([
    { address: expect.stringContaining(LEA), body: { remark: 'Monture cassée' } },
  ]);
});

test('A wrong account number is not locked in by way of a draft', async ({ page, world }) => {
  await openForm(page, world, 'Mise à jour', { list: ALL_FORMS });
  await (await openBlock(page, 'Compte de remboursement')).getByRole('button', { name: 'Modifier' }).click();
  // Not a valid account number. Saving it in a draft is allowed, but it must not come back as an
  // accepted value.
  await box(page, 'Numéro de compte').fill('BE00 1234');
  await backArrow(page).click();
  await answer(page, 'Sauvegarder le brouillon');
  await expect(listRow(page, 'Mise à jour')).toContainText('Brouillon en cours');

  await listRow(page, 'Mise à jour').click();
  await answer(page, 'Continuer');
  await expect(block(page, 'Compte de remboursement').getByRole('alert')).toHaveText('IBAN invalide.');
  // The block stays open with its error and offers no way to cancel, so the wrong number can't be
  // closed away unseen. Sending stays disabled until it is corrected.
  await expect(button(page, 'Annuler')).toBeHidden();
  await next(page, 'Récapitulatif');
  await expect(button(page, 'Envoyer mon formulaire')).toBeDisabled();
});

test('Neither a double tap on the arrow nor the back button leaves a form without drafts from its second section', async ({
  page,
  phone,
  world,
}) => {
  // The match is a pattern, so the question mark is escaped. It limits the stub to the list, which
  // is where the app learns that this form has no drafts.
  await world.answer({ match: 'eforms\\?', body: [{ id: 101, lib: 'Ostéopathie', draftDisabled: true }] });
  await openForm(page, world, 'Ostéopathie', { phone });
  await box(page, 'Montant payé').fill('45');
  await next(page, 'Origine des soins');
  // The first tap returns to the first section, where a second one would leave the form and lose
  // the amount. The second tap must therefore be ignored, which the step forward below confirms.
  await backArrow(page).dblclick();
  await next(page, 'Origine des soins');
  await expect(page).toHaveURL(/\/e-forms\/forms$/);

  await phone.pressBack();
  await expect(box(page, 'Montant payé')).toHaveValue('45');
  // The same button now leaves, because the form is at its first section. No question comes,
  // although an amount was filled in, as there is no draft to save.
  await phone.pressBack();
  await expect(page).toHaveURL(/\/refund-forms-list$/);
});

withAndWithoutAnimations(() => {
  test('A swipe back leaves a form without drafts only from its first section', async ({ page, iphone, world }) => {
    await world.answer({ match: 'eforms\\?', body: [{ id: 101, lib: 'Ostéopathie', draftDisabled: true }] });
    await openForm(page, world, 'Ostéopathie', { phone: iphone, niss: SOPHIE });
    await box(page, 'Montant payé').fill('45');
    await next(page, 'Origine des soins');
    // A swipe would take the whole form away, not just one section, so it must do nothing here.
    await swipeBack(page);
    await expect(page.getByText('Origine des soins')).toBeVisible();

    // The notification opens another page over the form. The swipe must work on that page, and be
    // blocked again once the form is back: the first one below closes the page, the second one
    // does nothing.
    await tapNotification(iphone, 'indemCitKoWarn/5009');
    await expect(page.getByText('Données manquantes')).toBeVisible();
    await swipeBack(page);
    await expect(page.getByText('Origine des soins')).toBeVisible();
    await swipeBack(page);
    await expect(page.getByText('Origine des soins')).toBeVisible();
    // The arrow goes back one section, and from there the swipe is free to leave the form.
    await backArrow(page).click();
    await expect(box(page, 'Montant payé')).toHaveValue('45');
    await swipeBack(page);
    await expect(page).toHaveURL(/\/refund-forms-list$/);
  });
});

test('The list forgets a draft that was sent, also when its chain is given up', async ({ page, world }) => {
  test.slow();
  await openForm(page, world, 'Certificat', { list: '/e-forms/cert-forms-list' });
  await box(page, 'Premier jour').fill('10/03/2025');
  await box(page, 'Dernier jour').fill('20/03/2025');
  await page.getByRole('radio', { name: 'Un accident' }).check();
  await backArrow(page).click();
  await answer(page, 'Sauvegarder le brouillon');
  // The draft has to be visible in the list first, otherwise its absence at the end would prove
  // nothing.
  await expect(listRow(page, 'Certificat')).toContainText('Brouillon en cours');
  await listRow(page, 'Certificat').click();
  await answer(page, 'Continuer');
  await next(page, 'Joignez une photo');
  await next(page, 'Récapitulatif');
  await send(page, world);
  await button(page, 'Terminer').click();
  // Closing the confirmation has opened the next form of the chain, which is then left without
  // being sent.
  await expect(box(page, 'Employeur')).toBeVisible();

  // A chained document that is deleted would reload the list too.
  await world.answer({ match: 'DELETE .*eformdocuments', status: 409, code: 'CONFLICT' });
  await backArrow(page).click();
  // The row must have lost its draft because the form was sent, and show its usual text again.
  await expect(listRow(page, 'Certificat')).toContainText('Formulaire en ligne');
});

test('Analytics hears the steps of a form, and none of its answers', async ({ page, world }) => {
  await openForm(page, world, 'Ostéopathie');
  await fillCare(page);
  await goToSummary(page);
  await send(page, world);
  const events = await recordedEvents(page);
  const steps = events.filter(({ Tool_Functionality }) => Tool_Functionality === 'EForms details');
  // The match demands exactly these four events in order: one for each of the sections 2 and 3,
  // one for the summary and one for the sending.
  expect(steps).toMatchObject([
    { eFormsID: '101', Tool_Step_Name: 'Next', Tool_Step: '2' },
    { eFormsID: '101', Tool_Step_Name: 'Next', Tool_Step: '3' },
    { eFormsID: '101', Tool_Step_Name: 'Summary', Tool_Category: 'Consult' },
    { eFormsID: '101', Tool_Step_Name: 'Complete', Tool_Category: 'Send', Tool_Step: 'End' },
  ]);
  // This looks through all recorded events, not just the steps of the form, so an answer that
  // slipped into another event is noticed too.
  expect(JSON.stringify(events)).not.toContain('Dubois');
});
