import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** CHROMIUM_PATH names one that isn't found by itself. */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  const folders = (process.env.PATH ?? '').split(process.platform === 'win32' ? ';' : ':');
  return folders
    .flatMap((folder) => NAMES.map((name) => `${folder}/${name}`))
    .find((file) => existsSync(file));
}

/** Finds a Chromium, or installs Debian's where that needs no question, with fonts for the Indic scripts. */
export function requireChromium() {
  const canInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (!findChromium() && canInstall) {
    console.log('Installing Chromium (a minute or two)…');
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    spawnSync('apt-get', ['update', '-qq'], { env });
    spawnSync('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-core'], { env, stdio: 'ignore' });
  }
  const chromium = findChromium();
  if (!chromium) {
    throw new Error('No Chromium found: install one, or name its file in the setting CHROMIUM_PATH.');
  }
  return chromium;
}
