/*
 * Checks how a logo's address is normalized, how a drawing is tinted, and which kind of logo the
 * hook settles on. The hook's cases replace `fetch` and use different URLs, so that they don't
 * share a cached result.
 */
import { waitFor } from '@testing-library/react-native';
import { settings } from '@/services/settings';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries } from '@/testing/testUser';
import { iconUrl, normalizeToolkitLogoUrl, patchSvgXmlForNative, useToolkitLogo } from './toolkitLogos';

beforeAll(prepareQueries);
afterEach(() => jest.restoreAllMocks());

// The second address has nothing after its last slash, so it doesn't count as a named icon and
// stays unchanged.
test.each([
  [`https://${settings.iconHost}/GitHub/fff`, iconUrl('github')],
  [`https://${settings.iconHost}/github/`, `https://${settings.iconHost}/github/`],
  [' https://a.test/lo\u200bgo.PNG?v=2\n', 'https://a.test/logo.PNG?v=2'],
])('%j is loaded from %s', (given, loaded) => expect(normalizeToolkitLogoUrl(given)).toBe(loaded));

// Only a `fill` on the root tag prevents the tint. Neither `fill-rule` nor the fill of a child
// does.
test.each([
  ['<svg fill="none"><g stroke="CurrentColor"/>', '<svg fill="none"><g stroke="red"/>'],
  ['<svg fill-rule="evenodd"><g fill="blue"/>', '<svg fill="red" fill-rule="evenodd"><g fill="blue"/>'],
])('%s is tinted', (given, tinted) => expect(patchSvgXmlForNative(given, 'red')).toBe(tinted));

// Both rows share one request. The "#x" hides the PNG ending, so that URL is first tried as a
// drawing.
test.each([
  ['https://a.test/1.svg', '\n<!-- --><svg/>', 'svg', 1],
  ['https://a.test/2.svg', '<html>Sign in</html>', 'none', 1],
  ['https://a.test/3.png#x', 'PNG', 'image', 1],
  ['https://a.test/4.PNG?v=2', '', 'image', 0],
  [null, '', 'none', 0],
])('two rows with the logo %s, whose content is %j, show %s', async (url, body, kind, requests) => {
  const fetch = jest.spyOn(globalThis, 'fetch').mockResolvedValue(new Response(body));
  const { result } = renderDataHook(() => [useToolkitLogo(url).kind, useToolkitLogo(url).kind]);
  await waitFor(() => expect(result.current).toEqual([kind, kind]));
  expect(fetch).toHaveBeenCalledTimes(requests);
});
