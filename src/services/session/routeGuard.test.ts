/*
 * Checks `guardRoute` with a table of routes, each for a user who is signed in, signed out, or
 * just signed out.
 */
import { guardRoute } from './routeGuard';

test.each([
  // route, signed in, signed out, just signed out
  ['(auth)/login', null, null, null],
  ['(auth)/onboarding', null, '/login', '/login'],
  ['(auth)/ai-consent', null, '/login', '/login'],
  ['(auth)', '/', null, '/login'],
  ['auth/composio/callback', null, null, '/login'],
  ['(tabs)', null, '/login', '/login'],
  ['', null, '/login', '/login'],
  ['chat/[id]', null, '/login', '/login'],
])(
  'on "%s" a signed-in user goes to %s, a signed-out one to %s, and one who has just signed out to %s',
  (route, ...expected) => {
    // Dropping empty parts turns '' into no segments at all, and 'auth/composio/callback' into
    // three, whose last lets a signed-out user stay.
    const segments = route.split('/').filter(Boolean);
    expect([
      guardRoute({ segments, isSignedIn: true, hasJustSignedOut: false }),
      guardRoute({ segments, isSignedIn: false, hasJustSignedOut: false }),
      guardRoute({ segments, isSignedIn: false, hasJustSignedOut: true }),
    ]).toEqual(expected);
  },
);
