// Makes android/ and ios/ afresh from the production build. What is ours lives in native/, never in those two.
import { execFileSync } from 'node:child_process';
import { rmSync } from 'node:fs';
import { setUpAndroid } from './android';
import { removeErrorPage, setUpIos } from './ios';

/** Capacitor's command line needs Node 22, which npx brings along where the machine has an older one. */
function capacitor(...args: string[]): void {
  const node22 = parseInt(process.versions.node, 10) < 22 ? ['--yes', '-p', 'node@22'] : [];
  execFileSync('npx', [...node22, '--', 'node', 'node_modules/@capacitor/cli/bin/capacitor', ...args], {
    stdio: 'inherit',
    shell: process.platform === 'win32',
  });
}

for (const platform of ['android', 'ios']) {
  rmSync(platform, { recursive: true, force: true });
  capacitor('add', platform);
}
setUpAndroid();
await setUpIos();
capacitor('sync');
removeErrorPage();
