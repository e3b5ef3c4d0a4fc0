import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { cp } from 'node:fs/promises';
import path from 'node:path';
import { buildBrowserApp, hostedService } from './lib/browserApp.mjs';
import { choosePort, showLocalService } from './lib/localService.mjs';
import { installPackages } from './lib/packages.mjs';
import { root } from './lib/project.mjs';

await installPackages();

const build = await buildBrowserApp();
if (!build.ok) {
  console.error(build.output);
  process.exit(1);
}

// Copies the build to dist/, where developers find it when they deploy it.
const dist = path.join(root, 'dist');
const origin = path.join(dist, '.built-from');
if (!existsSync(origin) || readFileSync(origin, 'utf8') !== path.basename(build.folder)) {
  rmSync(dist, { recursive: true, force: true });
  // On Windows, `cpSync` of Node.js 22 ends the process silently if the path contains a character such as "ö".
  await cp(build.folder, dist, { recursive: true });
  writeFileSync(origin, path.basename(build.folder));
}

const hosted = hostedService();
showLocalService({ port: await choosePort(4100), static: dist, ...(hosted && { hosted }) });
