/*
 * Serves form definitions with prefilled values, and keeps what members make of them in one list
 * that is filtered by national number on each read. A form id leads through formOf to a
 * definition, a document id through documentOf to a stored entry, and toAnswer joins the two into
 * what the client opens. Saving creates or overwrites a draft. Sending replaces that draft by a
 * document with the given status, and prepares further documents when the form has a chain.
 */
import type { FastifyInstance, FastifyRequest } from 'fastify';
import { randomUUID } from 'node:crypto';
import { MAIN } from '../bases';
import type { SampleForm } from '../data/eforms/definition';
import { forms } from '../data/eforms/forms';
import { oddForms } from '../data/eforms/odd-forms';
import { tables } from '../data/eforms/tables';
import { ANNE, SOPHIE } from '../national-numbers';
import { GatewayFailure } from './failures';
import { type Member, familyOf } from './family';

type Values = Record<string, unknown>;

interface FormDocument {
  id: string;
  niss: string;
  formId: number;
  status: string;
  ef: Values;
}

interface WithId {
  Params: { id: string };
  Body: Values;
}

const DRAFT = 'saveDraft';

const documents: FormDocument[] = [
  { id: 'draft-glasses', niss: ANNE, formId: 102, status: DRAFT, ef: { wearer: ANNE, article: 'glasses' } },
];

/** The forms that a member can fill, and the documents made of them: drafts, sent forms, and forms of a chain. */
export async function eforms(app: FastifyInstance): Promise<void> {
  const address = `${MAIN}v1/members/:niss`;
  const documentsOf = ({ member }: FastifyRequest) => app.data.of(documents).filter(({ niss }) => niss === member.niss);
  // A member has at most one draft per form: the PUT below reuses an existing one, and the POST
  // removes it before it creates anything. That is why the first match is enough.
  const draftOf = (request: FastifyRequest, id: number) =>
    documentsOf(request).find(({ formId, status }) => formId === id && status === DRAFT);
  const documentOf = (request: FastifyRequest<WithId>) =>
    found(documentsOf(request).find(({ id }) => id === request.params.id));

  function create({ member }: FastifyRequest, formId: number, status: string, ef: Values): FormDocument {
    const document = { id: randomUUID(), niss: member.niss, formId, status, ef };
    app.data.of(documents).push(document);
    return document;
  }

  function remove(document: FormDocument | undefined): void {
    const all = app.data.of(documents);
    // The array is emptied and refilled in place, since a new array in a local variable would not
    // reach the stored list. The filter runs before splice changes anything, because arguments are
    // evaluated first. An undefined document matches no entry, so nothing is lost when there was
    // no draft.
    all.splice(0, all.length, ...all.filter(one => one !== document));
  }

  /** The gateway keeps what a member has sent whole. The few values that it writes itself complete the prefilled form. */
  function toAnswer(request: FastifyRequest, { id, formId, status, ef }: Omit<FormDocument, 'niss'>): object {
    const form = formOf(request, formId);
    const known = knownValuesOf(app, request.member);
    // Having _titNNat marks a form that came back complete, and it is answered untouched.
    // Otherwise later spreads win: known values, then the form's prefill, then what was saved. The
    // draft "draft-glasses" holds only wearer and article, so it gains the known values and keeps
    // its own two.
    const values = '_titNNat' in ef ? ef : { ...known, ...form.prefill?.(known), ...ef };
    const model = {
      ef: values,
      tables: { ...tables, aff: known['_titMembers'] },
      displaySummary: !!form.displaySummary,
    };
    return { id, status, form: form.fields, model: form.lacksModel ? undefined : model };
  }

  // Without "them" the theme is compared with itself, so each form that has a theme passes. Forms
  // without one are left out, but can still be opened by id.
  app.get<{ Querystring: { them?: string } }>(`${address}/eforms`, async request =>
    formsOf(request)
      .filter(({ thematic }) => thematic && thematic === (request.query.them ?? thematic))
      .map(form => toListEntry(form, draftOf(request, form.id))),
  );

  // This opens a blank form even when a draft exists; the draft itself is read through
  // eformdocuments. The id in the answer is the form's, as no document has been created yet.
  app.get<WithId>(`${address}/eforms/:id`, async request =>
    toAnswer(request, { id: request.params.id, formId: Number(request.params.id), status: 'new', ef: {} }),
  );

  app.put<WithId>(`${address}/eforms/:id`, async request => {
    // The address carries a form id, while the answer carries the id of the draft document. An
    // unknown form fails here, before a draft is created.
    const { id: formId } = formOf(request, request.params.id);
    const draft = draftOf(request, formId) ?? create(request, formId, DRAFT, {});
    // The body replaces the earlier values as a whole, without merging, so a field that is absent
    // from it is gone from the draft.
    draft.ef = request.body;
    return { id: draft.id };
  });

  app.get<{ Querystring: { action?: string } }>(`${address}/eformdocuments`, async request =>
    documentsOf(request)
      .filter(({ status }) => status === request.query.action)
      .map(document => toAnswer(request, document)),
  );

  app.post<{ Body: { id: string; form: Values; status: string } }>(`${address}/eformdocuments`, async request => {
    const { id, form: values, status } = request.body;
    const form = formOf(request, id);
    // The draft goes before the new document is created. A form posted with the status "saveDraft"
    // therefore still leaves a single draft.
    remove(draftOf(request, form.id));
    // A child form gets a "toComplete" document only if the chain prepared values for it. Without
    // them docId stays undefined, and the child is merely announced with its form id and label.
    const children = form.chain?.(values).map(({ formId, values: prepared }) => ({
      formId: String(formId),
      docId: prepared && create(request, formId, 'toComplete', prepared).id,
      label: formOf(request, formId).label,
      isDraftDisabled: !!formOf(request, formId).draftDisabled,
    }));
    return {
      id: create(request, form.id, status, values).id,
      childDocumentsToComplete: children?.length ? children : undefined,
    };
  });

  app.get<WithId>(`${address}/eformdocuments/:id`, async request => toAnswer(request, documentOf(request)));

  app.put<WithId>(`${address}/eformdocuments/:id`, async request => {
    const document = documentOf(request);
    document.ef = request.body;
    return { id: document.id };
  });

  app.delete<WithId>(`${address}/eformdocuments/:id`, async (request, reply) => {
    // documentOf searches the member's own documents and throws a 404 otherwise, so remove never
    // receives undefined here.
    remove(documentOf(request));
    return reply.code(204).send();
  });
}

