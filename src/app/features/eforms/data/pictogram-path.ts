import { icons } from '../../../../theme/icons.json';

/** The build makes every pictogram in these colours. */
const COLOURS = ['accent', 'primary', 'dark'];

const FILES = new Set(
  Object.entries(icons).flatMap(([file, { colour }]) => {
    const bareName = file.replace(new RegExp(`(_${colour})?\\.svg$`), '');
    return [file, ...COLOURS.map(other => `${bareName}_${other}.svg`)];
  }),
);

/** Form definitions name a pictogram without its colour. One that the app doesn't have gives no path. */
export function computePictogramFullName(name: string | undefined, colour: string): string | undefined {
  const file = `icon_${name}_${colour}.svg`;
  return FILES.has(file) ? `./assets/icons/${file}` : undefined;
}

/** A definition may show pictures from a secure address, pictures that it carries itself, and the app's own. */
export function isAllowedImage(source: unknown): source is string {
  return typeof source === 'string' && /^(https:\/\/|data:image\/|\.\/assets\/(?!.*\.\.))/i.test(source);
}
