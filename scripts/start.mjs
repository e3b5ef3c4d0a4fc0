import { browserAppFolder, buildBrowserApp } from './lib/browserApp.mjs';
import { choosePort, showLocalService } from './lib/localService.mjs';
import { installPackages } from './lib/packages.mjs';

await installPackages();

const build = await buildBrowserApp({ announce: true });
if (!build.ok) {
  console.error(build.output);
  process.exit(1);
}

showLocalService({ port: await choosePort(4100), static: browserAppFolder });
