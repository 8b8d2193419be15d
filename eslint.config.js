// @ts-check
import angular from 'angular-eslint';
import { createTypeScriptImportResolver } from 'eslint-import-resolver-typescript';
import * as importX from 'eslint-plugin-import-x';
import { defineConfig } from 'eslint/config';
import { readdirSync } from 'node:fs';
import tseslint from 'typescript-eslint';

/**
 * Read from the disk at each run, relative to this file, so a new feature folder falls under the
 * border rules without a change here.
 */
const FEATURES = readdirSync(new URL('src/app/features', import.meta.url));

const refuse = (regex, message) => ({ regex, message });
const above = (...layers) =>
  refuse(`^@(${layers.join('|')})/`, 'Static imports go one way: core <- ui <- shell <- features. Use import().');
/**
 * `core` is the one border below that leaves this pattern out, which is what allows its wrappers.
 */
const nativePlugins = refuse(
  '^(@capacitor|@aparajita/capacitor|capacitor-)',
  'Native plugins are imported in core/ only: use or add a wrapper in core/device/.',
);
const gateway = refuse(
  '^(@core/gateway/|@angular/common/http)',
  'ui/ never calls the gateway: a page gives it a record.',
);
const start = refuse('^(@shell|(\\.\\./)*\\.\\.)/start/', 'Only main.ts imports shell/start/.');
const otherLayer = refuse(
  '^(\\.\\./)+(core|ui|shell|features|gallery)/',
  'Use the alias, such as @core/, across layers.',
);
/**
 * Refuses `../../eforms/data/x`, while `../data/x` within a feature's own folder passes, as it
 * names no feature.
 */
const otherFeature = refuse(
  `^(\\.\\./)+(${FEATURES.join('|')})/(data/|pages/|components/|[^/]+\\.routes$)`,
  'Use @features/ across features.',
);
const otherPages = refuse('^@features/[^/]+/pages/', "A feature may use another feature's data/, never its pages/.");

/**
 * Three ways around the rule: a class named like a page that extends something else, a class that
 * extends another page, and an abstract class put between `BasePage` and the pages. A class
 * without `extends` is not matched.
 */
const pageBases = [
  "ClassDeclaration[id.name=/Page$/][superClass][superClass.name!='BasePage']",
  "ClassDeclaration[superClass.name=/Page$/][superClass.name!='BasePage']",
  "ClassDeclaration[abstract=true][superClass.name='BasePage']",
].map(selector => ({
  selector,
  message:
    'A page extends BasePage itself. Put what pages share in a function, or in a class that they hold in a field.',
}));

const useBelgianNow =
  'Members read the days and hours of Belgium: use `belgianNow()` of core/rules/belgian-time.ts, or `Date.now()` for a moment.';
/**
 * Matches `new Date()` without arguments; `new Date(value)` stays allowed, since it does not ask
 * the device for the time.
 */
const deviceClock = { selector: 'NewExpression[callee.name="Date"][arguments.length=0]', message: useBelgianNow };
/**
 * These functions compare with the device's clock by themselves. Others of date-fns, which work on
 * the dates they are given, remain free to use.
 */
const deviceDays = {
  regex: '^date-fns$',
  importNames: ['isFuture', 'isPast', 'isThisYear', 'isToday', 'isTomorrow', 'isYesterday', 'startOfToday'],
  message: useBelgianNow,
};

/** The imports that the files of a folder may not have. */
const border = (folder, ...patterns) => ({
  files: [`src/app/${folder}/**/*.ts`],
  rules: { '@typescript-eslint/no-restricted-imports': ['error', { patterns: [otherLayer, deviceDays, ...patterns] }] },
});

/**
 * Order counts: when two entries set the same rule for a file, the later one replaces its options
 * and does not add to them. That is why the exception for the device's clock comes after the
 * general entry and repeats `pageBases`, which would otherwise be lost there. For the same reason
 * each `border` passes its full list of patterns in one call, and no two of them cover the same
 * folder.
 */
export default defineConfig(
  {
    ignores: [
      'android/',
      'ios/',
      'dist/',
      '.angular/',
      'node_modules/',
      'public/',
      'test-results/',
      'playwright-report/',
    ],
  },
  {
    files: ['**/*.ts'],
    extends: [...tseslint.configs.recommended, importX.flatConfigs.typescript],
    settings: { 'import-x/resolver-next': [createTypeScriptImportResolver({ project: 'tsconfig.spec.json' })] },
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_' }],
      '@typescript-eslint/consistent-type-definitions': ['error', 'interface'],
      'import-x/no-cycle': ['error', { allowUnsafeDynamicCyclicDependency: true }],
      'import-x/no-duplicates': 'error',
      eqeqeq: ['error', 'always', { null: 'ignore' }],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/component-selector': ['error', { type: 'element', prefix: 'app', style: 'kebab-case' }],
      // Classes carry the names that the fund's other channels know them by.
      '@angular-eslint/no-output-on-prefix': 'off',
    },
  },
  {
    files: ['src/app/**/*.ts'],
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname } },
    rules: {
      // `if (!service.isDone())` compiles, although a promise is never false.
      '@typescript-eslint/no-misused-promises': ['error', { checksVoidReturn: false }],
      '@typescript-eslint/no-floating-promises': 'error',
      'no-restricted-syntax': ['error', ...pageBases, deviceClock],
    },
  },
  {
    // The scripts of forms keep the clock of the device, and tests choose their own.
    files: ['src/app/features/eforms/library/**/*.ts', 'src/app/core/rules/belgian-time.ts', 'src/app/**/*.spec.ts'],
    rules: { 'no-restricted-syntax': ['error', ...pageBases] },
  },
  {
    // These services take their parts as parameters, so that the function library can be built without Angular.
    files: ['src/app/features/eforms/library/**/*.ts'],
    rules: { '@angular-eslint/prefer-inject': 'off' },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
  border('core', above('ui', 'shell', 'features')),
  border('ui', above('shell', 'features'), nativePlugins, gateway),
  border('shell', above('features'), nativePlugins, start),
  border('features', otherFeature, otherPages, nativePlugins, start),
  border('gallery', nativePlugins, start),
);
