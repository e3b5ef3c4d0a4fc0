import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync } from 'node:fs';
import path from 'node:path';
import { parseEnv } from 'node:util';
import { EXPO_SPLIT_WARNING } from '../metro/splitScripts.js';
import { root, run } from './project.mjs';
import { reserveFolder } from './runFolders.mjs';

const SOURCES = [
  'src',
  'assets',
  'public',
  'app.config.js',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'scripts/lib/browserApp.mjs',
  'scripts/metro',
];
/** Later files override earlier ones. */
const SETTINGS_FILES = ['.env', '.env.production', '.env.local', '.env.production.local'];

const builds = path.join(root, 'node_modules/.cache/browser-apps');
const KEPT_BUILDS = 2;

/** Returns the address of the hosted service that this developer has configured, if any. */
export function hostedService() {
  const files = SETTINGS_FILES.map((file) => path.join(root, file)).filter((file) => existsSync(file));
  const settings = files.map((file) => parseEnv(readFileSync(file, 'utf8')));
  return Object.assign({}, ...settings, process.env).EXPO_PUBLIC_WEB_ORIGIN;
}

function* filesOf(source) {
  if (!existsSync(source)) return;
  if (statSync(source).isFile()) yield source;
  else for (const name of readdirSync(source).sort()) yield* filesOf(path.join(source, name));
}

/** Returns a hash of the app's sources and these settings. */
function sourcesKey(settings) {
  const hash = createHash('sha256').update(JSON.stringify(settings));
  for (const file of SOURCES.flatMap((source) => [...filesOf(path.join(root, source))])) {
    const name = path.relative(root, file);
    if (/\.test\.tsx?$|[\\/](generated|testing)[\\/]/.test(name)) continue;
    hash.update(`${name}\0`).update(readFileSync(file));
  }
  return hash.digest('hex').slice(0, 16);
}

/**
 * Builds the app for the browser, unless there is a build of the same sources. With `ownSettings: false`, ignores this
 * developer's settings, so that the app uses the local service.
 */
export async function buildBrowserApp({ ownSettings = true } = {}) {
  const variables = Object.keys(process.env).filter((name) => name.startsWith('EXPO_PUBLIC_'));
  const files = SETTINGS_FILES.filter((file) => existsSync(path.join(root, file)));
  const settings = [
    ...variables.sort().map((name) => `${name}=${process.env[name]}`),
    ...files.map((file) => readFileSync(path.join(root, file), 'utf8')),
  ];
  const key = sourcesKey(ownSettings ? settings : []);
  const folder = reserveFolder(builds, key, KEPT_BUILDS);
  if (existsSync(folder)) return { ok: true, output: 'Nothing changed since the last build.', folder };

  console.log('Building the app for the browser (half a minute)…');
  // Builds into another folder first, so that no parallel run uses an incomplete build.
  const next = reserveFolder(`${builds}-unfinished`, String(process.pid), 0);
  const env = ownSettings
    ? {}
    : { EXPO_NO_DOTENV: '1', ...Object.fromEntries(variables.map((name) => [name, undefined])) };
  const result = await exportApp('web', next, { env });
  if (result.output.includes(EXPO_SPLIT_WARNING)) console.warn(EXPO_SPLIT_WARNING);
  // A parallel run may have finished the same build meanwhile.
  if (result.ok && !existsSync(folder)) renameSync(next, folder);
  rmSync(next, { recursive: true, force: true });
  return { ...result, folder };
}

/** The compiler that makes bytecode for phones doesn't run on Linux with an ARM processor. */
const COMPILING = process.platform === 'linux' && process.arch !== 'x64' ? ['--no-bytecode'] : [];

/** By its path, because on Windows a name needs the shell, which fails if the folder's name contains "&" or a space. */
const expo = [process.execPath, path.join(root, 'node_modules/expo/bin/cli')];

export function exportApp(platform, folder, { env, ...options } = {}) {
  return run([...expo, 'export', '--platform', platform, '--output-dir', folder, ...COMPILING], {
    env: { CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...env },
    ...options,
  });
}
