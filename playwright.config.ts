import { defineConfig } from '@playwright/test';
import { findChromium } from './scripts/chromium';

const browser = findChromium();

export default defineConfig({
  testDir: 'e2e',
  globalSetup: './scripts/build-if-old',
  outputDir: 'test-results/journeys',
  fullyParallel: true,
  // A whole browser needs more of the processor.
  workers: browser?.includes('headless') ? '75%' : '50%',
  timeout: 60_000,
  expect: { timeout: 10_000 },
  // A busy machine may make one run late. The summary names a journey that needed its second try as flaky.
  retries: 1,
  reporter: [['list'], ['json', { outputFile: 'test-results/journeys.json' }]],
  use: {
    viewport: { width: 390, height: 844 },
    hasTouch: true,
    isMobile: true,
    deviceScaleFactor: 2,
    locale: 'zh-CN',
    timezoneId: 'Asia/Shanghai',
    actionTimeout: 10_000,
    screenshot: 'only-on-failure',
    launchOptions: {
      executablePath: browser,
      args: [
        '--disable-quic',
        '--no-first-run',
        '--disable-background-networking',
        '--disable-component-update',
        '--disable-sync',
      ],
    },
  },
});
