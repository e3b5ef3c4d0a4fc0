// Starts the local service from the command line. `LocalServiceOptions` explains the options.

import { networkInterfaces } from 'node:os';
import { parseArgs } from 'node:util';
import { createLocalService, readyAccount } from './createLocalService';

const { values } = parseArgs({
  options: {
    port: { type: 'string', default: '4100' },
    host: { type: 'string' },
    static: { type: 'string' },
    compress: { type: 'string', default: 'true' },
    'script-lag': { type: 'string', default: '0' },
    lag: { type: 'string', default: '0' },
    // Makes requests fail at random. The value is the seed.
    rough: { type: 'string' },
    // Makes the app read outdated data.
    lagging: { type: 'string', default: '0' },
    // The hosted service that the app uses instead of this one. Only changes the message below.
    hosted: { type: 'string' },
  },
});

async function main() {
  const service = await createLocalService({
    port: Number(values.port),
    host: values.host,
    staticFolder: values.static,
    compress: values.compress === 'true',
    scriptLag: Number(values['script-lag']),
    networkLag: Number(values.lag),
    failureSeed: values.rough,
    readsLag: Number(values.lagging),
    print: console.log,
  });
  console.log(`Marrowtide answers at ${service.origin}`);
  if (values.host === '0.0.0.0') {
    const { port } = new URL(service.origin);
    const networks = Object.values(networkInterfaces()).flatMap((addresses) => addresses ?? []);
    for (const { address } of networks.filter(({ family, internal }) => family === 'IPv4' && !internal)) {
      console.log(`and for phones in the same network at http://${address}:${port}`);
    }
  }
  console.log(
    values.hosted
      ? `The app talks to ${values.hosted}: sign in with an account of that service`
      : `Sign in as ${readyAccount.email} with the password ${readyAccount.password}`,
  );

  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => service.close().then(() => process.exit(0)));
  }
}

main().catch((error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
