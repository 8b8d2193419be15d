/*
 * Reads and changes members' records: the family list, one member, the European card, the
 * e-consent, the contacts and the bank accounts. The handlers take `member` or `session` from the
 * request, so both must have been put there before a handler runs. Changes are written straight
 * onto the member object that the request carries, and the writing routes answer with an empty
 * object. Two helpers give a record another shape on its way out and leave the stored one alone.
 */
import { format, parseISO, subYears } from 'date-fns';
import type { FastifyInstance } from 'fastify';
import { MAIN, WAL } from '../bases';
import { resolveDates } from '../dates';
import { LUCAS } from '../national-numbers';
import { type Member, familyOf } from './family';

/**
 * `ContactType` is derived from this list, and the contacts are answered in its order.
 */
const CONTACT_TYPES = ['email', 'mobile', 'phone'] as const;
type ContactType = (typeof CONTACT_TYPES)[number];

/** The family file, with the members' contact data and bank accounts. */
export async function members(app: FastifyInstance): Promise<void> {
  app.get(`${MAIN}v2/members`, async ({ session }) => ({
    members: { member: familyOf(app, session.niss).map(asSent) },
  }));
  app.get(`${MAIN}v2/members/:niss`, async ({ member }) => ({ member: asSent(member) }));
  // The record goes out without `asSent`, so here Lucas keeps his national number as text.
  app.get(`${MAIN}v2/members-details`, async ({ member }) => ({ member }));
  // Without an expiry date the list is empty; `europeanCardOf` must not run then, as it parses
  // that date.
  app.get(`${MAIN}v2/members/:niss/europeancards`, async ({ member }) => ({
    europeanCards: { europeanCard: member['ceamExpirationDate'] ? [europeanCardOf(member)] : [] },
  }));
  app.get(`${MAIN}v1/members/:niss/globalmedicalfiles`, async ({ member }) => ({
    globalMedicalFiles: member['globalMedicalFiles'],
  }));
  app.put<{ Body: { eConsent: { giveConsent: boolean; date: string } } }>(
    `${MAIN}v1/members/:niss/econsent`,
    async ({ member, body: { eConsent } }) => {
      // The consent is kept as text, so true is stored as "true".
      member['econsent'] = {
        isConsentGiven: String(eConsent.giveConsent),
        placeQuestionAsked: 'App',
        signDate: eConsent.date,
      };
      return {};
    },
  );

  const contacts = `${MAIN}v3/members/:niss/contacts`;
  // A contact that is missing or empty is left out. With a type in the query the list has one
  // entry at most.
  app.get<{ Querystring: { type?: ContactType } }>(contacts, async ({ member, query: { type } }) => ({
    contacts: {
      contact: CONTACT_TYPES.filter(one => member[one] && (!type || one === type)).map(one => ({
        type: one,
        value: member[one],
      })),
    },
  }));
  app.route<{ Body: { contact: { type: ContactType; value: string } } }>({
    method: ['POST', 'PUT'],
    url: contacts,
    handler: async ({ member, body: { contact } }) => {
      // POST and PUT do the same, since a member has one value for each type.
      member[contact.type] = contact.value;
      return {};
    },
  });
  app.delete<{ Querystring: { type: ContactType } }>(contacts, async ({ member, query: { type } }) => {
    delete member[type];
    return {};
  });

  // A new account is used from tomorrow; until then the old one stays first.
  app.route<{ Body: { bankaccount: { iban: string; bic: string } } }>({
    method: ['POST', 'PUT'],
    url: `${WAL}v1/members/:niss/bankaccounts`,
    handler: async ({ member, body: { bankaccount } }) => {
      // At most the first account is kept, so one that was still waiting is dropped: with A and B
      // stored, adding C leaves A and C.
      const current = member.bankaccounts.bankaccount
        .slice(0, 1)
        .map(one => ({ ...one, canEdit: 'false', closeDate: 'today' }));
      const next = { ...bankaccount, type: '99-1', canEdit: 'true', otherOwner: 'false', openDate: 'today+1d' };
      member.bankaccounts.bankaccount = resolveDates([...current, next]);
      return {};
    },
  });
}

/** The fund sends some national numbers as numbers, which have lost their first zeros. Lucas shows what comes of it. */
function asSent(member: Member): object {
  return member.niss === LUCAS ? { ...member, niss: Number(member.niss) } : member;
}

/** The card is made from the member's own record, so that the two always agree. It is valid for two years. */
function europeanCardOf(member: Member) {
  // The cast relies on the route having checked that the date is there. An expiry date of
  // 2027-05-31 gives a card that begins on 2025-05-31.
  const endDateCard = member['ceamExpirationDate'] as string;
  return {
    niss: member.niss,
    name: member.lastname,
    firstName: member.firstname,
    birthDate: member['birthdate'],
    instituteNumber: `0${member['federation']}`,
    institutionName: 'VELORA',
    cardNumber: `800560${member['federation']}${member.niss}`,
    beginDateCard: format(subYears(parseISO(endDateCard), 2), 'yyyy-MM-dd'),
    endDateCard,
  };
}
