/*
 * Checks which URLs may be shown as a live site and how a visit answers navigation. `fetch` is
 * replaced by a version that returns the `to` parameter of the access link, so a test picks the
 * address of a hand-off through the link it passes in.
 */
import { waitFor } from '@testing-library/react-native';
import { openOutside } from '@/services/links/links';
import { getAppBaseUrl } from '@/services/requests';
import { signInNewUser } from '@/testing/testUser';
import { createSiteVisit, framablePreviewUrl } from './siteVisit';

jest.mock('@/services/links/links', () => ({ openOutside: jest.fn() }));

const SITE = 'https://tides.example/';
const accessLink = (to: string) => `${getAppBaseUrl()}/api/sites/access?to=${to}`;

beforeAll(async () => {
  await signInNewUser();
  jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async (url) => Response.json({ url: new URL(String(url)).searchParams.get('to') }));
});

// The query case fails because the pattern wants a slash between the host and "?".
test.each([
  'https://me@a.example/',
  'http://app.localhost:80/',
  'http://[::1]',
  'file:///a',
  'https://a.example?x',
  7,
])('%j can’t be shown as a live site', (url) => {
  expect(framablePreviewUrl(url)).toBeNull();
});

test('other sites open outside, and only the service’s own access link gets the token', () => {
  const visit = createSiteVisit(SITE);
  const isByUser = Promise.resolve(false);
  const shouldLoad = (url: string) => visit.shouldLoad(url, () => isByUser);
  // One has the right path on another host, the other the right host with a longer path. Neither
  // matches the prefix ending in "access?".
  const outside = ['https://other.example/api/sites/access?x', `${getAppBaseUrl()}/api/sites/access/more?x`];
  expect([`${SITE}about`, 'mailto:a@b.example', ...outside].map(shouldLoad)).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect(jest.mocked(openOutside).mock.calls).toEqual(outside.map((url) => [url, isByUser]));
  expect(fetch).not.toHaveBeenCalled();
});

// The third hand-off exceeds the limit of two and fails at once. The earlier answers may still
// change the address, but they keep "failed", so that case names no address.
test.each([
  [[`${SITE}1`, `${SITE}2`], { status: 'loading', address: `${SITE}2` }],
  [[`${SITE}1`, `${SITE}2`, `${SITE}3`], { status: 'failed' }],
  [['https://other.example/'], { status: 'failed', address: SITE }],
])('hand-offs to %j end in %j', async (addresses, state) => {
  const visit = createSiteVisit(SITE);
  for (const address of addresses) visit.shouldLoad(accessLink(address), async () => true);
  await waitFor(() => expect(visit.state.snapshot()).toMatchObject(state));
});
