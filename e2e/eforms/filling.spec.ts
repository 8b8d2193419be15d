/*
 * These end-to-end tests fill in electronic forms as a member would, and compare what the server
 * receives with what was typed, chosen or filled in beforehand. `openForm` opens a form by its
 * name, whereas `openDefinition` and `openSections` show one that the test builds itself from the
 * definition helpers. The scripts in such a definition are strings that the app runs against
 * `this.model.ef`, so a value of the test reaches them only when it is written into the string.
 * From there `next` moves through the sections, and `send` submits the form and returns the values
 * that were sent.
 */
import {
  YES_OR_NO,
  day,
  field,
  options,
  required,
  script,
  section,
  shownIf,
  subSection,
  text,
  upload,
} from '../../local/data/eforms/definition';
import { ANNE, JEAN, LEA, ODETTE, SOPHIE } from '../../local/national-numbers';
import { expectAccessible, expectUsableByAll } from '../support/accessibility';
import { expect, test } from '../support/app';
import { tapTwice } from '../support/quick-taps';
import { expectNoModal } from '../support/screen';
import { signIn } from '../support/sign-in';
import {
  ALL_FORMS,
  backArrow,
  block,
  box,
  button,
  choose,
  fillCare,
  goToSummary,
  listRow,
  next,
  openBlock,
  openDefinition,
  openForm,
  openSections,
  send,
  sentValues,
  summaryRow,
} from './steps';

test('Jean finds a form by a keyword, fills it, checks the summary and sends it', async ({ page, phone, world }) => {
  await signIn(page, phone, world, JEAN);
  await page.locator('app-home').getByText('Demande de remboursement', { exact: true }).click();
  await expect(listRow(page, 'Logopédie')).toBeVisible();
  // The word is typed without its accent and does not occur in the title of the form it must find,
  // so the match comes from a keyword.
  await page.getByRole('searchbox').fill('vertebres');
  await expect(page.locator('app-e-forms-list app-row-large')).toHaveCount(1);
  await listRow(page, 'Ostéopathie').click();
  await expect(page.getByRole('heading', { name: 'Pour Jean Lambert Ostéopathie' })).toBeVisible();

  await box(page, 'Ostéopathe').pressSequentially('mar');
  await expect(page.getByRole('option')).toHaveCount(25);
  await page.getByRole('listbox').evaluate(list => list.scrollTo(0, list.scrollHeight));
  await page.getByRole('option', { name: 'Maréchal Hugues' }).click();
  // The field adds the slashes itself: the eight digits are sent as `15/05/2024`. In the next line
  // the decimal comma becomes a point, so `12,5` is sent as `12.5`.
  await box(page, 'Date de la séance').pressSequentially('15052024');
  await box(page, 'Montant payé').pressSequentially('12,5');
  await next(page, 'Origine des soins');

  await page.getByRole('radio', { name: 'Oui' }).check();
  // The `<` has to come through as plain text. If the summary read the answer as HTML, the rest of
  // the sentence could disappear.
  await box(page, "Lieu de l'accident").fill('Salle de sport, poids <70 kg');
  const account = await openBlock(page, 'Compte de remboursement');
  await account.getByRole('button', { name: 'Modifier' }).click();
  // Typed in lower case, the number is shown in capitals once the block is saved, and it is sent
  // without its spaces.
  await box(page, 'Numéro de compte').fill('be71 0961 2345 6769');
  await button(page, 'Enregistrer les modifications').click();
  await expect(box(page, 'Numéro de compte')).toHaveValue('BE71 0961 2345 6769');
  await next(page, 'Vos documents');
  await next(page, 'Récapitulatif');

  await expect(summaryRow(page, 'Ostéopathe')).toContainText('Maréchal Hugues');
  await expect(summaryRow(page, "Lieu de l'accident")).toContainText('Salle de sport, poids <70 kg');
  const values = await send(page, world);
  expect(values).toMatchObject({ date: '15/05/2024', amount: '12.5', account: 'BE71096123456769', isAccident: 'O' });
  // The chosen practitioner travels as a JSON string inside the values, so it has to be parsed
  // before its parts can be compared.
  expect(JSON.parse(values['practitioner'] as string)).toMatchObject({ lastName: 'Maréchal', zipCode: '1040' });

  await expect(page.getByText('Demande de remboursement envoyée')).toBeVisible();
  await expect(page.getByText(/par e-mail à jean.*@/i)).toBeVisible();
  await button(page, 'Terminer').click();
  await expect(page).toHaveURL(/\/home$/);
  await expectNoModal(page);
});

test('A skipped answer shows in the summary, and "Modifier" leads to its message', async ({ page, world }) => {
  await openForm(page, world, 'Ostéopathie');
  await choose(page, 'Ostéopathe', 'dubois', 'Dubois Alice');
  await box(page, 'Date de la séance').fill('15052024');
  // The amount is still empty here, but a question that was merely passed over is not reported
  // while the member is filling in the section.
  await expect(page.getByRole('alert')).toHaveCount(0);
  await goToSummary(page);
  await expect(summaryRow(page, 'Montant payé')).toContainText('À compléter');
  // The summary can be reached with an answer missing. It is the sending that stays blocked.
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();

  // Going back this way turns the silent gap into a message at the field, and the answers already
  // given must still be there.
  await button(page, 'Modifier').first().click();
  await expect(box(page, 'Montant payé')).toHaveAccessibleDescription('Indiquez le montant que vous avez payé.');
  await expect(box(page, 'Date de la séance')).toHaveValue('15/05/2024');
  await expect(box(page, 'Ostéopathe')).toHaveValue('Dubois Alice');
});

