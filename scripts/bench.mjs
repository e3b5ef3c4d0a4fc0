import { requireChromium } from './lib/chromium.mjs';
import { installPackages } from './lib/packages.mjs';
import { launch } from './lib/project.mjs';

await installPackages();
requireChromium();
launch([process.execPath, '--import', 'tsx', 'bench/main.ts', ...process.argv.slice(2)], {
  stdio: 'inherit',
});
