import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
await requireChromium();

// Parameters that begin with "/" are addresses. All others are passed to Playwright, such as the name of a journey.
const parameters = process.argv.slice(2);
const addresses = parameters.filter((parameter) => parameter.startsWith('/'));
const others = parameters.filter((parameter) => !addresses.includes(parameter));

const { ok } = await run(['playwright', 'test', '--config', 'e2e/playwright.config.mts', ...others], {
  env: { SCREENSHOTS: '1', SCREENSHOT_ADDRESSES: addresses.join(' ') },
  show: true,
});
process.exitCode = ok ? 0 : 1;