test('The arrow of the summary leads to the message of a skipped answer too', async ({ page, world }) => {
  await openForm(page, world, 'Contraception');
  await next(page, 'Récapitulatif');
  // Same gap, other way back: the arrow has to reveal the message just as "Modifier" does.
  await backArrow(page).click();
  await expect(box(page, 'Montant payé')).toHaveAccessibleDescription('Indiquez le montant que vous avez payé.');
});

test('"Non" hides the further question, and its answer is not sent', async ({ page, world }) => {
  await openForm(page, world, 'Ostéopathie', { niss: ODETTE });
  await fillCare(page);
  await next(page, 'Origine des soins');
  await page.getByRole('radio', { name: 'Oui' }).check();
  await box(page, "Lieu de l'accident").fill('Namur');
  // The place has already been typed when the answer changes, so the value exists and has to be
  // dropped, not merely left unasked.
  await page.getByRole('radio', { name: 'Non' }).check();
  await expect(box(page, "Lieu de l'accident")).toBeHidden();
  await box(page, 'Numéro de compte').fill('BE68 5390 0754 7034');
  await next(page, 'Vos documents');
  await next(page, 'Récapitulatif');
  // Odette has no e-mail address, so neither the summary nor the confirmation promises one.
  await expect(page.getByText('Vérifiez vos informations')).toBeVisible();
  await expect(page.getByText('récapitulatif par e-mail')).toHaveCount(0);

  // The absence of the key matters here: an empty value under `accidentPlace` would fail too.
  expect(await send(page, world)).not.toHaveProperty('accidentPlace');
  await expect(page.locator('ion-modal')).not.toContainText('e-mail');
});

test('An answer that a later one rules out is asked again, and never sent', async ({ page, world }) => {
  // Any country other than `fr`, including none yet, gives the Belgian towns. The same script
  // serves the town and the port, so one change of country can rule out both answers.
  const places = script(`
    const names = this.model.ef.country === 'fr' ? ['Lille', 'Calais'] : ['Namur', 'Mons'];
    return names.map(name => ({ value: name, label: name }));`);
  const expressions = { 'props.options': places };
  // The quay depends on the port, which depends on the country. When the country changes, the port
  // "Calais" goes first and only then does "Quai Nord" lose its place, although the quay stands
  // above the port in the form.
  const quays = script("return this.model.ef.port === 'Calais' ? [{ value: 'nord', label: 'Quai Nord' }] : [];");
  await openDefinition(
    page,
    world,
    field('select', 'country', 'Pays', options({ fr: 'France', be: 'Belgique' })),
    required('Choisissez une ville.', field('select', 'town', 'Ville', {}, { expressions })),
    // Its options follow the answer below it.
    field('select', 'quay', 'Quai', {}, { expressions: { 'props.options': quays } }),
    field('radio', 'port', 'Port', {}, { expressions }),
    field(
      'amount',
      'amount',
      'Montant',
      {},
      { expressions: { 'props.max': script("return this.model.ef.country === 'fr' ? 500 : 100;") } },
    ),
  );
  await choose(page, 'Pays', 'fra', 'France');
  await choose(page, 'Ville', 'lil', 'Lille');
  await page.getByRole('radio', { name: 'Calais' }).check();
  await choose(page, 'Quai', 'nord', 'Quai Nord');
  // 400 is within the French maximum of 500 but above the Belgian one of 100, so the change of
  // country below makes it wrong without anybody touching it.
  await box(page, 'Montant').fill('400');
  await expect(button(page, 'Envoyer ma demande')).toBeEnabled();

  await choose(page, 'Pays', 'bel', 'Belgique');
  // The town is required, so losing it gives a message. The amount stays in its box and is judged
  // against the new maximum. The port and the quay are optional and vanish without a message.
  await expect(page.getByRole('alert')).toHaveText(['Choisissez une ville.', 'Indiquez 100 au maximum.']);
  await box(page, 'Montant').fill('40');
  await expect(page.getByRole('alert')).toHaveText(['Choisissez une ville.']);
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  await choose(page, 'Ville', 'nam', 'Namur');
  // `toEqual` allows no further keys, so this proves that neither the port nor the quay is sent
  // with its old value.
  expect(await send(page, world)).toEqual({ country: 'be', town: 'Namur', amount: '40' });
});

test('The last section leads to a wrong answer in another one', async ({ page, world }) => {
  const max = { expressions: { 'props.max': script("return this.model.ef.country === 'fr' ? 500 : 100;") } };
  // The hidden section contains a required question without an answer. It must neither block the
  // form nor be the place to which the member is led.
  const form = [
    section('unseen', [required('Nommez votre employeur.', field('input', 'employer', 'Employeur'))], { hide: true }),
    section('first', [field('amount', 'amount', 'Montant', {}, max)]),
    section('last', [field('select', 'country', 'Pays', options({ fr: 'France', be: 'Belgique' }))]),
  ];
  // The form starts out valid, as 400 is allowed for France. The amount becomes wrong only through
  // the country, which is asked in the last section while the amount is out of sight.
  await openSections(page, world, form, { country: 'fr', amount: '400' });
  await button(page, 'Suivant').click();
  await choose(page, 'Pays', 'bel', 'Belgique');
  // The button can be pressed although an answer elsewhere is wrong. The press gives a message,
  // and closing it leads to the section with that answer.
  await button(page, 'Envoyer ma demande').click();
  await button(page, "C'est compris !").click();
  await expect(page.getByRole('alert')).toHaveText('Indiquez 100 au maximum.');
  await expect(box(page, 'Montant')).toHaveValue('400');
  expect(await world.requests(/^POST .*eformdocuments/)).toEqual([]);
});

