/*
 * Declares the sample forms as nested definitions: labels, sections of fields and, as text, the
 * scripts that decide on visibility, validity and computed values. Such a script cannot see the
 * constants of this module, so names are interpolated into it, and it reads the answers under
 * `this.model.ef`, where `field` places them by key. Blocks that recur, such as the paid amount
 * and the refund account, are single objects shared by several forms, so a change to one reaches
 * each form that uses it. `prefill` and `chain` are real functions that take known data or
 * submitted values. The array at the end collects the forms, and its two direct debits come from
 * one builder.
 */
import {
  type Field,
  type SampleForm,
  YES_OR_NO,
  day,
  field,
  iban,
  options,
  required,
  script,
  section,
  sections,
  shownIf,
  subSection,
  text,
  upload,
} from './definition';

/**
 * Source text for script bodies, not a reference: `this` is resolved where the script runs, so a
 * wrong name here shows up only then.
 */
const LIBRARY = 'this.eFormsServiceFactory.qovFullService';

/**
 * `required` wraps `field` from the outside and merges the props, which end up with the label,
 * `max: 2500` and `required: true`. The key is `ef.amount`, so a form can hold this block once.
 */
const amountPaid = required(
  'Indiquez le montant que vous avez payé.',
  field('amount', 'amount', 'Montant payé', { max: 2500 }),
);

/**
 * Only the account number must be filled; the owner may stay empty. The block declares itself
 * prefilled whatever the model holds, so a form that includes it also needs `knownAccount` in its
 * `prefill`.
 */
const refundAccount = subSection(
  {
    label: 'Compte de remboursement',
    description: 'Le compte que nous connaissons',
    pictogram: 'euro',
    isPrefilled: true,
  },
  [iban('account', 'Numéro de compte (IBAN)'), field('input', 'accountOwner', 'Titulaire du compte')],
);

/**
 * The keys are the field names of `refundAccount` without their `ef.` prefix, and must be renamed
 * together with them. The owner is built with a template, so a missing first or last name would
 * appear as the word "undefined", whereas a missing `_iban` just leaves the account undefined.
 */
const knownAccount: SampleForm['prefill'] = known => ({
  account: known['_iban'],
  accountOwner: `${known['_titPrenom']} ${known['_titNom']}`,
});

/**
 * The argument completes a sentence after "de", so it must begin with words that fit there, such
 * as "votre attestation". The file is stored under `ef.receipt` with part number 123, and unlike
 * the upload of the same name in `osteopathy` it is mandatory.
 */
const receipt = (what: string) =>
  subSection({}, [
    text(`Joignez une photo lisible ou un PDF de ${what}.`),
    required('Joignez ce document.', upload('receipt', 'Justificatif', 123)),
  ]);

/**
 * The place of the accident is both required and conditional: its `hide` script is the negation of
 * the condition, so it stays hidden for "N" and also while the question has no answer. The two
 * uploads are not wrapped in `required`, so the form can go without a file. They need different
 * names and part numbers, since these give the key and the id: 123 becomes `annexDefinition123`,
 * and 124 `annexDefinition124`.
 */
