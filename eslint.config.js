// Lint holds the shape of the house: imports go down only.
import eslint from '@eslint/js';
import angular from 'angular-eslint';
import tseslint from 'typescript-eslint';

/** The floors of src/app from the ground up. A floor may import itself and what lies below it. */
const FLOORS = ['native', 'core', 'api', 'ui', 'device-link', 'devices'];

/** Business areas: each stands on the floors and knows no other area. */
const AREAS = [
  'accounts',
  'home',
  'stores',
  'washers',
  'water',
  'water-machines',
  'showers',
  'launchers',
  'power-controllers',
  'box',
  'prices',
  'marketing',
  'tickets',
  'finance',
  'service-quality',
];

const forbid = (files, group, message) => ({
  files,
  rules: { 'no-restricted-imports': ['error', { patterns: [{ group, message }] }] },
});

const outside = names => names.flatMap(name => [`@${name}/*`, `**/../${name}/**`]);

const floorRules = FLOORS.map((floor, level) =>
  forbid(
    [`src/app/${floor}/**/*.ts`],
    [...outside(FLOORS.slice(level + 1)), ...outside([...AREAS, 'shell'])],
    'Imports go down only: shell → areas → devices → device-link → ui → api → core → native.',
  ),
);

const areaRules = AREAS.map(area =>
  forbid(
    [`src/app/${area}/**/*.ts`],
    outside([...AREAS.filter(other => other !== area), 'shell']),
    'Areas meet through routes, events and pickers. What two of them need moves down a floor.',
  ),
);

/** The steps of a command, not what they hand over to be done later. */
const STEPS = 'CallExpression[callee.name="command"] > :function';

const waitsWithGiven = {
  selector: `${STEPS} AwaitExpression:not([argument.callee.name="given"], ${STEPS} :function AwaitExpression)`,
  message: 'A tap waits with `given` alone: it ends there when nothing comes, or when the operator has left.',
};

const followsInFlow = {
  selector: 'MemberExpression[property.name="then"]',
  message:
    'What follows a tap belongs into a `command`, what a page shows into `latest`; anything else waits with `await`.',
};

export default tseslint.config(
  { ignores: ['dist/', 'release/', '.angular/', 'node_modules/', 'playwright-report/', 'test-results/'] },
  {
    files: ['**/*.ts'],
    extends: [eslint.configs.recommended, ...tseslint.configs.recommended, ...tseslint.configs.stylistic],
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      '@typescript-eslint/consistent-type-definitions': ['error', 'interface'],
    },
  },
  {
    files: ['src/**/*.ts'],
    extends: [...angular.configs.tsRecommended],
    processor: angular.processInlineTemplates,
    rules: {
      '@angular-eslint/directive-selector': [
        'error',
        { type: 'attribute', prefix: 'app', style: 'camelCase' },
      ],
      '@angular-eslint/component-selector': [
        'error',
        { type: ['element', 'attribute'], prefix: 'app', style: 'kebab-case' },
      ],
    },
  },
  {
    files: ['src/**/*.html'],
    extends: [...angular.configs.templateRecommended],
  },
  { files: ['src/app/**/*.ts'], rules: { 'no-restricted-syntax': ['error', waitsWithGiven] } },
  {
    files: ['src/app/**/*.page.ts'],
    rules: { 'no-restricted-syntax': ['error', waitsWithGiven, followsInFlow] },
  },
  ...floorRules,
  ...areaRules,
);
