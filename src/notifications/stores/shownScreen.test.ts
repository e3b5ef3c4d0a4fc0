/*
 * Checks that a route counts as shown only if its path and query together equal the stored screen.
 */
import { isRouteOnScreen, shownScreen } from './shownScreen';

test.each([
  ['/meetings', '/(tabs)/meetings', true],
  ['/', '/(tabs)', true],
  ['/', '/?chatId=1', false],
  ['/projects', '/(tabs)/projects?invite=1', false],
  [null, '/notifications', false],
])('on the screen %s, the route %s is shown already: %s', (screen, route, isThere) => {
  shownScreen.set(screen);
  expect(isRouteOnScreen(route)).toBe(isThere);
});