const osteopathy: SampleForm = {
  id: 101,
  label: 'Ostéopathie',
  thematic: 'SANT',
  description: "10 € par séance, jusqu'à 6 séances par an",
  keywords: ['dos', 'vertèbres', 'thérapie manuelle'],
  displaySummary: true,
  // The help text travels as a value of the model: `receiptHelp` must equal the name of the `help`
  // field below. Its items are plain paragraphs, or `section::` followed by JSON. `JSON.stringify`
  // writes that JSON so that quotes or accents in the text cannot break it.
  prefill: known => ({
    ...knownAccount(known),
    receiptHelp: [
      'Votre ostéopathe vous remet une attestation à la fin de la séance. Elle porte votre nom, la date et le prix payé.',
      `section::${JSON.stringify({ pictogram: 'info', label: 'Attestation perdue', content: 'Demandez un duplicata à votre ostéopathe.' })}`,
    ],
  }),
  fields: sections(
    section('care', [
      subSection({ label: 'Votre séance', pictogram: 'doctor' }, [
        required(
          'Choisissez votre ostéopathe dans la liste.',
          field('osteopath', 'practitioner', 'Ostéopathe', { placeholder: 'Nom ou numéro' }),
        ),
        required('Indiquez la date de la séance.', day('date', 'Date de la séance')),
        amountPaid,
      ]),
    ]),
    { wrappers: ['eFormsHorizontalSeparator'], props: { id: 'separator' } },
    section('cause', [
      subSection({ label: 'Origine des soins', pictogram: 'hurt' }, [
        required(
          'Répondez par oui ou par non.',
          field('radio', 'isAccident', 'Ces soins font-ils suite à un accident ?', YES_OR_NO),
        ),
        shownIf(
          "this.model.ef.isAccident === 'O'",
          required("Indiquez où l'accident a eu lieu.", field('input', 'accidentPlace', "Lieu de l'accident")),
        ),
      ]),
      refundAccount,
    ]),
    section('documents', [
      { wrappers: ['eFormsLabel'], props: { label: 'Vos documents' } },
      subSection({}, [
        text("L'attestation de votre ostéopathe"),
        upload('receipt', 'Attestation', 123),
        field('help', 'receiptHelp', 'Quelle attestation ?', { title: "L'attestation de soins" }),
        text('La prescription de votre médecin, si vous en avez une'),
        upload('prescription', 'Prescription', 124),
      ]),
    ]),
  ),
};

/**
 * Expression text that looks up the chosen person. It is pasted as the argument of
 * `f_getDateNaissanceFromAffilie`, so it must stay a single expression without `return` or
 * semicolon.
 */
const wearer = `${LIBRARY}.f_getAffilieByNiss(this.model.ef.wearer)`;

/**
 * The list of persons is computed by a script from `tables.aff`: the value stored in `ef.wearer`
 * is `NNat`, which is also what the lookup in `wearer` receives, and the label is first name and
 * last name. The birth date is disabled because an expression writes it into the model. `shownIf`
 * adds its `hide` script beside that expression instead of replacing it, and keeps the field away
 * until someone is chosen.
 */
const glasses: SampleForm = {
  id: 102,
  label: 'Lunettes et lentilles',
  thematic: 'SANT',
  description: "Jusqu'à 75 € par an",
  keywords: ['optique', 'verres', 'monture'],
  prefill: knownAccount,
  fields: sections(
    section('wearer', [
      subSection({ label: 'Qui les porte ?', pictogram: 'family' }, [
        required(
          'Choisissez une personne.',
          field(
            'select',
            'wearer',
            'Membre de la famille',
            {},
            {
              expressions: {
                'props.options': script(
                  "return this.model.tables.aff.map(one => ({ value: one.NNat, label: one.Prenom + ' ' + one.Nom }));",
                ),
              },
            },
          ),
        ),
        shownIf(
          'this.model.ef.wearer',
          field(
            'input',
            'wearerBirthDate',
            'Date de naissance',
            { disabled: true },
            {
              expressions: {
                'model.ef.wearerBirthDate': script(`return ${LIBRARY}.f_getDateNaissanceFromAffilie(${wearer});`),
              },
            },
          ),
        ),
      ]),
    ]),
    section('purchase', [
      subSection({ label: 'Votre achat', pictogram: 'eye_open' }, [
        required(
          'Indiquez ce que vous avez acheté.',
          field(
            'radio',
            'article',
            "Qu'avez-vous acheté ?",
            options({ glasses: 'Des lunettes', lenses: 'Des lentilles' }),
          ),
        ),
        amountPaid,
        field('textarea', 'remark', 'Remarque'),
      ]),
      refundAccount,
      {
        wrappers: ['eFormsLink'],
        props: { label: "Lire les conditions de l'avantage", url: 'http://www.velora.example/avantages/optique' },
      },
    ]),
  ),
};

/**
 * Has no refund account block, and therefore no `prefill`. The product field has an empty label,
 * so the title of its subsection and the message for an empty choice are what tell the member what
 * to pick.
 */
