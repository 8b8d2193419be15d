// Nothing native is compiled in CI. These checks read the generated projects and compare them with the app's own settings.
import { DOMParser, type Element } from '@xmldom/xmldom';
import assert from 'node:assert/strict';
import { existsSync, readFileSync, readdirSync } from 'node:fs';
import { describe, it } from 'node:test';
import plist, { type PlistObject } from 'plist';
import sharp from 'sharp';
import xcode from 'xcode';
import capacitor from '../../capacitor.config';
import manifest from '../../package.json' with { type: 'json' };
import configuration from '../../public/assets/config/config.prod.json' with { type: 'json' };

const read = (file: string) => readFileSync(file, 'utf8');
const filesUnder = (folder: string) => readdirSync(folder, { recursive: true, encoding: 'utf8' });
const itsmeReturn = new URL(new URL(configuration.ITS_ME).searchParams.get('redirect_uri')!);
const buildNumber = manifest.version.split('.').reduce((number, part) => number * 100 + Number(part), 0);
const ownScheme = configuration.NOTIFICATION_URL_LINK_ORIGIN.split(':')[0];

describe('the Android project', () => {
  const MAIN = 'android/app/src/main';
  const xml = (file: string) => new DOMParser().parseFromString(read(`${MAIN}/${file}`), 'text/xml');
  const all = (file: string, tag: string) => [...xml(file).getElementsByTagName(tag)];
  const inManifest = (tag: string) => all('AndroidManifest.xml', tag);
  const android = (element: Element, name: string) => element.getAttribute(`android:${name}`);
  const settings = JSON.parse(read(`${MAIN}/assets/capacitor.config.json`));
  const activity = read(`${MAIN}/java/${capacitor.appId!.replaceAll('.', '/')}/MainActivity.java`);

  it("has the app's id, name and version", () => {
    const gradle = read('android/app/build.gradle');
    assert.ok(gradle.includes(`applicationId "${capacitor.appId}"`));
    assert.ok(gradle.includes(`versionName "${manifest.version}"`));
    assert.match(gradle, new RegExp(`versionCode ${buildNumber}\\s`));
    const name = all('res/values/strings.xml', 'string').find(text => text.getAttribute('name') === 'app_name');
    assert.equal(name?.textContent, capacitor.appName);
  });

  it("opens the app's own links, and the verified link by which itsme returns", () => {
    const links = inManifest('data');
    assert.ok(links.some(link => android(link, 'scheme') === ownScheme));
    const portal = links.find(link => android(link, 'host') === itsmeReturn.host)!;
    assert.ok(itsmeReturn.pathname.startsWith(android(portal, 'pathPrefix')!));
    assert.equal(android(portal.parentNode as Element, 'autoVerify'), 'true');
    assert.equal(`${android(portal, 'scheme')}:`, itsmeReturn.protocol);
    for (const link of links) {
      const names = [...(link.parentNode as Element).children].map(child => android(child, 'name')?.split('.').pop());
      assert.deepEqual(names.filter(Boolean), ['VIEW', 'DEFAULT', 'BROWSABLE']);
    }
    // A second instance of the activity would start the app again, in place of handing it the link.
    assert.equal(android(inManifest('activity')[0], 'launchMode'), 'singleTask');
  });

  it('asks for three permissions, and allows no backup, transfer or cleartext traffic', () => {
    const permissions = inManifest('uses-permission').map(permission => android(permission, 'name')!.split('.').pop());
    assert.deepEqual(permissions, ['INTERNET', 'POST_NOTIFICATIONS', 'USE_BIOMETRIC']);
    const [application] = inManifest('application');
    assert.equal(android(application, 'allowBackup'), 'false');
    assert.equal(android(application, 'usesCleartextTraffic'), 'false');
    const rules = `res/${android(application, 'dataExtractionRules')!.slice(1)}.xml`;
    const excluded = [...all(rules, 'device-transfer')[0].getElementsByTagName('exclude')];
    assert.deepEqual(
      excluded.map(rule => `${rule.getAttribute('domain')}/${rule.getAttribute('path')}`),
      ['root/.', 'file/.', 'database/.', 'sharedpref/.', 'external/.'],
    );
    assert.equal(all(rules, 'include').length, 0);
  });

  it('shares the folder in which the app saves its PDF files, and no shared storage', () => {
    const [, folder] = /const FOLDER = '(.+)'/.exec(read('src/app/core/device/native-files.ts'))!;
    const shared = all('res/xml/file_opener_paths.xml', '*').slice(1);
    assert.deepEqual(
      shared.map(path => [path.tagName, path.getAttribute('path')]),
      [['files-path', `${folder}/`]],
    );
    assert.deepEqual(
      all('res/xml/file_paths.xml', '*').map(path => path.tagName),
      ['paths', 'external-files-path', 'cache-path'],
    );
  });

  it('has a white icon for notifications', () => {
    const icon = inManifest('meta-data').find(data => android(data, 'name')!.endsWith('default_notification_icon'))!;
    const paths = all(`res/${android(icon, 'resource')!.slice(1)}.xml`, 'path');
    assert.deepEqual([...new Set(paths.map(path => android(path, 'fillColor')))], ['#ffffff']);
  });

  it('starts the activity of our own, without the state and the intent of an earlier start', () => {
    assert.ok(activity.startsWith(`package ${capacitor.appId};`));
    assert.match(activity, /setIntent\(new Intent\(Intent\.ACTION_MAIN\)\);[^]*super\.onCreate\(null\);/);
  });

  it('lets the page run behind the system bars, and tells it their sizes', () => {
    assert.match(activity, /EdgeToEdge\.enable\(this\)/);
    assert.equal(settings.plugins.SystemBars.insetsHandling, 'css');
    assert.match(read(`${MAIN}/assets/public/index.html`), /viewport-fit=cover/);
  });

  it('has every resource that it names, and no stock picture', () => {
    const resources = filesUnder(`${MAIN}/res`).filter(file => file.includes('.'));
    assert.deepEqual(
      resources.filter(file => !file.endsWith('.xml')),
      [],
    );
    const known = resources.flatMap(file => [
      file.replace(/(-[^/\\]+)?[/\\]/, '/').replace('.xml', ''),
      ...all(`res/${file}`, 'resources')
        .flatMap(list => [...list.children])
        .map(value => `${value.tagName}/${value.getAttribute('name')}`),
    ]);
    const texts = ['AndroidManifest.xml', ...resources.map(file => `res/${file}`)].map(file => read(`${MAIN}/${file}`));
    const named = [...texts.join().matchAll(/@(\w+\/[\w.]+)/g)].map(([, resource]) => resource);
    assert.deepEqual(
      named.filter(resource => !known.includes(resource)),
      [],
    );
  });

  it('carries the page for a web view that is too old, and uncovers it', () => {
    assert.ok(settings.android.minWebViewVersion >= 113);
    assert.ok(existsSync(`${MAIN}/assets/public/${settings.server.errorPath}`));
    assert.equal(settings.plugins.SplashScreen.launchAutoHide, true);
  });
});

