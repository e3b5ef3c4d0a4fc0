import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';
import { root } from './project.mjs';

const WITH_WINDOWS = [
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
];
/**
 * A Chromium without windows and toolbars. The journeys rely on it: a whole Chrome has a viewer for PDFs, and hides
 * requests of frames from Playwright.
 */
const HEADLESS_SHELL = 'chromium-headless-shell';

// A variable, because Playwright's workers get these, but not the run's options.
if (process.argv.some((option) => ['--headed', '--debug', '--ui'].includes(option))) {
  process.env.MARROWTIDE_HEADED = '1';
}

/** Returns the path of an installed Chromium, if there is one. The variable CHROMIUM_PATH overrides the search. */
export function findChromium() {
  if (process.env.CHROMIUM_PATH) return process.env.CHROMIUM_PATH;
  const folders = (process.env.PATH ?? '').split(process.platform === 'win32' ? ';' : ':');
  const names = process.env.MARROWTIDE_HEADED ? WITH_WINDOWS : [HEADLESS_SHELL];
  return names
    .flatMap((name) => folders.map((folder) => path.resolve(folder, name)))
    .find((file) => existsSync(file));
}

export const launchOptions = () => ({
  executablePath: findChromium(),
  // Without a UTF-8 locale, Chromium loses uploads and downloads in a folder with a name such as "Bücher".
  env: { ...process.env, LC_ALL: 'C.UTF-8' },
  args: [
    // Simulates a microphone and a camera, and allows access to them without asking.
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    // Provides WebGL without a graphics card.
    '--use-gl=swiftshader',
    '--enable-unsafe-swiftshader',
    // Lets voice calls connect to the local service.
    '--allow-loopback-in-peer-connection',
  ],
});

/** Ubuntu has apt too, but not the package that is installed below. */
const isOnDebian = () =>
  existsSync('/etc/os-release') && /^ID=debian$/m.test(readFileSync('/etc/os-release', 'utf8'));

/** Returns whether Playwright's own Chromium starts. It may lack system libraries. */
async function doesPlaywrightsStart(channel) {
  // Imported here, because the packages may have been installed after this file was loaded.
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
 * Installs Chromium if none is found: with apt as root on Debian, together with fonts for the Indic scripts, or else
 * Playwright's own.
 */
export async function requireChromium() {
  if (findChromium()) return;
  const browser = process.env.MARROWTIDE_HEADED ? 'chromium' : HEADLESS_SHELL;
  const isRoot = process.getuid?.() === 0;
  if (isRoot && isOnDebian()) {
    console.log('Installing Chromium (a minute or two)…');
    for (const action of [['update'], ['install', '-y', browser, 'fonts-noto-core']]) apt(action);
    if (findChromium()) return;
  }
  if (await doesPlaywrightsStart(browser)) return;
  const install = ['node_modules/playwright/cli.js', 'install', browser];
  // Also installs the system libraries. Other users than root would be asked for a password.
  if (isRoot && existsSync('/usr/bin/apt-get')) install.push('--with-deps');
  const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
  spawnSync(process.execPath, install, { cwd: root, env, stdio: 'inherit' });
  if (await doesPlaywrightsStart(browser)) return;
  console.error(
    `No working ${browser} found: install it, or name its file in the variable CHROMIUM_PATH.\n` +
      'If only system libraries are missing, "npx playwright install-deps chromium" installs them.',
  );
  process.exit(1);
}

/**
 * Runs apt-get, and prints its output only if it fails. Retries for five minutes while another program has locked apt,
 * as on a new machine. Apt's own option doesn't cover all locks.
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
