/*
 * Runs the walks in `phone/` with Jest, either all or those named on the command line, and exits
 * with 1 if the run fails. Names come first: from the first parameter that begins with "-",
 * everything goes to Jest.
 */
import { readdirSync } from 'node:fs';
import path from 'node:path';
import { installPackages } from './lib/packages.mjs';
import { root, run } from './lib/project.mjs';

await installPackages();

// Selects the walks here, because Jest would search in the whole path, including the folder of the project.
const parameters = process.argv.slice(2);
const flagsFrom = parameters.findIndex((parameter) => parameter.startsWith('-'));
const names = flagsFrom < 0 ? parameters : parameters.slice(0, flagsFrom);

const walks = readdirSync(path.join(root, 'phone')).filter((file) => file.endsWith('.phone.tsx'));
/**
 * Only the last part of a name counts, in any case, so `phone/Chat` selects every walk with "chat"
 * in its file name.
 */
const isNamed = (walk) =>
  names.some((name) => walk.toLowerCase().includes(path.basename(name).toLowerCase()));
const chosen = names.length ? walks.filter(isNamed) : walks;
if (chosen.length === 0) {
  console.error(`No such walk. There are: ${walks.join(', ')}`);
  process.exit(1);
}

const files = chosen.map((walk) => path.join('phone', walk));
const flags = parameters.slice(names.length);
const { ok } = await run(
  ['jest', '--config', 'phone/jest.config.js', '--runTestsByPath', ...files, ...flags],
  {
    show: true,
  },
);
process.exitCode = ok ? 0 : 1;
