import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
await requireChromium();

// Draws docs/app.png, the picture at the top of the README.
const { ok } = await run(['playwright', 'test', '--config', 'e2e/playwright.config.mts'], {
  env: { README_PICTURE: '1' },
  show: true,
});
process.exitCode = ok ? 0 : 1;
