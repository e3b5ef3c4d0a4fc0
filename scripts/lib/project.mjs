import { spawn } from 'node:child_process';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('../..', import.meta.url));

/** Starts a command in the project's folder; the tools of its packages are found by their name. */
export function launch(command, { env = {}, ...options } = {}) {
  const [program, ...parameters] = command;
  const tools = path.join(root, 'node_modules', '.bin');
  return spawn(program, parameters, {
    cwd: root,
    shell: process.platform === 'win32',
    env: { ...process.env, ...env, PATH: `${tools}${path.delimiter}${process.env.PATH}` },
    ...options,
  });
}

/**
 * Runs a command to its end and gives back what it printed. With `show` it prints to the terminal instead;
 * `yielding` lets everything else go first, for long work beside tests that watch the clock.
 */
export function run(command, { show = false, yielding = false, ...options } = {}) {
  return new Promise((resolve, reject) => {
    const child = launch(command, { stdio: show ? 'inherit' : ['ignore', 'pipe', 'pipe'], ...options });
    if (yielding && child.pid) os.setPriority(child.pid, os.constants.priority.PRIORITY_LOW);
    let output = '';
    for (const stream of [child.stdout, child.stderr]) {
      stream?.setEncoding('utf8').on('data', (text) => {
        output += text;
      });
    }
    child.on('error', reject);
    child.on('close', (code) => resolve({ ok: code === 0, output }));
  });
}