const contraception: SampleForm = {
  id: 103,
  label: 'Contraception',
  thematic: 'SANT',
  description: "Jusqu'à 50 € par an",
  keywords: ['pilule', 'stérilet'],
  displaySummary: true,
  fields: sections(
    section('purchase', [
      subSection({ label: 'Votre achat' }, [
        required(
          'Choisissez votre contraceptif dans la liste.',
          field('contraceptive', 'iItem', '', { methodFilter: true }),
        ),
        amountPaid,
      ]),
    ]),
  ),
};

/** By field type: what the member chooses, and the label of the search field that then appears. */
const CARE: Record<string, [string, string]> = {
  acupuncturist: ['Acupuncture', 'Acupuncteur'],
  smoking: ['Arrêt du tabac', 'Médicament'],
  chiropractor: ['Chiropraxie', 'Chiropracteur'],
  allergy: ['Désensibilisation', 'Traitement'],
  diabete: ['Diabète', 'Médicament'],
  diet: ['Diététique', 'Diététicien'],
  homeo: ['Homéopathie', 'Médicament'],
  mms: ['Médecine manuelle', 'Médecin'],
  psychologist: ['Psychologie', 'Psychologue'],
  vaccin: ['Vaccination', 'Vaccin'],
};

/**
 * `CARE` feeds three places: the keywords, the options of the select, and one conditional search
 * field for each entry. Its key serves as option value, field type and field name at once.
 * Choosing "Diététique" stores `diet` in `ef.care`, which shows the field of type `diet`, labelled
 * "Diététicien", whose answer goes to `ef.diet`. A new key must therefore be a field type that the
 * app knows, and cannot contain an apostrophe, as it is quoted inside the script.
 */
const otherCare: SampleForm = {
  id: 104,
  label: 'Autres soins et médicaments',
  thematic: 'SANT',
  description: 'Psychologue, diététicien, vaccins, homéopathie…',
  keywords: Object.values(CARE).map(([care]) => care),
  displaySummary: true,
  fields: sections(
    section('care', [
      subSection({ label: 'Vos soins', pictogram: 'doctor' }, [
        required(
          'Choisissez un type de soins.',
          field('select', 'care', 'Type de soins', {
            options: Object.entries(CARE).map(([value, [label]]) => ({ value, label })),
          }),
        ),
        ...Object.entries(CARE).map(([type, [, label]]) =>
          shownIf(
            `this.model.ef.care === '${type}'`,
            required('Faites un choix dans la liste.', field(type, type, label, { placeholder: 'Nom ou numéro' })),
          ),
        ),
        amountPaid,
      ]),
    ]),
    section('documents', [receipt('votre attestation ou de votre ticket de pharmacie')]),
  ),
};

/**
 * Gives expression text that turns a day of the form into a number. Days written as jj/mm/aaaa
 * cannot be compared as text: "02/01/2025" sorts before "31/12/2024".
 */
const dayNumber = (name: string) => `${LIBRARY}.f_ddmmyyyy10ToNumber(this.model.ef.${name})`;

/**
 * The first section stays hidden unless `_ct1` starts with "4", so that value must be a string.
 * The `order` validator passes while either day is empty, which leaves the message to `required`,
 * and it accepts equal days: from 10/03/2025 until 10/03/2025 is valid, until 09/03/2025 is not.
 * Its script names `control` as argument, because the default of `script` is `field`.
 */
