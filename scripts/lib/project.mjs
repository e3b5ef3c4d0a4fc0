import { spawn } from 'node:child_process';
import os from 'node:os';
import path from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('../..', import.meta.url));

const running = new Set();
process.on('exit', () => {
  for (const child of running) child.kill();
});
process.once('SIGTERM', () => process.exit(143));

/**
 * Starts a command in the project's folder, and ends it with this process. Tools such as `jest` can be called by name.
 */
export function launch(command, { env = {}, ...options } = {}) {
  // On Windows, these tools are shell scripts, and the shell expects the command as one line.
  const shell = process.platform === 'win32' && command[0] !== process.execPath;
  const [program, ...parameters] = shell ? [command.join(' ')] : command;
  const tools = path.join(root, 'node_modules', '.bin');
  const child = spawn(program, parameters, {
    cwd: root,
    shell,
    env: { ...process.env, ...env, PATH: `${tools}${path.delimiter}${process.env.PATH}` },
    ...options,
  });
  running.add(child);
  child.once('exit', () => running.delete(child));
  return child;
}

/**
 * Runs a command to its end, and returns its output, or shows it in the terminal with `show`. With `lowPriority`, it
 * doesn't slow down tests.
 */
export function run(command, { show = false, lowPriority = false, ...options } = {}) {
  return new Promise((resolve, reject) => {
    const child = launch(command, { stdio: show ? 'inherit' : ['ignore', 'pipe', 'pipe'], ...options });
    if (lowPriority && child.pid) os.setPriority(child.pid, os.constants.priority.PRIORITY_LOW);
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
