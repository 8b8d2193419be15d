import type { Browser, Page } from '@playwright/test';
import { openRoute } from '../../e2e/support/open-route';
import { startServer } from '../../local/server';
import { StandIns } from '../../local/stand-ins';
import { median, openSlowPage, timeUntilDrawn } from './browser';

const RUNS = 5;
const TOWNS = ['Arlon', 'Charleroi', 'Dinant', 'Huy', 'Liège', 'Mons', 'Namur', 'Spa', 'Tournai', 'Wavre'];
/**
 * Each town gets 30 places. The positions form a grid of 20 latitudes by 15 longitudes, so no two
 * markers coincide: index 45 lies at 49.7 + 5 * 0.06 = 50.0 and 3.4 + 2 * 0.17 = 3.74.
 */
const PLACES = Array.from({ length: 300 }, (_, index) => ({
  id: index + 1,
  name: `Agence ${TOWNS[index % TOWNS.length]} ${index}`,
  address: `Rue de l'Église ${index}`,
  zipcode: String(1000 + index * 20),
  locality: TOWNS[index % TOWNS.length],
  latitude: 49.7 + (index % 20) * 0.06,
  longitude: 3.4 + Math.floor(index / 20) * 0.17,
  isActive: 1,
}));

const search = (page: Page, text: string) => page.getByRole('searchbox').fill(text);

async function timeRows(page: Page): Promise<number> {
  await page.getByText('Agence Arlon 0').waitFor();
  // The search is typed without the accent that the row shows, so the timing ends only if the app
  // ignores accents.
  return timeUntilDrawn(page, 'app-row-large', 'Liège', () => search(page, 'liege'));
}

/** The markers are drawn while Angular handles the typed text, so the next frame shows them. */
async function timeMarkers(page: Page): Promise<number> {
  await search(page, '');
  await page.getByRole('button', { name: 'Plan' }).click();
  const markers = page.locator('google-map button');
  // `nth` counts from 0, so this waits for the 300th marker and the search starts from a full map.
  await markers.nth(PLACES.length - 1).waitFor();
  // Every text contains the empty one, so this ends at the first frame after the typing in which
  // the map exists.
  const time = await timeUntilDrawn(page, 'google-map', '', () => search(page, 'liege'));
  // That time alone would also look good if the map had not reacted, so the count must be 300 / 10
  // = 30, the places of one town.
  if ((await markers.count()) !== PLACES.length / TOWNS.length) {
    throw new Error('The map does not show the places that were searched.');
  }
  return time;
}

export async function measurePlaces(browser: Browser, appFolder = 'dist/local/browser'): Promise<void> {
  const server = await startServer({ port: 0, appFolder });
  await new StandIns(server.url).answer({ match: 'sites-or-services', body: PLACES });
  const [rows, markers]: number[][] = [[], []];
  for (let run = 0; run < RUNS; run++) {
    const { page, close } = await openSlowPage(browser, server.url);
    await openRoute(page, server, '/i-cas/velora-agencies');
    rows.push(await timeRows(page));
    markers.push(await timeMarkers(page));
    await close();
  }
  await server.close();
  console.log(`\nA search through ${PLACES.length} places (aim: rows and markers within 150 ms)`);
  console.table([
    { what: 'from a typed search until its rows show', app: `${Math.round(median(rows))} ms` },
    { what: 'from a typed search until its markers show', app: `${Math.round(median(markers))} ms` },
  ]);
}
