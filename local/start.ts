import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { LOCAL_ACCESS_CODE_PREFIX, accessCodeOf } from '../src/app/core/config/access-code';
import { startServer } from './server';

const port = Number(process.env['PORT'] ?? 8100);
const appFolder = process.argv[2];

const { url } = await startServer({ port, appFolder }).catch((failure: NodeJS.ErrnoException) => {
  console.error(
    failure.code === 'EADDRINUSE'
      ? `Le port ${port} est déjà utilisé. Choisissez-en un autre, par exemple : PORT=${port + 1} npm start`
      : failure,
  );
  process.exit(1);
});

// The first build may still be under way.
while (!existsSync(join(appFolder, 'index.html'))) {
  await wait(200);
}

console.log(`
L'application est prête : ${url}

  Numéro national   85.03.15-002.93 (Anne Dupont, titulaire, avec sa famille)
                    62.07.04-137.27 (Jean Lambert, un dossier vide)
                    99.09.18-064.83 (Emma Peeters, première connexion)
  Mot de passe      velora
  Code d'accès      ${accessCodeOf(new Date(), LOCAL_ACCESS_CODE_PREFIX)} (il change chaque jour)

Ctrl+C pour arrêter.`);
