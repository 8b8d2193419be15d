import { defineConfig } from 'vitest/config';

// Members live in Belgium, so days begin and end there, whatever the machine that runs the tests.
process.env['TZ'] = 'Europe/Brussels';

export default defineConfig({
  test: {
    // Each file begins with nothing that another one has stored or connected.
    isolate: true,
    // The first test of a file loads the app, which takes seconds while the builds and the linter run beside it.
    testTimeout: 30_000,
    hookTimeout: 30_000,
    // What the app logs is worth reading only beside a test that failed.
    silent: 'passed-only',
    // These packages import their own files without an extension, which Node alone does not resolve.
    server: { deps: { inline: [/@ionic/, /ionicons/, /capacitor/] } },
  },
});
