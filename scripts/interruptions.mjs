import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
requireChromium();

// A name chooses the actions or interruptions that it is part of; flags are Playwright's.
const parameters = process.argv.slice(2);
const names = parameters.filter((parameter) => !parameter.startsWith('-'));
const flags = parameters.filter((parameter) => parameter.startsWith('-'));
const { ok } = await run(
  [
    ...['playwright', 'test', '--config', 'e2e/playwright.config.mts', 'e2e/interruptions'],
    ...['--reporter', 'e2e/interruptions/matrix.ts'],
    ...(names.length > 0 ? ['-g', names.join('|')] : []),
    ...flags,
  ],
  { env: { ALL_INTERRUPTIONS: '1' }, show: true },
);
process.exitCode = ok ? 0 : 1;
