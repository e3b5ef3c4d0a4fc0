import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { root, run } from './project.mjs';

/** Retries a stalled download after one minute. By default, npm waits five. */
const RETRIES = ['--fetch-timeout=60000', '--fetch-retries=4'];

const readPackages = (file) => JSON.parse(readFileSync(path.join(root, file), 'utf8')).packages;

/** Compares the lock file with npm's list of installed packages, which npm only writes at the end. */
function arePackagesInstalled() {
  if (!existsSync(path.join(root, 'node_modules/.package-lock.json'))) return false;
  const installed = readPackages('node_modules/.package-lock.json');
  return Object.entries(readPackages('package-lock.json')).every(
    ([folder, wanted]) =>
      folder === '' ||
      installed[folder]?.version === wanted.version ||
      (wanted.optional && !installed[folder]),
  );
}

/** Installs exactly the packages of the lock file, unless they are installed already. */
export async function installPackages() {
  if (arePackagesInstalled()) return;
  console.log('Installing the packages (a minute or two)…');
  const { ok } = await run(['npm', 'ci', '--no-audit', '--no-fund', '--loglevel=error', ...RETRIES], {
    show: true,
  });
  if (ok) return;
  console.error('The packages could not be installed; npm says why above.');
  process.exit(1);
}
