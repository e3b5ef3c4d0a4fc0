import { createServer } from 'node:net';
import { launch } from './project.mjs';

const serviceCommand = (options) => [
  process.execPath,
  '--import',
  'tsx',
  'local-service/main.ts',
  ...Object.entries(options).flatMap(([name, value]) => [`--${name}`, String(value)]),
];

/** Runs the service for a person: it prints its address and the ready account. */
export const showLocalService = (options) => launch(serviceCommand(options), { stdio: 'inherit' });

/** Starts a silent service, on a free port unless one is given. `account` tells how to sign in. */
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

/** The usual port, or any free one while something else has it. */
export function choosePort(usual) {
  return new Promise((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(0));
    probe.listen(usual, '127.0.0.1', () => probe.close(() => resolve(usual)));
  });
}
