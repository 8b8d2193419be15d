import { defineConfig } from '@playwright/test';

const TIME_ZONE = 'Europe/Brussels';

// The tests and the stand-ins must count the same day as the browser, also between midnight here and midnight in UTC.
process.env['TZ'] = TIME_ZONE;

/** Each worker starts stand-ins of its own (see e2e/support/app.ts), so tests run side by side without disturbing each other. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: process.env['CI'] ? 6 : '75%',
  // A test that passes only at a second try hides a race, in the test or in the app.
  retries: 0,
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: [['list', { printSteps: false }]],
  use: {
    viewport: { width: 390, height: 844 },
    locale: 'fr-BE',
    timezoneId: TIME_ZONE,
    // Recording every test costs much processor time. Run a failed one again with `--trace on`.
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: process.env['CHROMIUM_PATH'] },
  },
});
