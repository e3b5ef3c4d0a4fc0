/*
 * Runs `resolveVersionGate` on one table of configurations and installed builds, comparing only
 * the resulting status.
 */
import { resolveVersionGate } from './versionGate';

const config = { androidStoreUrl: 'https://example.test/app.apk' };

test.each([
  ['an older build than the minimum', { androidMinVersionCode: 42 }, '41', 'updateRequired'],
  ['the minimum itself', { androidMinVersionCode: 41, androidLatestVersionCode: 41 }, '41', 'ok'],
  [
    'a newer build exists',
    { androidMinVersionCode: 40, androidLatestVersionCode: 45 },
    '41',
    'updateAvailable',
  ],
  ['a minimum sent as text', { androidMinVersionCode: '42' }, '41', 'ok'],
  ['a minimum that is a fraction', { androidMinVersionCode: 42.5 }, '41', 'ok'],
  ['no address to update from', { androidStoreUrl: '', androidMinVersionCode: 42 }, '41', 'ok'],
  ['no Android build code', { androidMinVersionCode: 42 }, null, 'ok'],
  ['an unreadable build code', { androidMinVersionCode: 42 }, 'v41', 'ok'],
])('the version gate: %s', (_, change, installedBuild, status) => {
  // `change` is spread last, so a row can also replace the store address. Minimums such as '42'
  // and 42.5 count as 0, and as 41 isn't below 0, they block nobody.
  expect(resolveVersionGate({ ...config, ...change }, installedBuild).status).toBe(status);
});
