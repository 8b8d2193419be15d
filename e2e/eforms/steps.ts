import type { Locator, Page } from '@playwright/test';
import { type Field, section, sections } from '../../local/data/eforms/definition';
import { JEAN } from '../../local/national-numbers';
import type { StandIns } from '../../local/stand-ins';
import { expect } from '../support/app';
import { openRoute } from '../support/open-route';
import { sentBodies } from '../support/outgoing';

export const REFUND_FORMS = '/e-forms/refund-forms-list';
export const ALL_FORMS = '/e-forms/forms-list';
export const SUBMISSION = 'POST .*eformdocuments';
export const DRAFT = 'PUT .*eforms/';

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const box = (page: Page, label: string) =>
  page.getByRole('textbox', { name: label }).or(page.getByRole('combobox', { name: label }));
export const listRow = (page: Page, label: string) =>
  page.locator('app-e-forms-list app-row-large', { hasText: label });
export const summaryRow = (page: Page, label: string) => page.locator('app-e-forms app-row-large', { hasText: label });
export const block = (page: Page, title: string) => page.locator('formly-form section', { hasText: title });
export const backArrow = (page: Page) => page.locator('app-e-forms').getByRole('button', { name: 'Retour' });

export async function openForm(
  page: Page,
  world: StandIns,
  label: string,
  { list = REFUND_FORMS, ...visitor }: { list?: string } & Parameters<typeof openRoute>[3] = {},
): Promise<void> {
  await openRoute(page, world, list, { niss: JEAN, ...visitor });
  await listRow(page, label).click();
  await expect(page.locator('formly-form')).toBeVisible();
}

/** Opens a form of one section that holds these fields. */
export async function openDefinition(page: Page, world: StandIns, ...fields: Field[]): Promise<void> {
  await openSections(page, world, [section('only', fields)]);
}

export async function openSections(
  page: Page,
  world: StandIns,
  fieldGroup: Field[],
  ef = {},
  displaySummary = false,
): Promise<void> {
  const body = { id: '101', form: sections(...fieldGroup), model: { ef, displaySummary } };
  await world.answer({ match: 'GET .*eforms/\\d+', status: 200, body });
  await openForm(page, world, 'Ostéopathie');
}

/** Taps "Suivant" and waits for a text of the next view. */
export async function next(page: Page, text: string): Promise<void> {
  await button(page, 'Suivant').click();
  await expect(page.locator('app-e-forms').getByText(text).first()).toBeVisible();
}

export async function choose(page: Page, label: string, typed: string, option: string): Promise<void> {
  await box(page, label).fill(typed);
  await page.getByRole('option', { name: option }).first().click();
}

export async function openBlock(page: Page, title: string): Promise<Locator> {
  await block(page, title).getByRole('button', { name: title }).click();
  return block(page, title);
}

/** The first section of the osteopathy form. */
export async function fillCare(page: Page): Promise<void> {
  await choose(page, 'Ostéopathe', 'dubois', 'Dubois Alice');
  await box(page, 'Date de la séance').fill('15/05/2024');
  await box(page, 'Montant payé').fill('50');
}

/** From the first section of the osteopathy form to its summary. */
export async function goToSummary(page: Page): Promise<void> {
  await next(page, 'Origine des soins');
  await page.getByRole('radio', { name: 'Non' }).check();
  await next(page, 'Vos documents');
  await next(page, 'Récapitulatif');
}

/** The values of each form that the gateway was sent. */
export async function sentValues(world: StandIns): Promise<Record<string, unknown>[]> {
  const bodies = await sentBodies(world, new RegExp(SUBMISSION));
  return bodies.map(body => (body as { form: Record<string, unknown> }).form);
}

export async function send(page: Page, world: StandIns): Promise<Record<string, unknown>> {
  await page.getByRole('button', { name: /^Envoyer m/ }).click();
  await expect(button(page, 'Terminer')).toBeVisible();
  return (await sentValues(world)).at(-1)!;
}
