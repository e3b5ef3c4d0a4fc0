/*
 * Checks which address `resolvePublishedShareUrl` picks as inputs drop out: the website's, then
 * the API's, then an `/a/` path on the web origin.
 */
import { settings } from '@/services/settings';
import { resolvePublishedShareUrl } from './shareUrls';

/**
 * The 24 hex digits after `p-` mark a preview, so neither host nor slug yields a site name.
 */
const PREVIEW = `p-${'a'.repeat(24)}`;

// `ab` fails the slug pattern, so ` Tides ` is used; 172.32 lies just outside the private range.
test.each([
  [{ siteUrl: ' https://Tides.test/ ', slug: 'other', apiUrl: 'https://api.test/a/1' }, 'https://tides.test'],
  [{ siteUrl: 'http://tides.localhost:3000', slug: 'other' }, 'https://tides.sites.marrowtide.example'],
  [{ siteUrl: 'http://ab.localhost', slug: ' Tides ' }, 'https://tides.sites.marrowtide.example'],
  [{ siteUrl: `http://${PREVIEW}.localhost`, slug: PREVIEW }, `${settings.webOrigin}/a/${PREVIEW}`],
  [{ slug: 'tides', token: 't' }, `${settings.webOrigin}/a/tides`],
  [{ apiUrl: 'http://172.32.0.1/a/t', token: 't' }, 'http://172.32.0.1/a/t'],
  [{ apiUrl: 'http://172.20.0.1:80/a/t', token: 't' }, `${settings.webOrigin}/a/t`],
  [{ apiUrl: 'http://[::1]:3000/a/t', token: 't' }, `${settings.webOrigin}/a/t`],
  [{ apiUrl: 'javascript:alert(1)' }, settings.webOrigin],
])('%j is shared as %s', (published, address) => {
  expect(resolvePublishedShareUrl(published)).toBe(address);
});
