// The project's commands. This file needs nothing but Node itself: each command first installs what is missing.
import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { existsSync, lstatSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { delimiter, join, relative } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));
const isWindows = process.platform === 'win32';
process.env.TZ = 'Europe/Brussels';
process.env.NG_CLI_ANALYTICS = 'false';
// Without this second pass, the first download comes in some seventy files, which compress badly and load slowly.
process.env.NG_BUILD_OPTIMIZE_CHUNKS ??= 'true';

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

/** A step is its title and the arguments of `npx`. */
const mustStep = ([what, args]) => must(what, 'npx', args);

/** Starts a package's command without `npx`, which would not pass a stop signal on to it. */
const launch = ([command, ...args], options) =>
  spawn(join('node_modules', '.bin', command), args, {
    cwd: root,
    stdio: ['ignore', 'inherit', 'inherit'],
    shell: isWindows,
    ...options,
  });

/** Prints the output of a step in one piece when it ends, so that steps that run side by side don't mix their lines. */
async function runAndReport([what, args]) {
  const startedAt = Date.now();
  const child = launch(args, { stdio: ['ignore', 'pipe', 'pipe'] });
  const output = [];
  [child.stdout, child.stderr].forEach(stream => stream.on('data', chunk => output.push(chunk)));
  const [status] = await once(child, 'close');
  console.log(`\n— ${what}: ${status === 0 ? 'passed' : 'FAILED'} in ${Math.round((Date.now() - startedAt) / 1000)} s`);
  process.stdout.write(Buffer.concat(output));
  return status === 0;
}

/** Runs the steps in order up to the first that fails, and gives its title. */
async function firstFailureOf(steps) {
  for (const step of steps) {
    if (!(await runAndReport(step))) {
      return step[0];
    }
  }
  return undefined;
}

async function mustSideBySide(...lanes) {
  console.log('\nRunning side by side; each step reports when it ends:');
  lanes.forEach(steps => console.log(`  ${steps.map(([what]) => what).join(' → ')}`));
  const failures = (await Promise.all(lanes.map(firstFailureOf))).filter(Boolean);
  if (failures.length > 0) {
    // A pipe takes long output bit by bit, and exiting would cut it off.
    await new Promise(resolve => process.stdout.write('\n', resolve));
    console.error(`Stopped at: ${failures.join('; ')}`);
    process.exit(1);
  }
}

/** The processes end together: when one of them ends, or at Ctrl+C. */
function runUntilStopped(...children) {
  const stop = code => {
    children.forEach(child => child.kill());
    process.exit(code);
  };
  children.forEach(child => child.on('exit', code => stop(code ?? 0)));
  ['SIGINT', 'SIGTERM'].forEach(signal => process.on(signal, () => stop(0)));
}

function checkNode() {
  const [major, minor] = process.versions.node.split('.').map(Number);
  if (major < 20 || (major === 20 && minor < 19)) {
    console.error(`This project needs Node 20.19 or later; this is Node ${process.versions.node}.`);
    process.exit(1);
  }
}

const readPackages = file => JSON.parse(readFileSync(join(root, file), 'utf8')).packages;

/** npm notes in node_modules what it has installed there, which may lack optional packages for other systems. */
function hasPackages() {
  if (!existsSync(join(root, 'node_modules/.package-lock.json'))) {
    return false;
  }
  const installed = readPackages('node_modules/.package-lock.json');
  return Object.entries(readPackages('package-lock.json')).every(
    ([path, { version, optional }]) =>
      path === '' || (installed[path] ? installed[path].version === version : optional),
  );
}

