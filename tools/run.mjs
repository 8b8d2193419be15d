// The project's commands. This file needs nothing but Node itself: each command first installs what is missing.
import { spawn, spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, statSync, writeFileSync } from 'node:fs';
import { delimiter, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const isWindows = process.platform === 'win32';
process.env.TZ = 'Europe/Brussels';
process.env.NG_CLI_ANALYTICS = 'false';

function run(command, args, options = {}) {
  const { status } = spawnSync(command, args, { cwd: root, stdio: 'inherit', shell: isWindows, ...options });
  return status === 0;
}

function must(what, command, args, options) {
  console.log(`\n— ${what}`);
  if (!run(command, args, options)) {
    console.error(`\nStopped at: ${what}`);
    process.exit(1);
  }
}

function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`This project needs Node 20.19 or later; this is Node ${process.versions.node}.`);
    process.exit(1);
  }
}

/** npm keeps a copy of the lock file in node_modules. If that copy is older, the packages are out of date. */
function bringPackages() {
  const installed = join(root, 'node_modules/.package-lock.json');
  if (existsSync(installed) && statSync(installed).mtimeMs >= statSync(join(root, 'package-lock.json')).mtimeMs) {
    return;
  }
  console.log('The packages are missing or older than package-lock.json: installing them.');
  if (!run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) {
    console.error('The packages could not be installed. Is the npm registry reachable? Then try again: npm ci');
    process.exit(1);
  }
}

function findChromium() {
  const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
  const onPath = (process.env.PATH ?? '').split(delimiter).flatMap(folder => names.map(name => join(folder, name)));
  return [process.env.CHROMIUM_PATH, ...onPath].find(file => file && existsSync(file));
}

/** Looks for Chromium in CHROMIUM_PATH and on the PATH, then tries Debian's package, then Playwright's download. */
function bringChromium() {
  if (!findChromium() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('The browser tests need Chromium: installing the package "chromium".');
    run('sh', [
      '-c',
      'apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq chromium >/dev/null',
    ]);
  }
  const found = findChromium();
  if (found) {
    process.env.CHROMIUM_PATH = found;
    return;
  }
  console.log('The browser tests need Chromium: the test runner downloads its own.');
  if (!run('npx', ['playwright', 'install', 'chromium'])) {
    console.error(
      'No Chromium could be found or installed. Install one and name it: CHROMIUM_PATH=/path/to/chromium npm test',
    );
    process.exit(1);
  }
}

const makeIcons = () => must('Pictograms', 'node', ['tools/icons.mjs']);
const build = configuration =>
  must(`Build: ${configuration}`, 'npx', ['ng', 'build', '--configuration', configuration, '--progress=false']);

/** Runs the unit tests under these folders or files. A tsconfig of their own keeps other files from being compiled. */
function runUnitTests(paths) {
  const patterns = paths.map(path => (path.endsWith('.ts') ? path : `${path.replace(/\/$/, '')}/**/*.spec.ts`));
  const always = ['src/testing/test-setup.ts', 'src/app/core/config/environment.local.ts'];
  const tsConfig = '.angular/tsconfig.some-tests.json';
  const include = [...always, ...patterns].map(pattern => `../${pattern}`);
  mkdirSync(join(root, '.angular'), { recursive: true });
  writeFileSync(join(root, tsConfig), JSON.stringify({ extends: '../tsconfig.spec.json', include }));
  const selection = patterns.flatMap(pattern => ['--include', relative('src', pattern)]);
  must('Unit tests', 'npx', ['ng', 'test', '--ts-config', tsConfig, ...selection]);
}

const commands = {
  start() {
    makeIcons();
    console.log('\nBuilding the app. The first time takes half a minute; after that each change shows on a reload.');
    const children = [
      spawn('npx', ['ng', 'build', '--configuration', 'local', '--watch', '--progress=false'], {
        cwd: root,
        stdio: ['ignore', 'ignore', 'inherit'],
        shell: isWindows,
      }),
      spawn('npx', ['tsx', 'local/start.ts', 'dist/local/browser'], { cwd: root, stdio: 'inherit', shell: isWindows }),
    ];
    const stop = code => {
      children.forEach(child => child.kill());
      process.exit(code);
    };
    children.forEach(child => child.on('exit', code => stop(code ?? 0)));
    ['SIGINT', 'SIGTERM'].forEach(signal => process.on(signal, () => stop(0)));
  },

  test() {
    bringChromium();
    makeIcons();
    commands.lint([]);
    must('Unused files, exports and packages', 'npx', ['knip']);
    must('Unit tests', 'npx', ['ng', 'test']);
    build('production');
    build('local');
    must('Browser tests', 'npx', ['playwright', 'test']);
  },

  unit(paths) {
    runUnitTests(paths.length > 0 ? paths : ['src', 'local']);
  },

  /** The arguments are Playwright's own. `--no-build` uses the last build, which is enough when only tests changed. */
  e2e(args) {
    bringChromium();
    if (!args.includes('--no-build')) {
      makeIcons();
      build('local');
    }
    must('Browser tests', 'npx', ['playwright', 'test', ...args.filter(arg => arg !== '--no-build')]);
  },

  lint(paths) {
    const targets = paths.length > 0 ? paths : ['.'];
    must('Format', 'npx', ['prettier', '--check', '--log-level', 'warn', ...targets]);
    must('Lint', 'npx', ['eslint', '--no-error-on-unmatched-pattern', ...targets]);
    must('Types outside the app', 'npx', ['tsc', '-p', 'tsconfig.node.json']);
  },

  bench(names) {
    bringChromium();
    makeIcons();
    build('local');
    if (names.length === 0 || names.includes('start')) {
      build('production');
      must('Build: bare page to compare with', 'npx', ['ng', 'run', 'velora:bare', '--progress=false']);
    }
    must('Measurements', 'npx', ['tsx', 'tools/bench/bench.ts', ...names]);
  },
};

checkNode();
bringPackages();
commands[process.argv[2]](process.argv.slice(3));
