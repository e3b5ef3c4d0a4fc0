import { spawnSync } from 'node:child_process';
import { existsSync } from 'node:fs';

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

/** Makes sure of a Chromium: as root on Debian by installing it, with fonts for the Indic scripts. */
export function requireChromium() {
  const canInstall = process.getuid?.() === 0 && existsSync('/usr/bin/apt-get');
  if (!findChromium() && canInstall) {
    console.log('Installing Chromium (a minute or two)…');
    for (const action of [['update'], ['install', '-y', WITHOUT_WINDOWS, 'fonts-noto-core']]) apt(action);
  }
  if (!findChromium()) {
    console.error('No Chromium found: install one, or name its file in the variable CHROMIUM_PATH.');
    process.exit(1);
  }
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
