import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { root } from './project.mjs';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
/** Without windows and their toolbars, a new page costs half. */
const WITHOUT_WINDOWS = 'chromium-headless-shell';
const ON_A_MAC = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

// Playwright's workers get its variables, but not its options.
if (process.argv.some((option) => ['--headed', '--debug', '--ui'].includes(option))) {
  process.env.MARROWTIDE_HEADED = '1';
}

/** CHROMIUM_PATH names one that isn't found by itself. */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  const folders = (process.env.PATH ?? '').split(process.platform === 'win32' ? ';' : ':');
  const names = process.env.MARROWTIDE_HEADED ? NAMES : [WITHOUT_WINDOWS, ...NAMES];
  const places = names.flatMap((name) => folders.map((folder) => `${folder}/${name}`));
  return [...places, ON_A_MAC].find((file) => existsSync(file));
}

/** For Playwright: a Chromium with all that the app may ask of a device. */
export const launchOptions = () => ({
  executablePath: findChromium(),
  // Without a UTF-8 locale it loses every upload and download in a folder with an "ü" in its name.
  env: { ...process.env, LC_ALL: 'C.UTF-8' },
  args: [
    // A microphone and a camera, without a prompt.
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    // WebGL without a graphics card.
    '--use-gl=swiftshader',
    '--enable-unsafe-swiftshader',
    // Calls to the local service.
    '--allow-loopback-in-peer-connection',
  ],
});

/** Ubuntu has apt as well, but no such package. */
const isOnDebian = () =>
  existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));

/** Playwright's own Chromium may be there and yet lack system libraries: only a start tells. */
async function doesOwnStart(channel) {
  // Only now are the packages sure to be installed.
  const { chromium } = await import('@playwright/test');
  try {
    const browser = await chromium.launch({ channel });
    await browser.close();
    return true;
  } catch {
    return false;
  }
}

/**
 * Makes sure of a Chromium: as root on Debian by installing it, with fonts for the Indic scripts. Anyone else gets
 * Playwright's own, which it takes where none is named.
 */
export async function requireChromium() {
  if (findChromium()) return;
  const browser = process.env.MARROWTIDE_HEADED ? 'chromium' : WITHOUT_WINDOWS;
  const isRoot = process.getuid?.() === 0;
  if (isRoot && isOnDebian()) {
    console.log('Installing Chromium (a minute or two)…');
    for (const action of [['update'], ['install', '-y', browser, 'fonts-noto-core']]) apt(action);
    if (findChromium()) return;
  }
  if (await doesOwnStart(browser)) return;
  const install = ['node_modules/playwright/cli.js', 'install', browser];
  // With its system libraries; anyone but root would be asked for a password.
  if (isRoot && existsSync('/usr/bin/apt-get')) install.push('--with-deps');
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  spawnSync(process.execPath, install, { cwd: root, env, stdio: 'inherit' });
  if (await doesOwnStart(browser)) return;
  console.error(
    'No working Chromium found: install one, or name its file in the variable CHROMIUM_PATH.\n' +
      'If only system libraries are missing, "npx playwright install-deps chromium" installs them.',
  );
  process.exit(1);
}

/**
 * Silent unless it fails. A new machine may still be updating itself, so that a lock is waited for: apt's own
 * option for that leaves out the lock of its lists.
 */
function apt(action) {
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive', LC_ALL: 'C.UTF-8' };
  for (let minutes = 5; ; minutes -= 1 / 12) {
    const { status, stderr } = spawnSync('apt-get', ['-qq', ...action], { env, encoding: 'utf8' });
    if (status === 0) return;
    if (minutes <= 0 || !stderr.includes('Could not get lock')) {
      console.error(`apt-get ${action.join(' ')} failed:\n${stderr}`);
      return;
    }
    spawnSync('sleep', ['5']);
  }
}
