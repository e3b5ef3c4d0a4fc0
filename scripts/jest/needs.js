// Finds out which set-up a unit test needs.

const fs = require('node:fs');
const path = require('node:path');

const root = path.join(__dirname, '../..');

/** Matches the file or package name after `from`, `import`, `require(` or `mock(`. */
const IMPORT = /\b(?:from |import |import\(|require\w*\(|[mM]ock\()\s*'([^']+)'/g;
const TYPE_IMPORT = /^(?:import|export) type [^;]+;/gm;
const PHONE_PACKAGE = /react-native|^@?expo|^@shopify\//;
const ENDINGS = ['', '.ts', '.tsx', '.js', '.mjs'];

const isFile = (file) => fs.statSync(file, { throwIfNoEntry: false })?.isFile();

/** Returns what a file needs by itself, and the project's files that it imports. */
function read(file) {
  // Only the phone set-up has replacements for pictures and fonts.
  if (!/\.(m?js|tsx?|json)$/.test(file)) return { needs: ['phone'], imports: [] };
  const source = fs.readFileSync(file, 'utf8').replace(TYPE_IMPORT, '');
  const names = [...source.matchAll(IMPORT)].map(([, name]) => name);
  const projectFiles = names.filter((name) => /^(\.|@\/)/.test(name));
  return {
    needs: [
      names.some((name) => !projectFiles.includes(name) && PHONE_PACKAGE.test(name)) && 'phone',
      source.includes('process.env.EXPO_PUBLIC_WEB_ORIGIN') && 'service',
    ].filter(Boolean),
    imports: projectFiles
      .map((name) =>
        name.startsWith('@/') ? path.join(root, 'src', name.slice(2)) : path.join(file, '..', name),
      )
      .flatMap((stem) => ENDINGS.map((ending) => stem + ending).find(isFile) ?? []),
  };
}

const known = new Map();

/**
 * Returns what a test file and all its imports need: 'service' for the local service, or 'phone' for a simulated phone,
 * whose set-up includes that service.
 */
function needsOf(file) {
  const needs = new Set();
  const reached = new Set([file]);
  for (const next of reached) {
    if (!known.has(next)) known.set(next, read(next));
    for (const need of known.get(next).needs) needs.add(need);
    if (needs.has('phone')) break;
    for (const imported of known.get(next).imports) reached.add(imported);
  }
  return needs;
}

module.exports = { needsOf };
