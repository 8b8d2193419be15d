import { format, parseISO } from 'date-fns';
import { button } from '../appointments/screens';
import { expect, test } from '../support/app';
import { chooseDay, day, inMonths } from '../support/calendar';
import { sentBodies } from '../support/outgoing';
import { expectRoute, press, screen, shown, tap } from '../support/screen';
import { goWithoutReload, signIn } from '../support/sign-in';

// Playwright would hold on to the time zone that it sets itself.
test.use({ timezoneId: async ({}, use) => use(undefined) });
test.slow();

test('Days and hours stay the same while Anne travels with the app open', async ({ page, phone, world }) => {
  const settings = await page.context().newCDPSession(page);
  const travelTo = (timezoneId: string) => settings.send('Emulation.setTimezoneOverride', { timezoneId });
  await travelTo('Atlantic/Canary');
  await signIn(page, phone, world);

  await shown(page, 'Vous partez quelques jours').click();
  await tap(page, 'Je pars pendant mon incapacité');
  await press(page, 'Belgique');
  await chooseDay(page, 'Date de début', 0, 1);
  await travelTo('Europe/Brussels');
  await chooseDay(page, 'Date de fin', 1, 2);
  await tap(page, 'Confirmer');
  await expectRoute(page, '/abroad-vacation/indemnity-prepare-vacation');
  expect(JSON.stringify(await sentBodies(world, /^POST .*web-requests/))).toContain(
    `Date de début: ${day(inMonths(1))}<br/>Date de fin: ${day(inMonths(2))}<br/>`,
  );

  await goWithoutReload(page, '/i-rdv/contact-velora');
  const meeting = screen(page, 'contact-velora').getByRole('button', { name: '9:05' });
  await expect(meeting).toBeVisible();
  await travelTo('America/New_York');
  await meeting.click();
  await expect(screen(page, 'rdv-details')).toContainText('9:05');

  await goWithoutReload(page, '/i-rdv/subject');
  await screen(page, 'subject').getByText("Partir à l'étranger").click();
  await button(screen(page, 'subject'), 'Suivant').click();
  await button(screen(page, 'select-agency'), 'Agence Namur').click();
  const hour = screen(page, 'rendezvous').getByRole('radio', { name: '09:30' });
  await expect(hour).toBeVisible();
  await travelTo('Asia/Tokyo');
  await hour.click();
  await button(screen(page, 'rendezvous'), /^Suivant$/).click();
  const summary = screen(page, 'confirmation-rendezvous');
  await expect(summary).toContainText('09:30');
  await summary.getByText('Par e-mail').click();
  await button(summary, 'Suivant').click();
  await expect(shown(page, 'Rendez-vous validé')).toBeVisible();
  const [{ startDateTime }] = (await sentBodies(world, /^POST .*irdv\/meetings$/)) as { startDateTime: string }[];
  expect(format(parseISO(startDateTime), 'HH:mm')).toBe('09:30');
});
