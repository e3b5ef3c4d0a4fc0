import { mkdirSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import path from 'node:path';

const USED_BY = /^(.+)\.used-by-(\d+)$/;

function isRunning(pid) {
  try {
    return process.kill(Number(pid), 0);
  } catch (error) {
    return error.code === 'EPERM';
  }
}

/**
 * Returns the path of a folder under `parent`, which may not exist yet. Parallel runs don't delete it while this
 * process runs: an empty file `NAME.used-by-PID` says so. Of the unused folders, only the `kept` most recent ones
 * remain.
 */
export function reserveFolder(parent, name, kept) {
  mkdirSync(parent, { recursive: true });
  writeFileSync(path.join(parent, `${name}.used-by-${process.pid}`), '');

  const users = readdirSync(parent)
    .map((file) => ({
      file,
      match: USED_BY.exec(file),
      stats: statSync(path.join(parent, file), { throwIfNoEntry: false }),
    }))
    .filter(({ match, stats }) => match && stats)
    .sort((a, b) => b.stats.mtimeMs - a.stats.mtimeMs)
    .map(({ file, match: [, folder, pid] }) => ({ file, folder, isInUse: isRunning(pid) }));
  const inUse = users.filter(({ isInUse }) => isInUse).map(({ folder }) => folder);
  const idle = new Set(users.map(({ folder }) => folder).filter((folder) => !inUse.includes(folder)));
  const unneeded = [...idle].slice(kept);

  for (const { file, folder } of users.filter(({ folder }) => unneeded.includes(folder))) {
    for (const entry of [folder, file]) rmSync(path.join(parent, entry), { recursive: true, force: true });
  }
  return path.join(parent, name);
}
