import type { Page } from '@playwright/test';
import { CHLOE, NADIA, SOPHIE } from '../../local/national-numbers';
import { tapNotification } from '../support/absence';
import { expect, test } from '../support/app';
import { expectRoute, pagesOnScreen, pathOf, press, swipeBack } from '../support/screen';
import { signIn } from '../support/sign-in';
import { MEDICAL_FILE, MENU, PAULS_BIM_STATUS } from './stops';
import { type Stop, expectHome, goBackThrough, goThrough } from './walk';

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
  'a swipe': page => swipeBack(page),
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

test('A page that is opened anew shows what was chosen, or else stays as it was', async ({ page, phone, world }) => {
  await signIn(page, phone, world, SOPHIE);
  for (const [niss, content] of [
    [CHLOE, /Chloé ne dispose/],
    [NADIA, /Nadia ne dispose/],
  ] as const) {
    await tapNotification(phone, `medicalglobalreport-ended/${niss}`);
    await expectRoute(page, MEDICAL_FILE, content);
  }
  await press(page, 'Retour');
  await expectHome(page);

  const message = page.getByRole('textbox', { name: 'Votre message' });
  await tapNotification(phone, 'redirect/demands/complaint-question-form');
  await message.fill('Bonjour');
  await tapNotification(phone, 'redirect/refunds/refunds-list');
  await expectRoute(page, '/refunds/refunds-list');
  await tapNotification(phone, 'redirect/demands/complaint-question-form');
  await expect(message).toHaveValue('Bonjour');
});
