import { existsSync, readdirSync, rmSync } from 'node:fs';
import { FACTS, MARK_LEAVES, MARK_SIZE, type Theme, colour } from './app-facts';
import { copyOwnFiles, replaceIn, write } from './files';

const RESOURCES = 'android/app/src/main/res';
const XML = '<?xml version="1.0" encoding="utf-8"?>';
/** Android shows only a circle in the middle of a launcher or splash picture, so the mark takes half of it. */
const WITHIN_CIRCLE = 0.5;

export function setUpAndroid(): void {
  removeStockPictures();
  copyOwnFiles('android');
  if (!existsSync('android/app/google-services.json')) {
    console.warn('native/android/app/google-services.json is missing: on a phone, the push plugin will crash the app.');
  }
  replaceIn('android/app/build.gradle', /versionCode \d+/, `versionCode ${FACTS.buildNumber}`);
  replaceIn('android/app/build.gradle', /versionName ".*"/, `versionName "${FACTS.version}"`);

  write(`${RESOURCES}/values/colors.xml`, colours('light'));
  write(`${RESOURCES}/values-night/colors.xml`, colours('dark'));
  const lightLeaves = [colour('primary', 'light'), colour('accent', 'light')];
  write(`${RESOURCES}/drawable/launcher_mark.xml`, mark(108, WITHIN_CIRCLE, lightLeaves));
  write(`${RESOURCES}/drawable/splash_mark.xml`, mark(108, WITHIN_CIRCLE, ['@color/primary', '@color/accent']));
  write(`${RESOURCES}/drawable/notification_mark.xml`, mark(24, 1, ['#ffffff', '#ffffff']));
}

function removeStockPictures(): void {
  const folders = readdirSync(RESOURCES).filter(name => /^(drawable|mipmap)/.test(name));
  [...folders, 'values/ic_launcher_background.xml'].forEach(name =>
    rmSync(`${RESOURCES}/${name}`, { recursive: true }),
  );
}

function colours(theme: Theme): string {
  const names = ['page', 'primary', 'accent'] as const;
  const lines = names.map(name => `    <color name="${name}">${colour(name, theme)}</color>`);
  return [XML, '<resources>', ...lines, '</resources>', ''].join('\n');
}

/** The mark as a vector drawable of `dp` by `dp`, of which it fills the given share. */
function mark(dp: number, share: number, fills: string[]): string {
  const viewport = MARK_SIZE / share;
  const margin = (viewport - MARK_SIZE) / 2;
  return [
    XML,
    `<vector xmlns:android="http://schemas.android.com/apk/res/android" android:width="${dp}dp" android:height="${dp}dp"`,
    `    android:viewportWidth="${viewport}" android:viewportHeight="${viewport}">`,
    `    <group android:translateX="${margin}" android:translateY="${margin}">`,
    ...MARK_LEAVES.map(
      (path, leaf) => `        <path android:fillColor="${fills[leaf]}" android:pathData="${path}" />`,
    ),
    '    </group>',
    '</vector>',
    '',
  ].join('\n');
}
