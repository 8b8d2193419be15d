import type { Page } from '@playwright/test';
import { CHLOE, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { expectRoute, pagesOnScreen, pathOf, press, swipeBack } from '../support/screen';
import { signIn } from '../support/sign-in';
import { MENU, PAULS_BIM_STATUS } from './stops';
import { type Stop, goBackThrough, goThrough } from './walk';

// Each test walks several roads after one sign-in.
test.slow();

const PAULS_FILE: Stop[] = [MENU.family, ['Paul Vasseur', '/personal-data/details', /Paul Vasseur.*SES COUVERTURES/s]];
const ABOUT_CHLOE = `medicalglobalreport-ended/${CHLOE}`;

/** The way to a page, and the link of a notification that is about something else. */
const PAGES: Record<string, [way: Stop[], notification: string]> = {
  'the file of a member of the family': [PAULS_FILE, ABOUT_CHLOE],
  'the BIM status': [PAULS_BIM_STATUS, ABOUT_CHLOE],
};

const WAYS_BACK: Record<string, (page: Page) => Promise<void>> = {
  'the back arrow': page => press(page, 'Retour'),
  'a swipe': swipeBack,
};

for (const [way, goBack] of Object.entries(WAYS_BACK)) {
  test(`After a notification ${way} leads back to a page that is about the same as before`, async ({
    page,
    phone,
    world,
  }) => {
    await signIn(page, phone, world, SOPHIE);
    for (const [name, [stops, notification]] of Object.entries(PAGES)) {
      await test.step(name, async () => {
        await goThrough(page, stops);
        await tapNotification(phone, notification);
        await expect.poll(() => pathOf(page)).not.toBe(stops.at(-1)![1]);
        // A swipe does nothing while the next page is still arriving.
        await expect(pagesOnScreen(page)).toHaveCount(1);
        await goBack(page);
        await expectRoute(page, stops.at(-1)![1], stops.at(-1)![2]);
        await goBackThrough(page, stops);
      });
    }
  });
}
