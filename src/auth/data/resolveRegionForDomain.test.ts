/*
 * Checks that an organisation's region comes from the directory, and from the built-in table or
 * the default if the directory fails. Some tests replace the global `fetch`, which is restored
 * after each.
 */
import { resolveRegionForDomain } from './resolveRegionForDomain';

const realFetch = globalThis.fetch;
afterEach(() => {
  globalThis.fetch = realFetch;
});
const respondWith = (respond: () => Promise<Response>) => {
  globalThis.fetch = jest.fn(respond);
};

// `asha@` has no domain, so it gets the default region without a request.
test.each([
  [' Asha@Saffron.Test', 'in'],
  ['harbour.test', 'sg'],
  ['asha@', 'sg'],
])('the directory knows the region of "%s"', async (domain, region) => {
  expect(await resolveRegionForDomain(domain)).toBe(region);
});

// The refusal carries a valid region, which must not count because of its status.
test.each<[string, () => Promise<Response>]>([
  ['names no region of ours', async () => Response.json({ regionId: 'moon' })],
  ['refuses', async () => Response.json({ regionId: 'sg' }, { status: 500 })],
  ['answers nonsense', async () => new Response('<html>')],
  ['is out of reach', async () => Promise.reject(new TypeError('Network request failed'))],
])('when the directory %s, the built-in table is used', async (_, respond) => {
  respondWith(respond);
  // The table knows only the first domain; the second gets the default.
  expect(await Promise.all(['saffron.test', 'unknown.test'].map(resolveRegionForDomain))).toEqual([
    'in',
    'sg',
  ]);
});

test('a request to the directory takes at most four seconds', async () => {
  jest.useFakeTimers();
  // Never settles, so only the deadline can end the request.
  respondWith(() => new Promise(() => {}));
  const region = resolveRegionForDomain('saffron.test');
  await jest.advanceTimersByTimeAsync(4000);
  expect(await region).toBe('in');
  jest.useRealTimers();
});
