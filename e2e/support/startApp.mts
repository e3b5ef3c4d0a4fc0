import { buildBrowserApp } from '../../scripts/lib/browserApp.mjs';
import { startLocalService } from '../../scripts/lib/localService.mjs';

/** Builds the browser app, and starts the local service that serves it to all journeys. */
export default async function startApp() {
  const build = await buildBrowserApp({ ownSettings: false });
  if (!build.ok) throw new Error(build.output);
  const network = process.env.ROUGH_SEED ? { lag: 300, rough: process.env.ROUGH_SEED } : { lag: 40 };
  const service = await startLocalService({
    static: build.folder,
    compress: false,
    lagging: process.env.READS_LAG ?? 0,
    'script-lag': process.env.SCRIPT_LAG ?? 0,
    ...network,
  });
  process.env.MARROWTIDE_ORIGIN = service.origin;
  return service.stop;
}
