import path from 'node:path';
import { defineConfig } from '@playwright/test';
import { launchOptions } from '../scripts/lib/chromium.mjs';
import { root } from '../scripts/lib/project.mjs';
import { reserveFolder } from '../scripts/lib/runFolders.mjs';
import { zoneAt } from '../scripts/lib/zoneAt.js';

const KEPT_REPORTS = 3;
// Each worker reads this file too, and has to write to the same folder as the run.
process.env.MARROWTIDE_REPORTS ??= reserveFolder(
  path.join(root, 'test-results'),
  `run-${process.pid}`,
  KEPT_REPORTS,
);

function filesToRun() {
  if (process.env.README_PICTURE) return 'support/readmePicture.ts';
  return process.env.SCREENSHOT_ADDRESSES ? 'support/addresses.ts' : '**/*.journey.ts';
}

/** With `--rough`, everything takes longer. */
const timeFactor = process.env.ROUGH_SEED ? 2 : 1;

export default defineConfig({
  testDir: '.',
  testMatch: filesToRun(),
  outputDir: process.env.MARROWTIDE_REPORTS,
  globalSetup: './support/startApp.mts',
  fullyParallel: true,
  // Allows many workers, because a journey spends much of its time waiting.
  workers: '75%',
  forbidOnly: !!process.env.CI,
  // A journey that passes at the second try is reported as flaky, and doesn't block others.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  // Only for journeys that hang. On a busy machine, 15 seconds can become more than a minute.
  timeout: 240_000 * timeFactor,
  expect: { timeout: 30_000 * timeFactor },
  use: {
    // Reports a missing control soon, not only when the journey's time is over.
    actionTimeout: 30_000 * timeFactor,
    // A phone's size. With reduced motion, the splash and the sheets open and close at once.
    viewport: { width: 412, height: 915 },
    contextOptions: { reducedMotion: 'reduce' },
    locale: 'en-GB',
    // It is noon in this time zone, so that a meeting that begins soon is always one of today's.
    timezoneId: zoneAt(12),
    // A trace takes as much work as the journey itself. `--trace on` always records one.
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: launchOptions(),
  },
});
