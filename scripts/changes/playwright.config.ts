import journeys from '../../playwright.config';

export default {
  ...journeys,
  testDir: '.',
  testMatch: 'every-control.ts',
  outputDir: '../../test-results/failed-changes',
  globalSetup: undefined,
  timeout: 240_000,
  reporter: 'dot',
  // Today's sandbox plays the servers for either build.
  use: { ...journeys.use, app: process.env['APP'] },
};
