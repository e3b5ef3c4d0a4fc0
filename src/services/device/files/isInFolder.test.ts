/*
 * Checks `isInFolder` with addresses inside the folder and others that only look so. For example,
 * "%2e%2e%2ffiles" decodes to "../files", which drops "cache" and leaves
 * /var/app/files/session.db.
 */
import { isInFolder } from './isInFolder';

test.each([
  ['file:///var/app/cache/a.png', true],
  ['file:///private/var/app/cache/x/../My%20photo.png', true],
  ['file:///var/app/cache/../files/session.db', false],
  ['file:///var/app/cache/%2e%2e%2ffiles/session.db', false],
  ['file:///var/app/cache/.\t./files/session.db', false],
  ['file:///var/app/cache-of-another/a.png', false],
  ['file:///var/app/cache/%zz', false],
  ['file://host/var/app/cache/a.png', false],
  ['content:///var/app/cache/a.png', false],
  ['/var/app/cache/a.png', false],
])('%j is in the cache: %s', (uri, expected) => {
  expect(isInFolder(uri, 'file:///var/app/cache/')).toBe(expected);
});