test('A block that is to be deleted asks for nothing, until the deletion is cancelled', async ({ page, world }) => {
  // Deleting the block writes `deleted` under `ef.state`. The model therefore records the
  // deletion, and the value is sent with the rest of the answers.
  const deletableConfig = {
    isDeletionEnabled: true,
    deletionModelKey: 'ef.state',
    deletionModelValue: 'deleted',
    cancelDeletionModelValue: 'kept',
    isCancelDeletionEnabled: true,
  };
  // The last field has no place on the screen and holds the state of the block. `resetOnHide:
  // false` lets it keep that value although it is hidden.
  const fields = [
    required('Indiquez un nom.', field('input', 'name', 'Nom')),
    day('since', 'Depuis le'),
    field('amount', 'amount', 'Montant', { max: 100 }),
    field('input', 'state', '', {}, { hide: true, resetOnHide: false }),
  ];
  // This rule belongs to the block as a whole and needs the phone number, which the test leaves
  // empty. The block therefore stays wrong, whatever its own fields contain, until it is deleted.
  const rule = { validators: { together: script('return !!this.model.ef.phone;') } };
  const contact = subSection({ label: 'Contact', isDeletable: true, deletableConfig }, fields, rule);
  await openDefinition(page, world, field('input', 'phone', 'Téléphone'), contact);
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  // April has 30 days, so this is no date. With the missing name, the amount above 100 and the
  // missing phone number, every kind of error is present before the deletion.
  await box(page, 'Depuis le').fill('31/04/2024');
  await box(page, 'Montant').fill('400');
  await button(page, 'Supprimer').click();
  await page.locator('ion-modal').getByRole('button', { name: 'Supprimer' }).click();
  await expect(button(page, 'Envoyer ma demande')).toBeEnabled();

  await openBlock(page, 'Contact');
  await expect(page.getByRole('alert')).toHaveCount(0);
  await button(page, 'Annuler la suppression').click();
  // With the deletion cancelled, the rules of the block count again at once.
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  await box(page, 'Nom').fill('Claire');
  await box(page, 'Montant').fill('40');
  // The name and the amount are right by now, but the date and the rule of the block still fail.
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  await button(page, 'Supprimer').click();
  await page.locator('ion-modal').getByRole('button', { name: 'Supprimer' }).click();
  expect(await send(page, world)).toMatchObject({ state: 'deleted' });
});

test('A rule between two answers of different sections is asked when either changes', async ({ page, world }) => {
  // The dates are compared as text with the year first: `12/05/2024` becomes `2024,05,12`, which
  // comes after `2024,05,10`. Without the reversal the day would decide before the month and the
  // year. An empty answer passes, and so does the same day.
  const order = {
    expression: script(
      "var day = text => text.split('/').reverse().join(); return !control.value || day(control.value) >= day(this.model.ef.from);",
      ['control'],
    ),
    message: 'Le dernier jour précède le premier.',
  };
  // It writes something else each time, and must not go on for ever.
  const counting = script("field.form.get('ef.count').setValue(Math.random(), { emitEvent: false }); return true;", [
    'control',
    'field',
  ]);
  // The question is used twice: in a panel of the first section, and under the key `ef.end` in the
  // last section, next to the day with which both are compared.
  const until = { ...day('until', 'Dernier jour'), validators: { order, counting } };
  const panel = subSection({ label: 'Fin', isDeletable: true }, [until]);
  await openSections(
    page,
    world,
    [
      section('first', [panel, field('input', 'count', 'Compte')]),
      section('last', [day('from', 'Premier jour'), { ...until, key: 'ef.end', props: { label: 'Fin prévue' } }]),
    ],
    { from: '10/05/2024', until: '12/05/2024' },
  );
  await button(page, 'Suivant').click();
  await box(page, 'Fin prévue').fill('13/05/2024');
  // Both later days are now too early: the 12th in the panel of the first section and the 13th in
  // this one. Sending leads to the first section, hence the "Suivant" that follows to come back
  // here.
  await box(page, 'Premier jour').fill('15/05/2024');
  await button(page, 'Envoyer ma demande').click();
  await button(page, "C'est compris !").click();
  await button(page, 'Suivant').click();
  await expect(page.getByRole('alert')).toHaveText('Le dernier jour précède le premier.');
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  // The 13th is not before the 13th, so the message in this section goes. The 12th in the other
  // section is still wrong, which the next attempt to send must find.
  await box(page, 'Premier jour').fill('13/05/2024');
  await expect(page.getByRole('alert')).toHaveCount(0);

  await button(page, 'Envoyer ma demande').click();
  await button(page, "C'est compris !").click();
  // The panel is open.
  await expect(box(page, 'Dernier jour')).toHaveAccessibleDescription('Le dernier jour précède le premier.');
  await box(page, 'Dernier jour').fill('14/05/2024');
  await button(page, 'Suivant').click();
  expect(await send(page, world)).toMatchObject({ from: '13/05/2024', until: '14/05/2024', end: '13/05/2024' });
});

test('No panel opens over a box in which somebody types, but its wrong answer is not sent', async ({ page, world }) => {
  // The answers are strings, and the plus signs turn them into numbers. Compared as text, `'500'
  // <= '1200'` would be false, because 5 comes after 1.
  const rule = {
    order: { expression: script('return +this.model.ef.part <= +this.model.ef.total;'), message: 'Trop.' },
  };
  const part = { ...field('amount', 'part', 'Part'), validators: rule };
  // This label repeats the total as the scripts see it, which lets the test know when they have
  // caught up with the typing.
  const echo = { ...text(''), expressions: { 'props.label': script("return 'Total ' + this.model.ef.total;") } };
  const panel = subSection({ label: 'Déjà payé', isDeletable: true }, [part]);
  await openSections(page, world, [section('only', [panel, field('amount', 'total', 'Montant total'), echo])], {
    part: '500',
    total: '800',
  });
  // A single 1 is what the box holds when somebody has just begun to type 1200. For that moment
  // 500 exceeds the total and the rule in the closed panel fails.
  await box(page, 'Montant total').fill('1');
  // Waiting for the new label comes first. Otherwise the check that the panel is closed could pass
  // simply because nothing had reacted yet.
  await expect(page.getByText('Total 1')).toBeVisible();
  await expect(box(page, 'Part')).toBeHidden();
  // Now the member has finished and asks to send, so the panel may open and show its message.
  await button(page, 'Envoyer ma demande').click();
  await button(page, "C'est compris !").click();
  await expect(box(page, 'Part')).toHaveAccessibleDescription('Trop.');
  await box(page, 'Montant total').fill('1200');
  expect(await send(page, world)).toEqual({ part: '500', total: '1200' });
});

