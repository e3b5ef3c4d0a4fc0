import { randomInt } from 'node:crypto';
import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
await requireChromium();

const WANDERERS = 6;

// `npm run interruptions -- comment` runs those whose names contain "comment". All flags but --wander are passed to
// Playwright.
const parameters = process.argv.slice(2);
const names = parameters.filter((parameter) => !parameter.startsWith('-'));
const wander = parameters.find((parameter) => /^--wander(=|$)/.test(parameter));
const flags = parameters.filter((parameter) => parameter.startsWith('-') && parameter !== wander);

/** Returns the seed of "--wander=SEED", or several random ones. */
const seeds = () =>
  wander.split('=')[1] ?? Array.from({ length: WANDERERS }, () => randomInt(100_000)).join();

const { ok } = await run(
  [
    ...['playwright', 'test', '--config', 'e2e/playwright.config.mts'],
    ...(wander
      ? ['e2e/interruptions/wander']
      : ['e2e/interruptions/interruptions', '--reporter', 'e2e/interruptions/matrix.ts']),
    ...(names.length > 0 ? ['-g', names.join('|')] : []),
    ...flags,
  ],
  { env: wander ? { WANDER_SEEDS: seeds() } : { ALL_INTERRUPTIONS: '1' }, show: true },
);
process.exitCode = ok ? 0 : 1;