const certificate: SampleForm = {
  id: 411,
  label: "Certificat d'incapacité de travail",
  thematic: 'CIT',
  description: 'À envoyer dans les 7 jours',
  displaySummary: true,
  // An accident leads to two more forms, in this order; an illness or a missing cause leads to
  // none. `from` is handed to 412 under the name of its own first field, so the member need not
  // type the day twice, while 413 starts without values.
  chain: ({ cause, from }) => (cause === 'accident' ? [{ formId: 412, values: { from } }, { formId: 413 }] : []),
  // Fills the tile named `notice`; it needs nothing from the known data.
  prefill: () => ({ notice: 'Recopiez les dates que votre médecin a écrites sur le certificat.' }),
  fields: sections(
    section('selfEmployed', [text('Votre caisse sociale sera informée de votre incapacité.')], {
      expressions: { hide: script("return this.model.ef._ct1.charAt(0) !== '4';") },
    }),
    section('period', [
      field('tile', 'notice', '', { tileType: 'info' }, { wrappers: [] }),
      subSection({ label: 'Votre incapacité', pictogram: 'calendrier' }, [
        required('Indiquez le premier jour.', day('from', 'Premier jour')),
        required('Indiquez le dernier jour.', {
          ...day('until', 'Dernier jour', { minDate: '01/01/2020' }),
          validators: {
            order: {
              expression: script(
                `return !this.model.ef.from || !control.value || ${LIBRARY}.f_ddmmyyyy10ToNumber(control.value) >= ${dayNumber('from')};`,
                ['control'],
              ),
              message: 'Le dernier jour ne peut pas précéder le premier.',
            },
          },
        }),
        required(
          'Indiquez la cause.',
          field(
            'radio',
            'cause',
            'Quelle en est la cause ?',
            options({ illness: 'Une maladie', accident: 'Un accident' }),
          ),
        ),
      ]),
    ]),
    section('documents', [
      subSection({}, [
        text('Joignez une photo lisible ou un PDF de votre certificat.'),
        upload('certificate', 'Certificat', 411),
      ]),
    ]),
  ),
};

/**
 * `from` must keep its name, since the chain of `certificate` passes the first day under it. It is
 * not required here, unlike the employer.
 */
const informationSheet: SampleForm = {
  id: 412,
  label: 'Feuille de renseignements',
  draftDisabled: true,
  fields: sections(
    section('work', [
      subSection({ label: 'Votre travail' }, [
        day('from', "Premier jour d'incapacité"),
        required(
          'Indiquez le nom de votre employeur.',
          field('input', 'employer', 'Employeur', { forceUppercase: true }),
        ),
      ]),
    ]),
  ),
};

/**
 * The name of the other person is required only while the box is ticked, so `required()` is of no
 * use here: it would demand the name in every case. The expression sets the prop, and the message
 * is itself a script that takes `field` and `control` and gives "Nom de cette personne : à
 * compléter."
 */
const accidentReport: SampleForm = {
  id: 413,
  label: "Déclaration d'accident",
  fields: sections(
    section('accident', [
      subSection({ label: "L'accident", pictogram: 'hurt' }, [
        field('checkbox', 'hasThirdParty', 'Une autre personne est en cause'),
        field(
          'input',
          'thirdParty',
          'Nom de cette personne',
          {},
          {
            expressions: { 'props.required': script('return this.model.ef.hasThirdParty === true;') },
            validation: {
              messages: { required: script("return field.props.label + ' : à compléter.';", ['field', 'control']) },
            },
          },
        ),
        field('textarea', 'circumstances', 'Circonstances'),
      ]),
    ]),
  ),
};

/**
 * Builds a mandate form with fields of its own on each call. `what` lands in the middle of two
 * sentences, so it needs its determiner: "mes cotisations" gives "Pour mes cotisations" and
 * "J'autorise Velora à prélever mes cotisations sur ce compte".
 */
function directDebit(id: number, thematic: string, what: string): SampleForm {
  const help = {
    label: 'Puis-je changer d’avis ?',
    title: 'Votre domiciliation',
    items: ['Vous pouvez y mettre fin à tout moment, sans frais.'],
  };
  // Consent counts only when the value is exactly `true`, so an untouched box fails just as one
  // that was ticked and cleared again.
  const consent: Field = {
    ...field('checkbox', 'consent', `J'autorise Velora à prélever ${what} sur ce compte`),
    validators: { consent: script('return control.value === true;', ['control']) },
  };
  return {
    id,
    label: 'Domiciliation bancaire',
    thematic,
    description: `Pour ${what}`,
    draftDisabled: true,
    fields: sections(
      section('mandate', [
        subSection({ label: 'Votre compte', pictogram: 'euro' }, [
          iban('account', 'Numéro de compte (IBAN)'),
          required('Choisissez un rythme.', {
            ...field('radio', 'periodicity', 'À quel rythme ?', {
              ...options({ M: 'Chaque mois', T: 'Chaque trimestre', A: 'Chaque année' }),
              help,
            }),
            wrappers: ['eFormsHelp'],
          }),
          consent,
        ]),
      ]),
    ),
  };
}