test('An answer is not taken over by another question with the same key, unless that one shows it', async ({
  page,
  world,
}) => {
  // All four questions below write to the same key, `reason`, and the status decides which one is
  // shown. Each is required, so an answer that does not fit must count as missing.
  const shownFor = (status: string, one: Parameters<typeof required>[1]) =>
    shownIf(`this.model.ef.status === '${status}'`, required('Indiquez un motif.', one));
  await openDefinition(
    page,
    world,
    field(
      'radio',
      'status',
      'Statut',
      options({ employed: 'Salarié', own: 'Indépendant', retired: 'Pensionné', none: 'Sans emploi' }),
    ),
    shownFor('employed', field('radio', 'reason', 'Motif', options({ a: 'Licenciement', b: 'Démission' }))),
    shownFor('own', field('radio', 'reason', 'Motif', options({ b: 'Faillite' }))),
    shownFor('retired', day('reason', 'Depuis le')),
    shownFor('none', field('input', 'reason', 'Autre motif')),
  );
  await page.getByRole('radio', { name: 'Salarié' }).check();
  await page.getByRole('radio', { name: 'Licenciement' }).check();
  await expect(button(page, 'Envoyer ma demande')).toBeEnabled();
  // The stored `a` is not among the options of the first of these questions and is not a date for
  // the second. Both must ask afresh instead of sending an answer that the member cannot see.
  for (const status of ['Indépendant', 'Pensionné']) {
    await page.getByRole('radio', { name: status }).check();
    await expect(page.getByRole('alert')).toHaveText('Indiquez un motif.');
    await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  }
  await page.getByRole('radio', { name: 'Sans emploi' }).check();
  // A text box can show any string, so here the member sees the `a` that was chosen at the start
  // and it may be sent.
  await expect(box(page, 'Autre motif')).toHaveValue('a');
  expect(await send(page, world)).toEqual({ status: 'none', reason: 'a' });
});

test('What the fund has filled in is sent as it is, unless a later answer rules it out', async ({ page, world }) => {
  const countries = options({ fr: 'France', be: 'Belgique' });
  // The options of "Travail" arrive only when its field is set up, as the definition gives it an
  // empty list. Until then the prefilled `be` matches no option, and it must not be thrown away
  // for that.
  const onInit = script(`field.props.options = ${JSON.stringify(countries['options'])};`);
  const towns = script("return this.model.ef.country === 'fr' ? [{ value: 'Lille', label: 'Lille' }] : [];");
  const form = [
    section('first', [field('select', 'country', 'Pays', countries)]),
    section('last', [
      subSection({ label: 'Origine', isPrefilled: true }, [
        required('Choisissez un pays.', field('select', 'birth', 'Naissance', countries)),
        required('Choisissez un pays.', field('radio', 'work', 'Travail', { options: [] }, { hooks: { onInit } })),
        field('select', 'town', 'Ville', {}, { expressions: { 'props.options': towns } }),
      ]),
      field('select', 'kind', 'Genre', options({ 1: 'Un' })),
      field('radio', 'flag', 'Accord', options({ true: 'Oui' })),
      required('Choisissez un code.', field('select', 'old', 'Code', options({ A1: 'Nouveau' }))),
    ]),
  ];
  // None of these answers fits its options plainly. `yu` and `X9 ` are not offered at all, `1` is
  // a number and `true` a boolean where the keys of the options are strings, and `be` waits for
  // options that are set later.
  const kept = { birth: 'yu', work: 'be', kind: 1, flag: true, old: 'X9 ' };
  await openSections(page, world, form, { country: 'fr', town: 'Lille', ...kept });
  // Once drawn, the block is locked.
  await next(page, 'Origine');
  await backArrow(page).click();
  // The prefilled town was offered for France only, so this later answer rules it out, in a
  // section that is not on the screen.
  await choose(page, 'Pays', 'bel', 'Belgique');
  await next(page, 'Origine');
  await expect(box(page, 'Naissance')).toBeHidden();
  // The town is gone and the rest is unchanged, down to the types and the space at the end of the
  // old code.
  expect(await send(page, world)).toEqual({ country: 'be', ...kept });
});

test('Choosing a family member by keyboard fills in their data from the tables', async ({ page, world }) => {
  await openForm(page, world, 'Lunettes', { niss: ANNE, selected: LEA });
  await box(page, 'Membre de la famille').pressSequentially('mar');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect(box(page, 'Membre de la famille')).toHaveValue('Léa Martin');
  // Nobody types this date. It follows from the choice of the family member.
  await expect(box(page, 'Date de naissance')).toHaveValue('05/05/2013');
});

