/*
 * Checks which site an image URL is attributed to, which site would learn of a request, and which
 * sources a policy lists. The settings are mocked because the module works out its own hosts from
 * them once, as it loads.
 */
import { foreignSiteOf, imageAttributionDomain, OWN_SOURCES, policySources } from './imageAttribution';

// Jest hoists this call above the import, so `ownHosts` is already built from these values.
jest.mock('@/services/settings', () => ({
  settings: {
    webOrigin: 'https://marrowtide.example',
    publicSiteHost: '',
    storageDomain: 'store.example',
    regions: {},
  },
}));

test.each([
  ['https://WWW.Harbour.Example/boat.png', 'harbour.example'],
  ['https://www.marrowtide.example/boat.png', null],
  ['https://files.marrowtide.example/boat.png', null],
  ['https://notmarrowtide.example/boat.png', 'notmarrowtide.example'],
  ['https://project.store.example/boat.png', null],
  ['/boat.png', null],
  ['//harbour.example/boat.png', 'harbour.example'],
  ['/\\harbour.example/boat.png', 'harbour.example'],
  ['https://marrowtide.example\\@harbour.example/boat.png', 'harbour.example'],
])('%s comes from %s', (url, domain) => {
  expect(imageAttributionDomain(url)).toBe(domain);
});

// The storage domain isn't among the own hosts, so `foreignSiteOf` names this subdomain, though
// `imageAttributionDomain` would give null for it.
test('a stranger’s part of the storage would learn of a request', () => {
  expect(foreignSiteOf('https://thief.store.example/p?q=secret')).toBe('thief.store.example');
});

// `isHostName` drops "*", which leaves the same policy as an empty list.
test('a site called "*" doesn’t open a policy to all sites', () => {
  expect(policySources(['*'])).toBe(policySources([]));
});

test('the document editor may load pictures from the service’s subdomains', () => {
  expect(OWN_SOURCES).toContain('https://*.marrowtide.example:*');
});