describe('the iOS project', () => {
  const APP = 'ios/App/App';
  const readPlist = (file: string) => plist.parse(read(file)) as PlistObject;
  const info = readPlist(`${APP}/Info.plist`);
  const project = xcode.project('ios/App/App.xcodeproj/project.pbxproj').parseSync();
  const targets = Object.values(project.pbxXCBuildConfigurationSection())
    .map(({ buildSettings }) => buildSettings ?? {})
    .filter(settings => settings['INFOPLIST_FILE']);

  it("has the app's id, name and version, in French, from iOS 16.4", () => {
    assert.equal(targets.length, 2);
    for (const settings of targets) {
      assert.equal(settings['PRODUCT_BUNDLE_IDENTIFIER'], capacitor.appId);
      assert.equal(settings['MARKETING_VERSION'], manifest.version);
      assert.equal(Number(settings['CURRENT_PROJECT_VERSION']), buildNumber);
      assert.equal(String(settings['IPHONEOS_DEPLOYMENT_TARGET']), '16.4');
    }
    assert.equal(info['CFBundleDisplayName'], capacitor.appName);
    assert.equal(info['CFBundleDevelopmentRegion'], 'fr');
  });

  it("opens the app's own links and the link by which itsme returns, and receives notifications", () => {
    assert.deepEqual((info['CFBundleURLTypes'] as PlistObject[])[0]['CFBundleURLSchemes'], [ownScheme]);
    for (const settings of targets) {
      const entitlements = readPlist(`ios/App/${settings['CODE_SIGN_ENTITLEMENTS']}`);
      assert.deepEqual(entitlements['com.apple.developer.associated-domains'], [`applinks:${itsmeReturn.host}`]);
      assert.ok(entitlements['aps-environment']);
    }
    // Our AppDelegate passes no link on, because Capacitor's own SceneDelegate does.
    assert.match(JSON.stringify(info['UIApplicationSceneManifest']), /\.SceneDelegate"/);
    assert.match(
      read(`${APP}/SceneDelegate.swift`),
      /shared\.scene\(scene, openURLContexts[^]*shared\.scene\(scene, continue/,
    );
    assert.match(read(`${APP}/AppDelegate.swift`), /capacitorDidRegisterFor[^]*capacitorDidFailToRegisterFor/);
  });

  it('opens the notification that starts the app, and shows those that come while it is open', () => {
    const { ios, plugins } = JSON.parse(read(`${APP}/capacitor.config.json`));
    assert.equal(ios.handleApplicationNotifications, false);
    assert.match(read(`${APP}/AppDelegate.swift`), /didFinishLaunching[^}]*Center\.current\(\)\.delegate = self/);
    assert.match(read(`${APP}/SceneDelegate.swift`), /\.open\(connectionOptions\.notificationResponse\)/);
    assert.ok(plugins.PushNotifications.presentationOptions.includes('banner'));
  });

  it('shows no page about the web view of Android', () => {
    assert.equal(JSON.parse(read(`${APP}/capacitor.config.json`)).server, undefined);
  });

  it('explains each access, and ships its privacy manifest', () => {
    for (const access of ['Camera', 'FaceID', 'PhotoLibrary', 'PhotoLibraryAdd']) {
      assert.ok(info[`NS${access}UsageDescription`], access);
    }
    const { files } = project.pbxResourcesBuildPhaseObj(project.getFirstTarget().uuid);
    assert.ok(files.some(({ comment }) => comment.startsWith('PrivacyInfo.xcprivacy')));
    assert.equal(readPlist(`${APP}/PrivacyInfo.xcprivacy`)['NSPrivacyTracking'], false);
  });

  it('has only our own pictures, without an alpha channel', async () => {
    const pictures = filesUnder(`${APP}/Assets.xcassets`).filter(file => file.endsWith('.png'));
    assert.equal(pictures.length, 4);
    for (const picture of pictures) {
      assert.match(picture, /(light|dark)\.png$/);
      assert.equal((await sharp(`${APP}/Assets.xcassets/${picture}`).metadata()).hasAlpha, false);
    }
  });

  it('has a Swift package for every plugin that Android has', () => {
    const plugins: { pkg: string }[] = JSON.parse(read('android/app/src/main/assets/capacitor.plugins.json'));
    const packages = read('ios/App/CapApp-SPM/Package.swift');
    assert.ok(plugins.length > 0);
    assert.deepEqual(
      plugins.filter(({ pkg }) => !packages.includes(`node_modules/${pkg}"`)),
      [],
    );
  });
});
