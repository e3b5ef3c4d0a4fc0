/*
 * Runs the project's checks, the browser build, the tests on it and the exports for phones as
 * steps of one `runSteps` call. `after` and `notDuring` refer to other steps by name, so a renamed
 * step must be renamed there too. The journeys wait for the browser app, and the two phone exports
 * follow it one after the other.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { buildBrowserApp, exportApp } from './lib/browserApp.mjs';
import { checks } from './lib/checks.mjs';
import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';
import { countTests, runSteps } from './lib/steps.mjs';

await installPackages();
await requireChromium();

const scratch = mkdtempSync(path.join(tmpdir(), 'marrowtide-test-'));
const journeys = ['playwright', 'test', '--config', 'e2e/playwright.config.mts'];

/** Runs at low priority, because no test waits for these builds. */
const exportForPhones = (platform) =>
  exportApp(platform, path.join(scratch, platform), { lowPriority: true });

await runSteps([
  ...checks(),
  { name: 'browser app', run: () => buildBrowserApp({ ownSettings: false }) },
  {
    name: 'phone run',
    notDuring: ['unit tests'],
    run: async () => countTests(await run(['jest', '--config', 'phone/jest.config.js'])),
  },
  {
    name: 'journeys',
    after: ['browser app'],
    notDuring: ['phone run'],
    run: async () => countTests(await run(journeys)),
  },
  { name: 'Android app', after: ['browser app'], run: () => exportForPhones('android') },
  { name: 'iOS app', after: ['Android app'], run: () => exportForPhones('ios') },
]);

// Deletes both phone exports, so it has to wait until the steps that write them have ended.
rmSync(scratch, { recursive: true });
