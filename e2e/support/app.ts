import { test as base, expect } from '@playwright/test';
import { startServer } from '../../local/server';
import { Phone } from './phone';

/** How the stand-ins answer: `await world.answer({ match: 'hometiles', status: 503 })`. */
class World {
  constructor(readonly url: string) {}

  async answer(answer: Record<string, unknown>): Promise<void> {
    await this.ask('POST', 'answers', answer);
  }

  /** Forgets what `answer` was told. */
  async answerAsUsual(): Promise<void> {
    await this.ask('DELETE', 'answers');
  }

  async requests(
    match = /./,
  ): Promise<{ method: string; address: string; headers: Record<string, string>; body: unknown }[]> {
    const requests = (await this.ask('GET', 'requests')) as {
      method: string;
      address: string;
      headers: Record<string, string>;
      body: unknown;
    }[];
    return requests.filter(request => match.test(`${request.method} ${request.address}`));
  }

  async reset(): Promise<void> {
    await this.ask('POST', 'reset', {});
  }

  private async ask(method: string, path: string, body?: unknown): Promise<unknown> {
    const response = await fetch(`${this.url}/local/${path}`, {
      method,
      ...(body ? { body: JSON.stringify(body), headers: { 'content-type': 'application/json' } } : {}),
    });
    const text = await response.text();
    return text ? JSON.parse(text) : null;
  }
}

interface Fixtures {
  world: World;
  /** Ask for it, and the browser is a phone. */
  phone: Phone;
  iphone: Phone;
}

/** The built app with stand-ins of its own for each worker; every test begins with the world as it was. */
export const test = base.extend<Fixtures, { server: World }>({
  server: [
    async ({}, use) => {
      const server = await startServer({ port: 0, appFolder: process.env['APP_FOLDER'] ?? 'dist/local/browser' });
      await use(new World(server.url));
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
