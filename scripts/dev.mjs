import { networkInterfaces } from 'node:os';
import { choosePort, startLocalService } from './lib/localService.mjs';
import { installPackages } from './lib/packages.mjs';
import { launch } from './lib/project.mjs';

await installPackages();

// With `--lan`, phones on the same network can open the app, at this machine's network address.
const options = process.argv.slice(2);
const isOpenToNetwork = options.includes('--lan');
const addresses = Object.values(networkInterfaces()).flat();
const address = isOpenToNetwork
  ? addresses.find((entry) => entry?.family === 'IPv4' && !entry.internal)?.address
  : '127.0.0.1';

const service = await startLocalService({
  port: await choosePort(4100),
  ...(isOpenToNetwork && { host: '0.0.0.0' }),
});
console.log(`The service answers at ${service.origin}`);
console.log(service.account);

// Expo Go lacks the app's native packages, so phones open the app's own development build.
const target = ['--dev-client', '--scheme=marrowtide', ...(isOpenToNetwork ? [] : ['--localhost'])];
const expo = launch(['expo', 'start', ...target, ...options], {
  stdio: 'inherit',
  env: { EXPO_PUBLIC_WEB_ORIGIN: `http://${address}:${new URL(service.origin).port}` },
});
expo.on('exit', (code) => {
  service.stop();
  process.exitCode = code ?? 1;
});
