import { createServer } from 'node:net';
import { launch } from './project.mjs';

const serviceCommand = (options) => [
  process.execPath,
  '--import',
  'tsx',
  'local-service/main.ts',
  ...Object.entries(options).flatMap(([name, value]) => [`--${name}`, String(value)]),
];

/** Runs the service in the terminal, where it prints its address and how to sign in. */
export const showLocalService = (options) => launch(serviceCommand(options), { stdio: 'inherit' });

/**
 * Starts the service on a free port, unless one is given, and shows only its warnings and errors. The returned
 * `account` says how to sign in.
 */
export async function startLocalService(options = {}) {
  const child = launch(serviceCommand({ port: 0, ...options }), { stdio: ['ignore', 'pipe', 'inherit'] });
  const greeting = await new Promise((resolve, reject) => {
    let output = '';
    child.stdout.on('data', (text) => {
      output += text;
      if (/^Sign in as .*$/m.test(output)) resolve(output);
    });
    child.on('exit', () => reject(new Error(`The local service did not start.\n${output}`)));
  });
  const [origin] = /http:\/\/[\d.]+:\d+/.exec(greeting);
  const [account] = /^Sign in as .*$/m.exec(greeting);
  return { origin, account, stop: () => child.kill() };
}

/** Returns the usual port, or 0 (any free port) if another program uses it. */
export function choosePort(preferred) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(0));
    probe.listen(preferred, '127.0.0.1', () => probe.close(() => resolve(preferred)));
  });
}
