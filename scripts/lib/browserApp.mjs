import { createHash } from 'node:crypto';
import { existsSync, readdirSync, readFileSync, renameSync, rmSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { root, run } from './project.mjs';

const SOURCES = [
  'src',
  'assets',
  'public',
  'app.config.js',
  'babel.config.js',
  'metro.config.js',
  'package-lock.json',
  'scripts/lib/browserApp.mjs',
  'scripts/lib/sharedCodeLoader.js',
];
const SETTINGS_FILES = ['.env', '.env.local', '.env.production', '.env.production.local'];

/** Where the finished browser app lies. */
export const browserAppFolder = path.join(root, 'dist');
const keyFile = path.join(browserAppFolder, '.built-from');

function* filesOf(source) {
  if (!existsSync(source)) return;
  if (statSync(source).isFile()) yield source;
  else for (const name of readdirSync(source).sort()) yield* filesOf(path.join(source, name));
}

/** Stands for everything that the finished app depends on. */
function sourcesKey(settings) {
  const hash = createHash('sha256').update(JSON.stringify(settings));
  for (const file of SOURCES.flatMap((source) => [...filesOf(path.join(root, source))])) {
    if (/\.test\.tsx?$|[\\/]generated[\\/]/.test(file)) continue;
    hash.update(`${path.relative(root, file)}\0`).update(readFileSync(file));
  }
  return hash.digest('hex');
}

/**
 * Builds the app for the browser, unless that has been done from the same sources. Tests build it without
 * this developer's own settings, so that it talks to the local service.
 */
export async function buildBrowserApp({ ownSettings = true } = {}) {
  const variables = Object.keys(process.env).filter((name) => name.startsWith('EXPO_PUBLIC_'));
  const files = SETTINGS_FILES.filter((file) => existsSync(path.join(root, file)));
  const settings = [
    ...variables.sort().map((name) => `${name}=${process.env[name]}`),
    ...files.map((file) => readFileSync(path.join(root, file), 'utf8')),
  ];
  const key = sourcesKey(ownSettings ? settings : []);
  if (existsSync(keyFile) && readFileSync(keyFile, 'utf8') === key) {
    return { ok: true, output: 'Nothing changed since the last build.' };
  }

  console.log('Building the app for the browser (half a minute)…');
  // Elsewhere, since the old one may be in use until the new one is whole.
  const next = path.join(root, `node_modules/.cache/browser-app-${process.pid}`);
  const env = ownSettings
    ? {}
    : { EXPO_NO_DOTENV: '1', ...Object.fromEntries(variables.map((name) => [name, undefined])) };
  const result = await exportApp('web', next, { env });
  if (!result.ok) {
    rmSync(next, { recursive: true, force: true });
    return result;
  }
  fetchSharedCodeLater(path.join(next, 'index.html'));
  writeFileSync(path.join(next, '.built-from'), key);
  rmSync(browserAppFolder, { recursive: true, force: true });
  renameSync(next, browserAppFolder);
  return result;
}

/**
 * What several lazily loaded parts of the app share is one script, which the bundler has every page fetch
 * before it starts. The first screen needs none of it: let it come with the first such part.
 */
function fetchSharedCodeLater(page) {
  const html = readFileSync(page, 'utf8');
  const [tag, file] = /<script src="([^"]*\/__common-[^"]*)" defer><\/script>/.exec(html) ?? [];
  const loader = readFileSync(new URL('./sharedCodeLoader.js', import.meta.url), 'utf8');
  if (tag) writeFileSync(page, html.replace(tag, `<script>${loader.replace('SHARED_CODE', file)}</script>`));
}

export function exportApp(platform, folder, { env, ...options } = {}) {
  return run(['expo', 'export', '--platform', platform, '--output-dir', folder], {
    env: { CI: '1', EXPO_OFFLINE: '1', EXPO_NO_TELEMETRY: '1', ...env },
    ...options,
  });
}
