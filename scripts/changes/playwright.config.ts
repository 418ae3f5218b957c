import journeys from '../../playwright.config';

export default {
  ...journeys,
  testDir: '.',
  testMatch: 'every-control.ts',
  outputDir: '../../test-results/failed-changes',
  globalSetup: undefined,
  timeout: 240_000,
  reporter: 'dot',
};
