import { randomInt } from 'node:crypto';
import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
requireChromium();

// "--rough", "--rough=SEED", "--lagging" and "--lagging=MS" are ours, everything else Playwright's.
const parameters = process.argv.slice(2);
const rough = parameters.find((parameter) => /^--rough(=|$)/.test(parameter));
const lagging = parameters.find((parameter) => /^--lagging(=|$)/.test(parameter));
const others = parameters.filter((parameter) => parameter !== rough && parameter !== lagging);
const seed = rough && (rough.split('=')[1] || String(randomInt(10_000)));
if (seed) console.log(`Rough weather: the same again with --rough=${seed}`);

const { ok } = await run(['playwright', 'test', '--config', 'e2e/playwright.config.mts', ...others], {
  env: {
    ...(seed && { ROUGH_SEED: seed }),
    ...(lagging && { READS_LAG: lagging.split('=')[1] || '1500' }),
  },
  show: true,
});
process.exitCode = ok ? 0 : 1;