test('A block that lacks the account number is open, and nothing is sent without the right one', async ({
  page,
  world,
}) => {
  await openForm(page, world, 'Lunettes', { niss: ODETTE });
  await choose(page, 'Membre de la famille', 'ode', 'Odette');
  await next(page, 'Votre achat');
  await page.getByRole('radio', { name: 'Des lunettes' }).check();
  // The point separates thousands and the comma decimals, so this amount is sent as `1250.5`.
  await box(page, 'Montant payé').pressSequentially('1.250,50');
  await expect(box(page, 'Titulaire du compte')).toBeDisabled();
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();

  // The number is left unfinished, and the section is left and entered again. The message must be
  // there on return, with the block open so that it can be corrected.
  await box(page, 'Numéro de compte').fill('BE00 1234');
  await backArrow(page).click();
  await next(page, 'Votre achat');
  await expect(block(page, 'Compte de remboursement').getByRole('alert')).toHaveText('IBAN invalide.');
  await button(page, 'Modifier').click();
  // There was no right number before the change, so cancelling cannot make the form complete.
  await block(page, 'Compte de remboursement').getByRole('button', { name: 'Annuler' }).click();
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  await box(page, 'Numéro de compte').fill('BE68 5390 0754 7034');
  expect(await send(page, world)).toMatchObject({ account: 'BE68539007547034', amount: '1250.5' });
});

test('The second tap of a double tap does not send the form that the first one has finished', async ({
  page,
  world,
}) => {
  await openForm(page, world, 'Contraception');
  await choose(page, 'Type de contraceptif', 'pat', 'Patch');
  await page.getByRole('combobox', { name: /^Contraceptif/ }).fill('alinea');
  await page.getByRole('option', { name: 'Alinéa Patch' }).click();
  await box(page, 'Montant payé').fill('30');
  await next(page, 'Récapitulatif');

  // In a click event, `detail` counts the clicks made in quick succession. A value of 2 marks the
  // second tap of a double tap, whose first tap opened the summary, and the button must ignore it.
  await button(page, 'Envoyer ma demande').dispatchEvent('click', { detail: 2 });
  await expect(summaryRow(page, 'Contraceptif')).toContainText('Alinéa Patch');
  const values = await send(page, world);
  expect(JSON.parse(values['iItem'] as string)).toMatchObject({ type: 'Patch', method: 2 });
  // The ordinary click inside `send` is the one that counts: the form has arrived once.
  expect(await sentValues(world)).toHaveLength(1);
});

