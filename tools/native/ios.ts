import { readFileSync, rmSync } from 'node:fs';
import plist, { type PlistObject } from 'plist';
import sharp from 'sharp';
import xcode from 'xcode';
import { FACTS, MARK_LEAVES, MARK_SIZE, type Theme, colour } from './app-facts';
import { copyOwnFiles, replaceIn, write } from './files';

const APP = 'ios/App/App';
const PROJECT = 'ios/App/App.xcodeproj/project.pbxproj';
/** Older versions fail at the start, on a regular expression with a lookbehind. */
const OLDEST_IOS = '16.4';

const INFO = {
  CFBundleDevelopmentRegion: 'fr',
  CFBundleURLTypes: [{ CFBundleURLName: '$(PRODUCT_BUNDLE_IDENTIFIER)', CFBundleURLSchemes: [FACTS.scheme] }],
  NSCameraUsageDescription: `${FACTS.name} utilise l’appareil photo pour photographier les documents que vous envoyez.`,
  NSFaceIDUsageDescription: `${FACTS.name} utilise Face ID pour déverrouiller l’application sans votre code PIN.`,
  NSPhotoLibraryAddUsageDescription: `${FACTS.name} demande cet accès pour enregistrer la photo d’un document.`,
  NSPhotoLibraryUsageDescription: `${FACTS.name} ouvre vos photos pour vous laisser choisir un document à envoyer.`,
  // A member who lets the app see a few photos only would be asked for more of them after each choice.
  PHPhotoLibraryPreventAutomaticLimitedAccessAlert: true,
};

export async function setUpIos(): Promise<void> {
  copyOwnFiles('ios');
  replaceIn(
    `${APP}/SceneDelegate.swift`,
    /( +)SceneDelegateProxy.shared.scene\(scene, willConnectTo.*\n/,
    '$&$1(UIApplication.shared.delegate as? AppDelegate)?.open(connectionOptions.notificationResponse)\n',
  );
  const info = plist.parse(readFileSync(`${APP}/Info.plist`, 'utf8')) as PlistObject;
  write(`${APP}/Info.plist`, plist.build({ ...info, ...INFO }));
  setUpProject();
  await writePictures(
    'AppIcon.appiconset',
    { pixels: 1024, share: 0.7, ground: 'card' },
    { platform: 'ios', size: '1024x1024' },
  );
  await writePictures('Splash.imageset', { pixels: 2732, share: 0.14, ground: 'page' }, {});
}

/** Call this last, because Capacitor writes its settings anew. */
export function removeErrorPage(): void {
  const file = `${APP}/capacitor.config.json`;
  const settings = JSON.parse(readFileSync(file, 'utf8'));
  delete settings.server;
  write(file, JSON.stringify(settings, null, 2));
}

function setUpProject(): void {
  const project = xcode.project(PROJECT).parseSync();
  Object.assign(project.getFirstProject().firstProject, { developmentRegion: 'fr', knownRegions: ['fr', 'Base'] });

  for (const { buildSettings } of Object.values(project.pbxXCBuildConfigurationSection())) {
    if (buildSettings) {
      buildSettings['IPHONEOS_DEPLOYMENT_TARGET'] = OLDEST_IOS;
    }
    // The project has configurations too; only those of the app's target name the Info.plist.
    if (buildSettings?.['INFOPLIST_FILE']) {
      Object.assign(buildSettings, {
        CODE_SIGN_ENTITLEMENTS: 'App/App.entitlements',
        CURRENT_PROJECT_VERSION: FACTS.buildNumber,
        MARKETING_VERSION: FACTS.version,
      });
    }
  }

  const file = project.addFile('PrivacyInfo.xcprivacy', project.findPBXGroupKey({ path: 'App' }), {
    lastKnownFileType: 'text.xml',
  });
  Object.assign(file, { uuid: project.generateUuid(), target: project.getFirstTarget().uuid });
  project.addToPbxBuildFileSection(file);
  project.addToPbxResourcesBuildPhase(file);
  // The package writes the attributes that a file lacks as the word "undefined".
  write(PROJECT, project.writeSync().replace(/ \w+ = undefined;/g, ''));
}

interface Picture {
  pixels: number;
  /** How much of the picture's width the mark fills. */
  share: number;
  ground: 'card' | 'page';
}

/** Replaces a set of the asset catalogue by a light and a dark picture. */
async function writePictures(set: string, picture: Picture, attributes: object): Promise<void> {
  const folder = `${APP}/Assets.xcassets/${set}`;
  rmSync(folder, { recursive: true });
  write(`${folder}/light.png`, await draw(picture, 'light'));
  write(`${folder}/dark.png`, await draw(picture, 'dark'));
  const images = [
    { filename: 'light.png' },
    { filename: 'dark.png', appearances: [{ appearance: 'luminosity', value: 'dark' }] },
  ].map(image => ({ ...image, ...attributes, idiom: 'universal' }));
  write(`${folder}/Contents.json`, JSON.stringify({ images, info: { author: 'xcode', version: 1 } }, null, 2));
}

/** The App Store refuses an icon with an alpha channel, so the picture is flattened. */
function draw({ pixels, share, ground }: Picture, theme: Theme): Promise<Buffer> {
  const side = MARK_SIZE / share;
  const corner = (MARK_SIZE - side) / 2;
  const fills = [colour('primary', theme), colour('accent', theme)];
  const leaves = MARK_LEAVES.map((path, leaf) => `<path fill="${fills[leaf]}" d="${path}"/>`).join('');
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${pixels}" height="${pixels}" viewBox="${corner} ${corner} ${side} ${side}">${leaves}</svg>`;
  return sharp(Buffer.from(svg))
    .flatten({ background: colour(ground, theme) })
    .png()
    .toBuffer();
}