function formsOf({ member }: FastifyRequest): SampleForm[] {
  // formOf searches this same list, so the odd forms are not only unlisted for other families:
  // opening one by id gives a 404.
  return member.titular.niss === SOPHIE ? [...forms, ...oddForms] : forms;
}

function formOf(request: FastifyRequest, formId: string | number): SampleForm {
  // Ids come as text from addresses and bodies, and as numbers from stored documents. Text that is
  // no number becomes NaN, which equals no id and so ends in the 404 of found.
  return found(formsOf(request).find(({ id }) => id === Number(formId)));
}

function found<Thing>(thing: Thing | undefined): Thing {
  if (!thing) {
    throw new GatewayFailure(404, 'NOT_FOUND', 'No such form or document');
  }
  return thing;
}

function toListEntry(
  { id, label, thematic, description, keywords, draftDisabled = false }: SampleForm,
  draft?: FormDocument,
) {
  return {
    id,
    name: `F${id}`,
    lib: label,
    title: label,
    thematic,
    thematicTitle: thematic,
    subThematic: '',
    subThematicTitle: '',
    noPrint: false,
    noSignData: true,
    rem: '',
    service: 'AC',
    serviceTitle: 'Service aux affiliés',
    hasDraft: !!draft,
    draftId: draft?.id ?? null,
    endDate: null,
    daysLeft: 0,
    description,
    keywords,
    draftDisabled,
  };
}

/** What the gateway writes into every form: about the titular, and about whom the form is for. */
function knownValuesOf(app: FastifyInstance, member: Member): Values {
  const family = familyOf(app, member.titular.niss);
  const rows = family.map(toAffiliateRow);
  // This relies on familyOf putting the titular first; the family rows below are simply the rest,
  // from index 1.
  const [titular] = rows;
  // The birth date is that of the member whom the form is for, not of the titular. For 1984-03-07
  // the row holds "19840307", from which _popMill takes "9" and _popDnai "840307".
  const born = toAffiliateRow(member).DateNaissYYYYMMDD;
  return {
    _titNNat: titular.NNat,
    _titNom: titular.Nom,
    _titPrenom: titular.Prenom,
    _titDateNaissYYYYMMDD: titular.DateNaissYYYYMMDD,
    _titCSex: titular.CSex,
    _titFede: titular.Fede,
    _titTerr: titular.Terr,
    _titNufe: titular.NuFe,
    _titNSoc: '',
    _titNat: titular.Nat,
    _ct1: String(member['ct1'] ?? ''),
    _ct2: String(member['ct2'] ?? ''),
    _mainAdrStreet: titular.MainAdrStreet,
    _mainAdrHouseNumber: titular.MainAdrHouseNumber,
    _mainAdrNumberBox: titular.MainAdrNumberBox,
    _mainAdrZipCode: titular.MainAdrZipCode,
    _mainAdrLocalityFr: titular.MainAdrLocalityFr,
    _mainAdrLand: titular.MainAdrLand,
    _titContactEmail: titular.Email,
    _titContactPhone: titular.Phone,
    _titContactMobile: titular.Mobile,
    _titContactFax: titular.Fax,
    _titFamily: rows.slice(1),
    _titMembers: rows,
    _lastTerritory: titular.Terr,
    _federationEntityViaZipCode: titular.Fede,
    _popMill: born.charAt(1),
    _popDnai: born.slice(2),
    _popPrenom: member.firstname.toUpperCase(),
    _popNom: member.lastname.toUpperCase(),
    _iban: family[0].bankaccounts?.bankaccount?.[0]?.iban ?? '',
  };
}

function toAffiliateRow(member: Member) {
  // Only the first address counts. A member without one gets empty texts in the address fields
  // instead of an error.
  const address = (member['addresses'] as { address?: Record<string, string>[] } | undefined)?.address?.[0] ?? {};
  return {
    NNat: member.niss,
    Nom: member.lastname,
    Prenom: member.firstname,
    DateNaissYYYYMMDD: String(member['birthdate']).replaceAll('-', ''),
    CSex: String(member['sex']),
    Fede: String(member['federation']),
    Terr: '01',
    NuFe: member.niss.slice(-7),
    MainAdrStreet: address['street'] ?? '',
    MainAdrHouseNumber: address['houseNumber'] ?? '',
    MainAdrNumberBox: address['boxNumber'] ?? '',
    MainAdrZipCode: address['postalCode'] ?? '',
    MainAdrLocalityFr: address['locality'] ?? '',
    MainAdrLand: address['country'] ?? '',
    Nat: 'B',
    Email: member.email ?? '',
    Phone: member.phone ?? '',
    Mobile: member.mobile ?? '',
    Fax: '',
  };
}
