/*
 * Checks where links from outside lead: a sign-in redirect opens the start page if it started the
 * app and nothing if the app was running, while other links keep their path.
 */
import { redirectSystemPath } from './redirectSystemPath';

test.each([
  ['marrowtide://login#access_token=a&refresh_token=b', false, null],
  ['marrowtide://login?code=1', true, '/'],
  ['marrowtide://login', false, 'marrowtide://login'],
  ['marrowtide://auth/composio/callback', true, 'marrowtide://auth/composio/callback'],
  ['marrowtide://recipe/abc?code=1', false, 'marrowtide://recipe/abc?code=1'],
])('the link %s, starting the app: %s, leads to %s', (path, initial, destination) => {
  expect(redirectSystemPath({ path, initial })).toBe(destination);
});
