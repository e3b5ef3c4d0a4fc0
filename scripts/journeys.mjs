/*
 * Runs the Playwright tests, after taking out three options of its own and handing their values
 * over as environment variables.
 */
import { randomInt } from 'node:crypto';
import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
await requireChromium();

// Reads "--rough", "--lagging" and "--late-scripts", also with a value ("--rough=7"). All other parameters are passed
// to Playwright.
const parameters = process.argv.slice(2);
/**
 * Removes the option's first occurrence from `parameters`, which later go to Playwright.
 * "--rough=7" gives "7", while "--rough" and "--rough=" give the default. Without the option the
 * result is undefined, and its variable isn't set.
 */
function takeOption(name, defaultValue) {
  const index = parameters.findIndex((parameter) => parameter.split('=')[0] === name);
  return index < 0 ? undefined : parameters.splice(index, 1)[0].split('=')[1] || defaultValue;
}
const seed = takeOption('--rough', String(randomInt(10_000)));
const lagging = takeOption('--lagging', '1500');
const lateScripts = takeOption('--late-scripts', '500');
if (seed) console.log(`Rough weather: the same again with --rough=${seed}`);

const { ok } = await run(['playwright', 'test', '--config', 'e2e/playwright.config.mts', ...parameters], {
  env: {
    ...(seed && { ROUGH_SEED: seed }),
    ...(lagging && { READS_LAG: lagging }),
    ...(lateScripts && { SCRIPT_LAG: lateScripts }),
  },
  show: true,
});
process.exitCode = ok ? 0 : 1;
