/*
 * Gathers the sources under the given places, or under src, and runs the checker on those that may
 * hold components or hooks. Each finding is printed and makes the exit code 1. A file that passes
 * is remembered by a hash of its content, so it is checked again only after a change.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';
import { installPackages } from './lib/packages.mjs';
import { root } from './lib/project.mjs';

// Lists the components and hooks that React Compiler can't analyse. It skips them without a message, and they then
// memoise nothing.

await installPackages();

const read = (file) => readFileSync(path.resolve(root, file), 'utf8');
const hashOf = (text) => createHash('sha1').update(text).digest('hex');

const places = process.argv.length > 2 ? process.argv.slice(2) : ['src'];
const files = places
  .map((place) => path.resolve(root, place))
  .flatMap((place) =>
    statSync(place).isFile()
      ? place
      : readdirSync(place, { recursive: true }).map((name) => path.join(place, name)),
  )
  .map((file) => path.relative(root, file))
  .filter((file) => /^src.*\.tsx?$/.test(file) && !/\.test\.|[\\/]testing[\\/]/.test(file));

// Has an empty file for each source that has passed, so that other runs can skip it.
const passed = path.join(root, 'node_modules/.cache/react-compiler');
/**
 * Goes into each marker's name, so a change to the checker or to the plugin's package.json makes
 * earlier passes invalid.
 */
const checkerVersion = hashOf(
  read('scripts/lib/skippedByCompiler.mjs') + read('node_modules/babel-plugin-react-compiler/package.json'),
);
mkdirSync(passed, { recursive: true });

for (const file of files) {
  const source = read(file);
  // A .ts file counts only if it has something like `useDraft(` or `use<`; `user(` doesn't match.
  const mayHaveHooks = file.endsWith('.tsx') || /\buse(?:[A-Z]\w*)?[(<]/.test(source);
  const passedFile = path.join(passed, hashOf(checkerVersion + source));
  if (!mayHaveHooks || existsSync(passedFile)) continue;

  const { skippedByCompiler } = await import('./lib/skippedByCompiler.mjs');
  const skipped = skippedByCompiler(source, file);
  // Files with findings get no marker, so the next run reports them again.
  if (skipped.length === 0) writeFileSync(passedFile, '');
  for (const { line, name, reason } of skipped) {
    console.log(`${file}:${line}  React Compiler skips ${name}: ${reason}`);
    process.exitCode = 1;
  }
}
if (process.exitCode)
  console.log(
    'Move the code that it can’t analyse, such as try … finally, into a plain function outside the component.',
  );
