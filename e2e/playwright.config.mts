import path from 'node:path';
import { defineConfig } from '@playwright/test';
import { launchOptions } from '../scripts/lib/chromium.mjs';
import { root } from '../scripts/lib/project.mjs';
import { takeFolder } from '../scripts/lib/runFolders.mjs';
import { zoneAt } from '../scripts/lib/zoneAt.js';

const KEPT_REPORTS = 3;
// The workers read this file too, and are to write where their run does.
process.env.MARROWTIDE_REPORTS ??= takeFolder(
  path.join(root, 'test-results'),
  `run-${process.pid}`,
  KEPT_REPORTS,
);

function filesToRun() {
  if (process.env.README_PICTURE) return 'support/readmePicture.ts';
  return process.env.SCREENSHOT_ADDRESSES ? 'support/addresses.ts' : '**/*.journey.ts';
}

/** In rough weather, everything takes its time. */
const patience = process.env.ROUGH_SEED ? 2 : 1;

export default defineConfig({
  testDir: '.',
  testMatch: filesToRun(),
  outputDir: process.env.MARROWTIDE_REPORTS,
  globalSetup: './support/startApp.mts',
  fullyParallel: true,
  // A journey spends much of its time waiting.
  workers: '75%',
  forbidOnly: !!process.env.CI,
  // Named as flaky in the output, so that it can be mended without holding others up.
  retries: process.env.CI ? 1 : 0,
  reporter: 'list',
  // Limits for what hangs: beside other heavy work, a journey of 15 s can take more than a minute.
  timeout: 240_000 * patience,
  expect: { timeout: 30_000 * patience },
  use: {
    // A press that can't come is told soon, and not when the journey's time is over.
    actionTimeout: 30_000 * patience,
    // A phone's size; the splash and the sheets then come and go at once.
    viewport: { width: 412, height: 915 },
    contextOptions: { reducedMotion: 'reduce' },
    locale: 'en-GB',
    // So that a call that has just begun, or begins soon, is one of today’s at any time of the day.
    timezoneId: zoneAt(12),
    // Tracing takes about as much as the journey itself: ask for it with `--trace on`.
    trace: 'on-first-retry',
    screenshot: 'only-on-failure',
    launchOptions: launchOptions(),
  },
});
