import { defineConfig } from '@playwright/test';
import { findChromium } from '../scripts/lib/chromium.mjs';

export default defineConfig({
  testDir: '.',
  testMatch: '*.journey.ts',
  outputDir: '../test-results',
  globalSetup: './startApp.mts',
  fullyParallel: true,
  forbidOnly: !!process.env.CI,
  // Named as flaky in the output, so that it can be mended without holding others up.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    // A phone's size; the splash and the sheets then come and go at once.
    viewport: { width: 412, height: 915 },
    contextOptions: { reducedMotion: 'reduce' },
    locale: 'en-GB',
    trace: 'retain-on-failure',
    launchOptions: {
      executablePath: findChromium(),
      args: ['--use-fake-device-for-media-stream', '--use-fake-ui-for-media-stream'],
    },
  },
});