/**
 * Describes how a block is marked as deleted: the answer `ef.<name>` holds "deleted" or "kept",
 * and the fields of the block are not named here. The form must have a `hidden` field of the same
 * name and should start it at "kept".
 */
function deletion(name: string, what: string): Field {
  return {
    isDeletionEnabled: true,
    deletionConfirmationTitle: `Supprimer ${what} ?`,
    deletionConfirmationMessage: "Rien ne change avant l'<b>envoi</b> du formulaire.",
    deletionConfirmationPicto: 'warning',
    deletionModelKey: `ef.${name}`,
    deletionModelValue: 'deleted',
    cancelDeletionModelValue: 'kept',
    isCancelDeletionEnabled: true,
    deletedMessage: 'Sera supprimé',
    deletedPicto: 'cross',
  };
}

/**
 * Carries a value that the member never sees. `resetOnHide: false` matters because the form
 * library could otherwise clear the value of a field that is hidden.
 */
const hidden = (name: string) => field('input', name, '', {}, { hide: true, resetOnHide: false });

/**
 * Both blocks that can be deleted use `deletion`, the address under `prefilledRenderingConfig` and
 * the contact under `deletableConfig`. The last text appears only while `addressState` is
 * "deleted", so that word must match the one in `deletion`. The phone number known to the fund
 * becomes a placeholder, not a value; an empty or missing one gives way to the sample number.
 */
const situation: SampleForm = {
  id: 601,
  label: 'Mise à jour de ma situation',
  thematic: 'VFAM',
  description: 'Adresse, compte, personne de contact',
  displaySummary: true,
  // Street and number are joined because the form has one field for both. The contact's name is
  // fixed, and the phone is left out.
  prefill: known => ({
    ...knownAccount(known),
    street: `${known['_mainAdrStreet']} ${known['_mainAdrHouseNumber']}`,
    locality: known['_mainAdrLocalityFr'],
    addressState: 'kept',
    contactState: 'kept',
    contactName: 'Claire Renard',
  }),
  fields: sections(
    section('situation', [
      text('Vérifiez chaque bloc, et modifiez ce qui a changé.', { class: 'comments' }),
      subSection(
        {
          label: 'Adresse de courrier',
          pictogram: 'home',
          isPrefilled: true,
          prefilledRenderingConfig: deletion('addressState', 'cette adresse'),
        },
        [field('input', 'street', 'Rue et numéro'), field('input', 'locality', 'Localité'), hidden('addressState')],
      ),
      refundAccount,
      subSection(
        {
          label: 'Personne de contact',
          pictogram: 'user',
          isDeletable: true,
          deletableConfig: deletion('contactState', 'cette personne'),
        },
        [
          field('input', 'contactName', 'Nom'),
          field(
            'input',
            'contactPhone',
            'Téléphone',
            { type: 'tel' },
            {
              hooks: {
                onInit: script("field.props.placeholder = this.model.ef._titContactMobile || '0470 12 34 56';"),
              },
            },
          ),
          hidden('contactState'),
        ],
      ),
      shownIf("this.model.ef.addressState === 'deleted'", {
        wrappers: ['eFormsValidatorVisual', 'eFormsLineBreak'],
        props: { label: 'Votre courrier sera envoyé à votre domicile légal.' },
      }),
    ]),
  ),
};

/** What every member can ask for. */
export const forms: SampleForm[] = [
  osteopathy,
  glasses,
  contraception,
  otherCare,
  certificate,
  informationSheet,
  accidentReport,
  directDebit(501, 'DOMI', 'mes cotisations'),
  directDebit(502, 'SMAD', "mes primes d'assurance"),
  situation,
];
