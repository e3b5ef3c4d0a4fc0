/*
 * Checks both steps for a launch link: which links yield an in-app path, and whether a pending
 * path waits, opens or is dropped.
 */
import { getAppBaseUrl } from '@/services/requests';
import { appPathFromDeepLink, initialLinkDecision, type LinkSituation } from './launchLink';

const { host } = new URL(getAppBaseUrl());

// The whole host has to match, so a longer host that merely begins with it gives null, as does
// `http`. Capitals in `Login` and `Composio` make no difference.
test.each([
  ['marrowtide://notifications', '/notifications'],
  ['marrowtide:///notifications', '/notifications'],
  ['MARROWTIDE://recipe/abc', '/recipe/abc'],
  [` https://${host}/meeting/42?tab=notes#top `, '/meeting/42?tab=notes'],
  [`https://www.${host}`, '/'],
  [`https://${host}?from=mail`, '/?from=mail'],
  [`https://${host}.evil.example/meeting/42`, null],
  [`http://${host}/meeting/42`, null],
  ['marrowtide://Login', null],
  ['marrowtide://auth/anything', null],
  ['marrowtide://apps/Composio/done', null],
  [null, null],
])('the in-app path of the launch link %s is %s', (link, path) => {
  expect(appPathFromDeepLink(link)).toBe(path);
});

/**
 * Unchanged, this situation gives `navigate`, so each row below overrides just the fields that its
 * case depends on.
 */
const signedIn: LinkSituation = {
  path: '/recipe/abc?run=1',
  wasShown: false,
  signedOutAtLaunch: false,
  authLoading: false,
  authenticated: true,
  firstSegment: '(tabs)',
};

test.each<[string, Partial<LinkSituation>, string]>([
  ['while auth is loading', { authLoading: true }, 'wait'],
  ['when the router has already shown its screen', { wasShown: true }, 'drop'],
  ['when the user had to sign in first', { wasShown: true, signedOutAtLaunch: true }, 'navigate'],
  ['while signed out', { authenticated: false, signedOutAtLaunch: true }, 'wait'],
  ['during consent and onboarding', { firstSegment: '(auth)', signedOutAtLaunch: true }, 'wait'],
  ['when it leads to the home screen', { path: '/?from=mail' }, 'drop'],
])('the pending link, %s', (_, situation, decision) => {
  // `/?from=mail` is dropped because its pathname without the query is `/`.
  expect(initialLinkDecision({ ...signedIn, ...situation })).toBe(decision);
});
