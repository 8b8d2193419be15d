// Makes the pictograms of src/theme/icons.json from their package, in the colours of the theme.
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = join(dirname(fileURLToPath(import.meta.url)), '..');
const target = join(root, 'public/assets/icons');
const pictures = join(root, 'node_modules/@phosphor-icons/core');
const { colours, icons } = JSON.parse(readFileSync(join(root, 'src/theme/icons.json'), 'utf8'));

/** Forms sent by the server name an icon without its colour, so each icon is made in these three colours. */
const EVERYWHERE = ['accent', 'primary', 'dark'];

function draw(from, { value, pale }) {
  return readFileSync(join(pictures, from), 'utf8')
    .replace(
      /<svg\b[^>]*?(viewBox="[^"]*")[^>]*>/,
      `<svg xmlns="http://www.w3.org/2000/svg" $1 width="32" height="32" fill="${value}">`,
    )
    .replace(/opacity="[^"]*"/, pale ? `fill="${pale}"` : 'opacity="0.3"');
}

export function makeIcons() {
  mkdirSync(target, { recursive: true });
  const files = new Map();
  for (const [name, { from }] of Object.entries(icons)) {
    const bare = name.replace(/\.svg$/, '').replace(new RegExp(`_(${Object.keys(colours).join('|')})$`), '');
    for (const colour of EVERYWHERE) {
      files.set(`${bare}_${colour}.svg`, draw(from, colours[colour]));
    }
  }
  for (const [name, { from, colour }] of Object.entries(icons)) {
    files.set(name, draw(from, colours[colour]));
  }
  files.forEach((svg, name) => writeFileSync(join(target, name), svg));
  writeFileSync(
    join(target, 'icon_velora_logo_onboarding.svg'),
    readFileSync(join(root, 'public/assets/logos/icon_velora_logo_onboarding.svg')),
  );
}

makeIcons();