function bringPackages() {
  if (hasPackages()) {
    return;
  }
  // npm would empty the folder behind a link, and with it the other checkouts that use it.
  if (lstatSync(join(root, 'node_modules'), { throwIfNoEntry: false })?.isSymbolicLink()) {
    console.error(
      'node_modules is a link, and its packages differ from package-lock.json. Run "npm ci" where they are, or remove the link.',
    );
    process.exit(1);
  }
  console.log('The packages are missing or differ from package-lock.json: installing them.');
  if (!run('npm', ['ci', '--no-audit', '--no-fund', '--loglevel=error'])) {
    console.error('The packages could not be installed. Is the npm registry reachable? Then try again: npm ci');
    process.exit(1);
  }
}

function findChromium() {
  // The headless shell comes first: the whole browser starts processes for its own toolbar with every test.
  const names = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];
  const onPath = names.flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)));
  return [process.env.CHROMIUM_PATH, ...onPath].find(file => file && existsSync(file));
}

/** Looks for Chromium in CHROMIUM_PATH and on the PATH, then tries Debian's package, then Playwright's download. */
function bringChromium() {
  if (!findChromium() && process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('The browser tests need Chromium: installing the package "chromium-headless-shell".');
    run('sh', [
      '-c',
      'apt-get update -qq && DEBIAN_FRONTEND=noninteractive apt-get install -y -qq chromium-headless-shell >/dev/null',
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
const buildStep = configuration => [
  `Build: ${configuration}`,
  ['ng', 'build', '--configuration', configuration, '--progress=false'],
];
const build = configuration => mustStep(buildStep(configuration));
const nativeSteps = [
  ['Android and iOS projects', ['tsx', 'tools/native/make-projects.ts']],
  ['Settings of the Android and iOS projects', ['tsx', 'tools/native/check-projects.ts']],
];
const lintSteps = targets => [
  ['Format', ['prettier', '--check', '--log-level', 'warn', ...targets]],
  ['Lint', ['eslint', '--no-error-on-unmatched-pattern', ...targets]],
  ['Types outside the app', ['tsc', '-p', 'tsconfig.node.json']],
];

/** Runs the unit tests under these folders or files. A tsconfig of their own keeps other files from being compiled. */
function runUnitTests(paths) {
  const patterns = paths.map(path => (path.endsWith('.ts') ? path : `${path.replace(/\/$/, '')}/**/*.spec.ts`));
  const always = ['src/testing/test-setup.ts', 'src/app/core/config/environment.local.ts', 'src/**/*.d.ts'];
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
    console.log('\nBuilding the app. The first time takes half a minute; after that each change shows on a reload,');
    console.log('except those of stand-ins and pictograms, which need a restart.');
    runUntilStopped(
      launch(['ng', 'build', '--configuration', 'local', '--watch', '--progress=false'], {
        stdio: ['ignore', 'ignore', 'inherit'],
      }),
      launch(['tsx', 'local/start.ts', 'dist/local/browser']),
    );
  },

  /** Angular's development server has the usual port, and the stand-ins behind it have the next one. */
  dev() {
    makeIcons();
    const port = Number(process.env.PORT ?? 8100);
    const standInsPort = String(port + 1);
    runUntilStopped(
      launch(['ng', 'serve', '--port', String(port)], {
        env: { ...process.env, STAND_INS_PORT: standInsPort },
      }),
      launch(['tsx', 'local/start.ts'], {
        env: { ...process.env, PORT: standInsPort, APP_URL: `http://127.0.0.1:${port}` },
      }),
    );
  },

  /** Angular's commands share one cache, so they keep to one lane. The browser tests need every core to themselves. */
  async test() {
    bringChromium();
    makeIcons();
    await mustSideBySide(
      [...lintSteps(['.']), ['Unused files, exports and packages', ['knip']]],
      [buildStep('production'), ...nativeSteps, buildStep('local'), ['Unit tests', ['ng', 'test']]],
    );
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
    lintSteps(paths.length > 0 ? paths : ['.']).forEach(mustStep);
  },

  native() {
    makeIcons();
    build('production');
    nativeSteps.forEach(mustStep);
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
await commands[process.argv[2]](process.argv.slice(3));
