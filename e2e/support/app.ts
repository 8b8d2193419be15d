import { test as base, expect } from '@playwright/test';
import { startServer } from '../../local/server';
import { StandIns } from '../../local/stand-ins';
import { Faults } from './faults';
import { Phone } from './phone';

interface Fixtures {
  /** Controls the stand-ins: `await world.answer({ match: 'hometiles', status: 503 })`. */
  world: StandIns;
  /** Watches every test. A test that provokes a fault on purpose says so: `faults.allow(/script-src/)`. */
  faults: Faults;
  /** In a test that uses this fixture, the app runs as if installed on an Android phone. */
  phone: Phone;
  iphone: Phone;
}

/** Each worker serves the built app with its own stand-ins, which are reset before every test. */
export const test = base.extend<Fixtures, { server: StandIns }>({
  server: [
    async ({}, use) => {
      const server = await startServer({ port: 0, appFolder: process.env['APP_FOLDER'] ?? 'dist/local/browser' });
      await use(new StandIns(server.url));
      await server.close();
    },
    { scope: 'worker' },
  ],
  world: [
    async ({ server }, use) => {
      await server.reset();
      await use(server);
    },
    { auto: true },
  ],
  faults: [
    async ({ page }, use) => {
      const faults = await Faults.watch(page);
      await use(faults);
      expect(await faults.unexpected(), 'faults of the app during the test').toEqual([]);
    },
    { auto: true },
  ],
  baseURL: ({ server }, use) => use(server.url),
  phone: async ({ page }, use) => {
    const phone = new Phone(page);
    await phone.install();
    await use(phone);
  },
  iphone: async ({ page }, use) => {
    const phone = new Phone(page, 'ios');
    await phone.install();
    await use(phone);
  },
});

export { expect };
