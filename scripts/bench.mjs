/*
 * Runs bench/main.ts through tsx with this command's own parameters, and exits with 1 if it fails.
 */
import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { run } from './lib/project.mjs';

await installPackages();
await requireChromium();
const { ok } = await run([process.execPath, '--import', 'tsx', 'bench/main.ts', ...process.argv.slice(2)], {
  show: true,
});
process.exitCode = ok ? 0 : 1;