test('A changed block is cancelled and a deleted one restored: the original values are sent', async ({
  page,
  world,
}) => {
  await openForm(page, world, 'Mise à jour', { list: ALL_FORMS, niss: ANNE });
  const account = await openBlock(page, 'Compte de remboursement');
  await expect(box(page, 'Numéro de compte')).toBeDisabled();
  await account.getByRole('button', { name: 'Modifier' }).click();
  await box(page, 'Numéro de compte').fill('BE00 1234');
  // Saving does not close a block that holds a wrong number. It shows the message and leaves
  // "Annuler" as the way back to the original.
  await button(page, 'Enregistrer les modifications').click();
  await expect(account.getByRole('alert')).toHaveText('IBAN invalide.');
  await button(page, 'Annuler').click();
  await expect(box(page, 'Numéro de compte')).toHaveValue('BE68 5390 0754 7034');

  const address = await openBlock(page, 'Adresse de courrier');
  await address.getByRole('button', { name: 'Supprimer', exact: true }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Supprimer' }).click();
  await expect(address).toContainText('Sera supprimé');
  await expect(page.getByText('Votre courrier sera envoyé à votre domicile légal.')).toBeVisible();
  await openBlock(page, 'Adresse de courrier');
  await button(page, 'Annuler la suppression').click();
  await expect(address).not.toContainText('Sera supprimé');
  // A restored block returns to its locked state, as though it had never been deleted.
  await expect(box(page, 'Localité')).toBeDisabled();

  const contact = await openBlock(page, 'Personne de contact');
  await contact.getByRole('button', { name: 'Supprimer', exact: true }).click();
  await page.locator('ion-modal').getByRole('button', { name: 'Supprimer' }).click();
  await expect(contact).toContainText('Sera supprimé');
  await next(page, 'Récapitulatif');
  // In the summary a deleted block is reduced to the notice of its deletion, and the data it held
  // are no longer listed.
  await expect(summaryRow(page, 'Sera supprimé')).toBeVisible();
  await expect(summaryRow(page, 'Claire Renard')).toHaveCount(0);
  // The three blocks end differently: the account is back at its original number, the address was
  // deleted and restored, and the contact stays deleted.
  expect(await send(page, world)).toMatchObject({
    account: 'BE68539007547034',
    addressState: 'kept',
    contactState: 'deleted',
  });
});

test('A wrong account number is not locked in by leaving its section', async ({ page, world }) => {
  await openForm(page, world, 'Mise à jour', { list: ALL_FORMS, niss: ANNE });
  await (await openBlock(page, 'Compte de remboursement')).getByRole('button', { name: 'Modifier' }).click();
  await box(page, 'Numéro de compte').fill('BE00 1234');
  // The section is left in the middle of the change, without saving or cancelling. If the block
  // were locked now, the member could no longer repair the number.
  await next(page, 'Récapitulatif');
  await expect(button(page, 'Envoyer mon formulaire')).toBeDisabled();

  await backArrow(page).click();
  await expect(block(page, 'Compte de remboursement').getByRole('alert')).toHaveText('IBAN invalide.');
  // Cancelling still brings back the original after the trip to the summary, so the number from
  // before the change has to outlive leaving the section.
  await button(page, 'Annuler').click();
  await expect(box(page, 'Numéro de compte')).toHaveValue('BE68 5390 0754 7034');
});

test('A date that cannot be read is corrected before its block is locked and the form is sent', async ({
  page,
  world,
}) => {
  const since = { ...day('since', 'Depuis le'), defaultValue: '01/01/2020' };
  await openDefinition(page, world, subSection({ label: 'Situation', isPrefilled: true }, [since]));
  await (await openBlock(page, 'Situation')).getByRole('button', { name: 'Modifier' }).click();
  // A year of two digits is not completed to 2024 but refused as unreadable, and the block stays
  // open until the date has four.
  await box(page, 'Depuis le').fill('01/01/24');
  await button(page, 'Enregistrer les modifications').click();
  await expect(page.getByText('Date invalide (jj/mm/aaaa).')).toBeVisible();
  await expect(button(page, 'Envoyer ma demande')).toBeDisabled();
  await box(page, 'Depuis le').fill('01/01/2024');
  await button(page, 'Enregistrer les modifications').click();
  await expect(box(page, 'Depuis le')).toBeDisabled();
  expect(await send(page, world)).toMatchObject({ since: '01/01/2024' });
});

test('An optional date that cannot be read is corrected before the member goes on', async ({ page, world }) => {
  // The date is required only while the answer to "Terminé ?" is yes, so the two radio clicks
  // below switch the requirement on and off again.
  const expressions = { 'props.required': script("return this.model.ef.isOver === 'O';") };
  const questions = [
    { ...day('until', 'Dernier jour'), expressions },
    field('radio', 'isOver', 'Terminé ?', YES_OR_NO),
  ];
  await openSections(page, world, [section('first', questions), section('last', [text('Merci')])]);
  await box(page, 'Dernier jour').fill('24/12/26');
  // The date is judged again when it becomes required, and when it becomes optional.
  await page.getByRole('radio', { name: 'Oui' }).check();
  await page.getByRole('radio', { name: 'Non' }).check();
  // The date is optional again, but it is not empty. Going on would silently lose or send
  // something that the member typed, so a message holds them back.
  await button(page, 'Suivant').click();
  await button(page, "C'est compris !").click();
  await expectNoModal(page);
  await box(page, 'Dernier jour').fill('24/12/2026');
  await next(page, 'Merci');
  expect(await send(page, world)).toEqual({ until: '24/12/2026', isOver: 'N' });
});

test('A skipped question that the summary does not list is asked again by the button that sends', async ({
  page,
  world,
}) => {
  const help = { label: 'Puis-je changer ?', title: 'Rythme', items: ['Oui.'] };
  const pace = field('radio', 'pace', 'À quel rythme ?', { ...options({ M: 'Chaque mois' }), help });
  const question = required('Choisissez un rythme.', { ...pace, wrappers: ['eFormsHelp'] });
  await openSections(page, world, [section('only', [subSection({ label: 'Paiement' }, [question])])], {}, true);
  await next(page, 'Récapitulatif');
  // Unlike a gap that the summary lists, this one leaves the button enabled. Pressing it is how
  // the member learns of the question, and closing the message leads back to it.
  await button(page, 'Envoyer ma demande').click();
  await button(page, "C'est compris !").click();
  await page.getByRole('radio', { name: 'Chaque mois' }).check();
  await next(page, 'Récapitulatif');
  expect(await send(page, world)).toEqual({ pace: 'M' });
});

test.describe('Where it is yesterday or tomorrow', () => {
  // On a machine set to Belgian time the browser gets another date than Belgium at any hour. At
  // 09:00 in winter it is 21:00 the day before in Pago Pago, and at 15:00 it is already 04:00 the
  // next day on Kiritimati.
  test.use({ timezoneId: new Date().getHours() < 12 ? 'Pacific/Pago_Pago' : 'Pacific/Kiritimati' });

  test("Belgium's day is chosen in the calendar, and a cancelled calendar changes nothing", async ({ page, world }) => {
    await openForm(page, world, 'Ostéopathie');
    await box(page, 'Date de la séance').fill('15/05/2024');
    // Two quick taps must open one calendar. A second one would still be there after the single
    // "Annuler" and fail the check for open windows.
    await tapTwice(button(page, 'Choisir dans le calendrier'));
    await button(page, 'Annuler').click();
    await expectNoModal(page);
    await expect(box(page, 'Date de la séance')).toHaveValue('15/05/2024');

    await button(page, 'Choisir dans le calendrier').click();
    await page.getByRole('button', { name: /^Aujourd'hui, / }).click();
    await button(page, 'Confirmer').click();
    // The British format gives the day, month and year with slashes, as the field does. The time
    // zone is named because the calendar must follow Belgium and not the device.
    const today = new Date().toLocaleDateString('en-GB', { timeZone: 'Europe/Brussels' });
    await expect(box(page, 'Date de la séance')).toHaveValue(today);
  });
});

test('The calendar offers the years to come when a field has only a first day', async ({ page, world }) => {
  const nextYear = String(new Date().getFullYear() + 1);
  // Without a last day, Ionic's calendar ends with the current year. A first day in the next year
  // would then leave nothing to choose, unless the form extends the range.
  await openDefinition(page, world, day('until', 'Dernier jour', { minDate: `01/01/${nextYear}` }));
  await button(page, 'Choisir dans le calendrier').click();
  await page.locator('ion-datetime .calendar-month-year-toggle').click();
  await expect(page.locator('ion-datetime .year-column ion-picker-column-option').first()).toHaveText(nextYear);
});

test('On a phone each name in the summary opens that very file', async ({ page, phone, world }) => {
  test.slow();
  await page.route('**/_capacitor_file_/photo.jpg', route => route.fulfill({ body: Buffer.alloc(2048) }));
  const photo = { path: 'file:///photo.jpg', webPath: '/_capacitor_file_/photo.jpg' };
  // Each call of the camera plugin puts its own `resolve` here, so `deliver()` hands the picture
  // to the most recent call. The test decides in this way when a picture arrives, even after the
  // member has given it up.
  let deliver = () => {};
  phone.on('Camera', 'getPhoto', () => new Promise(resolve => (deliver = () => resolve(photo))));
  async function openSheet(group: string): Promise<void> {
    // The sheet before may still be closing.
    await expect(page.locator('ion-action-sheet')).toHaveCount(0);
    await page
      .getByRole('group', { name: group })
      .getByRole('button', { name: /^Ajouter/ })
      .click();
  }
  async function addBy(group: string, choice: string): Promise<void> {
    await openSheet(group);
    await button(page, choice).click();
  }
  async function addFile(
    group: string,
    name: string,
    mimeType: string,
    content: string,
    choice = 'Sélectionner un document',
  ): Promise<void> {
    const chooser = page.waitForEvent('filechooser');
    await addBy(group, choice);
    await (await chooser).setFiles({ name, mimeType, buffer: Buffer.from(content) });
  }
  await openForm(page, world, 'Ostéopathie', { phone });
  await fillCare(page);
  await next(page, 'Origine des soins');
  await page.getByRole('radio', { name: 'Non' }).check();
  await next(page, 'Vos documents');

  // The phone fetches the picture from the cloud. Until then the form waits for it, unless the member gives it up.
  await addBy('Prescription', 'Photothèque');
  await expect(page.getByText('Votre document arrive…')).toBeVisible();
  await expect(button(page, 'Suivant')).toBeDisabled();
  await page.getByRole('group', { name: 'Prescription' }).getByRole('button', { name: 'Annuler' }).click();
  await expect(button(page, 'Suivant')).toBeEnabled();
  // An iPhone would hand the late picture to a second call, so the file chooser takes over.
  await addFile('Attestation', 'note.txt', 'text/plain', 'refused', 'Photothèque');
  await expect(page.getByText('Le format de votre fichier est invalide.')).toBeVisible();
  // The picture of the first call arrives only now, after it was cancelled. It must not turn up in
  // any list.
  deliver();
  await openSheet('Attestation');
  await button(page, 'Photothèque').dblclick();
  // One call from the cancelled attempt and one from this double tap. The attempt in between went
  // to the file chooser and did not reach the plugin.
  await expect.poll(() => phone.callsOf('Camera', 'getPhoto')).toHaveLength(2);
  await expect(button(page, 'Suivant')).toBeDisabled();
  deliver();
  // One sent file means that the late picture was dropped and the second one was kept.
  await expect(page.getByAltText('Envoyé', { exact: true })).toHaveCount(1);
  // The answer to the next upload is held back until `release`, so the checks in between run while
  // the file is surely still on its way.
  const upload = await world.hold({ match: 'uploadeddocuments' });
  await addFile('Prescription', 'ordonnance.pdf', 'application/pdf', '%PDF-ordonnance');
  await upload.arrived();
  await expect(button(page, 'Suivant')).toBeDisabled();
  // The page takes the back button during an upload, but an open sheet still closes first.
  await openSheet('Attestation');
  await expect(button(page, 'Prendre une photo')).toBeVisible();
  await phone.pressBack();
  await expect(page.locator('ion-action-sheet')).toHaveCount(0);
  // Neither the arrow nor the phone's own button may leave the section now. That both files show
  // as sent afterwards proves that the form is still there.
  await backArrow(page).click();
  await phone.pressBack();
  await upload.release();
  await expect(page.getByAltText('Envoyé', { exact: true })).toHaveCount(2);
  await next(page, 'Récapitulatif');

  await page.getByText('ordonnance.pdf').click();
  // The content is compared and not just the name, since the wrong file could be opened under the
  // right name.
  await expect.poll(() => phone.openedFiles.map(({ content }) => String(content))).toEqual(['%PDF-ordonnance']);
  // From here on opening a file fails, as on a phone without an app for PDF files. The picture can
  // still be viewed, because it opens in a preview of the app itself.
  phone.on('FileOpener', 'open', () => {
    throw new Error('Activity not found');
  });
  await page.getByText('ordonnance.pdf').click();
  await expect(page.getByRole('heading', { name: 'Une erreur est survenue' })).toBeVisible();
  await button(page, 'OK').click();
  await page.getByText('image-1').click();
  await expect(page.getByAltText("Aperçu de l'image")).toBeAttached();
  await phone.pressBack();

  const values = await send(page, world);
  expect(values['prescription']).toMatch(
    /^{"definitionId":"annexDefinition124","userId":"62070413727","uploadedItems":\[{"uploadReferences":\[{"fileReference":"[\w-]+","uploadId":"[\w-]+"}],"name":"ordonnance.pdf","sizeInBytes":\d+}]}$/,
  );
  // Each question sends its own document type: the picture for "Attestation" comes first, then the
  // file for "Prescription". The refused text file and the cancelled picture have left no request.
  expect((await world.requests(/uploadeddocuments/)).map(({ address }) => /type=([\d-]+)/.exec(address)?.[1])).toEqual([
    '05-000123',
    '05-000124',
  ]);
});

test('In a browser a PDF of the summary opens in a frame', async ({ page, world }) => {
  await openForm(page, world, 'Ostéopathie');
  await next(page, 'Origine des soins');
  await next(page, 'Vos documents');
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('group', { name: 'Prescription' }).getByRole('button', { name: 'Ajouter' }).click();
  await (await chooser).setFiles({ name: 'ordonnance.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-') });
  await expect(page.getByAltText('Envoyé', { exact: true })).toBeVisible();
  await next(page, 'Récapitulatif');
  // `useInnerText` compares the text as it is rendered, so the name must stand there alone, with
  // nothing visible added to it.
  await expect(page.getByText('ordonnance.pdf')).toHaveText('ordonnance.pdf', { useInnerText: true });

  await page.getByText('ordonnance.pdf').click();
  // A `blob:` address points to data that the browser already holds, so the file is shown from
  // there.
  await expect(page.locator('iframe[title="ordonnance.pdf"]')).toHaveAttribute('src', /^blob:/);
  await page.locator('ion-modal').getByRole('button', { name: 'Fermer' }).click();
  await expect(page.getByRole('heading', { name: 'Récapitulatif' })).toBeVisible();
});

test('A form whose scripts throw and loop for ever can still be filled and sent', async ({ page, world }) => {
  test.slow();
  // A script that never ends would freeze the page, and every later step would time out. That the
  // boxes can be filled at all shows that such scripts are stopped.
  await openForm(page, world, 'scripts défaillants', { list: ALL_FORMS, niss: SOPHIE });
  await expect(page.getByText('Personne ne voit')).toBeHidden();
  await box(page, 'Nom').fill('Leroy');
  await box(page, 'Prénom').fill('Sophie');
  expect(await send(page, world)).toMatchObject({ name: 'Leroy', firstName: 'Sophie' });
});

test('A script takes the button that sends away by emptying its label, and brings it back', async ({ page, world }) => {
  // The script runs when the field reports a change and sets the label on the form itself. The
  // label decides whether the button exists: an empty one removes it instead of leaving a button
  // without a name.
  const change = script("this.confirmButtonLabel = field.formControl.value === 'non' ? '' : 'Confirmer';");
  await openDefinition(page, world, field('input', 'isAgreed', 'Accord', { change }));
  const buttons = page.locator('app-e-forms ion-footer ion-button');
  await box(page, 'Accord').fill('non');
  // Filling the box does not yet count as a change. That comes when the focus leaves the box.
  await page.keyboard.press('Tab');
  await expect(buttons).toHaveText(['Sauvegarder le brouillon']);
  await box(page, 'Accord').fill('oui');
  await page.keyboard.press('Tab');
  await expect(buttons).toHaveText(['Sauvegarder le brouillon', 'Confirmer']);
});

test('The screen follows at once when a condition adds an option, and when a script refuses a file', async ({
  page,
  world,
}) => {
  const options = [{ value: 'a', label: 'Un' }];
  // The condition changes the list of options in place instead of returning a new one, so the
  // screen cannot rely on getting another array. The test for a second entry keeps the option from
  // being added at each evaluation.
  const expressions = {
    'props.required': script(`
      if (this.model.ef.name && !field.props.options[1]) field.props.options.push({ value: 'b', label: 'Deux' });`),
  };
  // The script empties the field as soon as it receives a file. Setting the value reports a change
  // again, and the `file &&` ends the round there because the new value is empty.
  const onInit = script("field.formControl.valueChanges.subscribe(file => file && field.formControl.setValue(''));");
  await openDefinition(
    page,
    world,
    subSection({ label: 'Vous' }, [field('input', 'name', 'Nom')]),
    subSection({ label: 'Choix' }, [field('radio', 'choice', 'Choix', { options }, { expressions })]),
    { ...upload('file', 'Attestation', 123), hooks: { onInit } },
  );
  await box(page, 'Nom').fill('Lambert');
  await expect(page.getByRole('radio', { name: 'Deux' })).toBeVisible();

  const files = page.getByRole('group', { name: 'Attestation' });
  const chooser = page.waitForEvent('filechooser');
  await files.getByRole('button', { name: 'Ajouter' }).click();
  await (await chooser).setFiles({ name: 'a.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF-') });
  // The upload has to be seen first. Before it, the list is empty anyway and the next check would
  // pass without the script having done anything.
  await expect.poll(() => world.requests(/uploadeddocuments/)).toHaveLength(1);
  await expect(files).toContainText('Aucun document');
});

test("A definition may use the forms library's own names for a switch, a slider and a number", async ({
  page,
  world,
}) => {
  await openForm(page, world, 'champs rares', { list: ALL_FORMS, niss: SOPHIE });
  await expect(page.getByText('de votre confiance')).toBeVisible();
  // The switch lies under the open list.
  await choose(page, 'Moment du rappel', '', 'Le soir');
  await page.getByRole('switch', { name: 'Recevoir un rappel' }).click();
  await page.getByRole('slider').press('ArrowRight');
  await box(page, 'Nombre de séances').fill('3');
  await expectAccessible(page);
  await button(page, "J'ai lu les conditions").click();
  await expect(button(page, "J'ai lu les conditions")).toBeHidden();
  // Each kind of field keeps its own type: the switch and the button give booleans, the slider a
  // number after one step to the right, and the number box a string.
  expect(await send(page, world)).toMatchObject({
    moment: 'evening',
    reminder: true,
    pain: 1,
    sessions: '3',
    isRead: true,
  });
});

test('The form, its open lists, its help and its summary can be used by everybody', async ({ page, world }) => {
  test.slow();
  await openForm(page, world, 'Ostéopathie');
  // The date is left incomplete and the list of names stays open with an option marked, so these
  // less usual states are examined as well.
  await box(page, 'Date de la séance').fill('3104');
  await box(page, 'Ostéopathe').fill('mar');
  await expect(page.getByRole('option')).toHaveCount(25);
  await page.keyboard.press('ArrowDown');
  await expectUsableByAll(page);
  await page.keyboard.press('Enter');

  await next(page, 'Origine des soins');
  await openBlock(page, 'Compte de remboursement');
  await expectUsableByAll(page);
  await next(page, 'Vos documents');
  await expectUsableByAll(page);
  await button(page, 'Quelle attestation ?').click();
  await expect(page.getByText('Demandez un duplicata')).toBeVisible();
  await page.locator('ion-modal').getByRole('button', { name: 'Fermer' }).click();
  await next(page, 'Récapitulatif');
  await expectUsableByAll(page);

  // The second form is opened in the same test, straight from the summary of the first one, which
  // was not sent.
  await openForm(page, world, 'mes cotisations', { list: ALL_FORMS });
  await expectUsableByAll(page);
});
