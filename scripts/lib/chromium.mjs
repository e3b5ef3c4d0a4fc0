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
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    spawnSync('apt-get', ['update', '-qq'], { env });
    spawnSync('apt-get', ['install', '-y', '-qq', WITHOUT_WINDOWS, 'fonts-noto-core'], {
      env,
      stdio: 'ignore',
    });
  }
  if (!findChromium()) {
    console.error('No Chromium found: install one, or name its file in the variable CHROMIUM_PATH.');
    process.exit(1);
  }
}
