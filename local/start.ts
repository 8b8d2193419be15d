import { setTimeout as wait } from 'node:timers/promises';
import { LOCAL_ACCESS_CODE_PREFIX, accessCodeOf } from '../src/app/core/config/access-code';
import { startServer } from './server';

const port = Number(process.env['PORT'] ?? 8100);
// `npm run dev` names no folder: Angular's development server serves the app, at APP_URL.
const appFolder = process.argv.at(2);

const { url } = await startServer({ port, appFolder }).catch((failure: NodeJS.ErrnoException) => {
  console.error(
    failure.code === 'EADDRINUSE'
      ? `Port ${port} is already in use. Choose another one, for example: PORT=${port + 1} npm start`
      : failure,
  );
  process.exit(1);
});

const appUrl = process.env['APP_URL'] ?? url;
const isServed = async () => (await fetch(appUrl).catch(() => undefined))?.ok;
// The first build may still be under way.
while (!(await isServed())) {
  await wait(200);
}

console.log(`
The app is ready: ${appUrl}

  Numéro national    85.03.15-002.93 (Anne Dupont: an ordinary family)
                     81.06.12-148.71 (Sophie Leroy: every rare case)
                     62.07.04-137.27 (Jean Lambert: an empty file)
                     99.09.18-064.83 (Emma Peeters: a first visit)
  Mot de passe       velora
  Code de sécurité   ${accessCodeOf(new Date(), LOCAL_ACCESS_CODE_PREFIX)} (changes every day)

Press Ctrl+C to stop.`);
