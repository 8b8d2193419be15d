import { defineConfig } from '@playwright/test';

/** Each worker starts stand-ins of its own (see e2e/support/app.ts), so tests run side by side without disturbing each other. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: process.env['CI'] ? 6 : '75%',
  // The report lists a test that passed only at a second try as flaky: mend it.
  retries: process.env['CI'] ? 2 : 0,
  timeout: 60_000,
  expect: { timeout: 15_000 },
  reporter: [['list', { printSteps: false }]],
  use: {
    viewport: { width: 390, height: 844 },
    locale: 'fr-BE',
    timezoneId: 'Europe/Brussels',
    // Recording every test costs much processor time. Run a failed one again with `--trace on`.
    screenshot: 'only-on-failure',
    launchOptions: { executablePath: process.env['CHROMIUM_PATH'] },
  },
});
