import type { FastifyInstance, FastifyReply } from 'fastify';
import { accountsOf } from '../gateway/callers';
import { type Member, familyOf } from '../gateway/family';

interface IdentityPage {
  provider: string;
  /** The member whom the page greets; the first account when absent. */
  niss?: string;
  /** The URL of this page for another member. */
  pageOf(niss: string): string;
  /** The links that lead back to the app. */
  confirmed(niss: string): string;
  refused: string;
}

/** A plain page on which a member confirms or refuses to identify themselves. */
export async function sendIdentityPage(app: FastifyInstance, reply: FastifyReply, page: IdentityPage): Promise<void> {
  const people = accountsOf(app).map(({ niss }) => familyOf(app, niss).find(one => one.niss === niss)!);
  const visitor = people.find(one => one.niss === page.niss) ?? people[0];
  const others = people.filter(one => one !== visitor);
  const nameOf = (person: Member) => `${person.firstname} ${person.lastname}`;
  const link = (address: string, text: string) => `<a href="${escapeHtml(address)}">${escapeHtml(text)}</a>`;

  await reply.type('text/html; charset=utf-8').send(`<!doctype html>
<html lang="fr">
  <meta name="viewport" content="width=device-width" />
  <title>${page.provider}</title>
  <style>body { font: 1.25rem/2 sans-serif; margin: 2rem }</style>
  <h1>${page.provider}</h1>
  <p>Bonjour ${escapeHtml(nameOf(visitor))}, voulez-vous vous identifier auprès de Velora ?</p>
  <p>${link(page.confirmed(visitor.niss), 'Confirmer')} · ${link(page.refused, 'Refuser')}</p>
  <p>Vous êtes quelqu'un d'autre ? ${others.map(one => link(page.pageOf(one.niss), nameOf(one))).join(' · ')}</p>
</html>`);
}

export function escapeHtml(text: string): string {
  return text.replace(/[&<>"']/g, character => `&#${character.charCodeAt(0)};`);
}
