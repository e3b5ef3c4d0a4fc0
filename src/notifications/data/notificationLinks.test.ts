/*
 * Pins down where each web link of a notification leads in the app. A null result means that the
 * value isn't a path of this site. An unknown path leads to the inbox instead.
 */
import { notificationHrefToNative, pathOf } from './notificationLinks';

// In "/?chatId=a%26prompt=x" the query decodes to "a&prompt=x", which isn't an id, so the plain
// chat route "/" remains. An id of 129 characters is one too long.
test.each([
  ['/inbox', '/notifications'],
  ['/profile', '/'],
  ['/automations', '/'],
  ['/?chatId=c-1#end', '/?chatId=c-1'],
  ['/?chatId=a%26prompt=x', '/'],
  ['/chat/%63_1', '/?chatId=c_1'],
  ['/chat/a/b', '/notifications'],
  ['/meetings?meetingId=m1', '/meeting/m1'],
  ['/meetings?meetingId=', '/(tabs)/meetings'],
  [`/meetings?meetingId=${'a'.repeat(129)}`, '/(tabs)/meetings'],
  ['/meetings/', '/notifications'],
  ['/Meetings', '/notifications'],
  ['//evil.example/inbox', null],
  ['https://evil.example/inbox', null],
  [7, null],
])('%s leads to %s', (href, route) => expect(notificationHrefToNative(href, 'any')).toBe(route));

// "a%2Fb" decodes to "a/b", and the slash rules it out as an id.
test.each([
  ['/contexts/k1', '/context/k1', '/(tabs)/projects?invite=k1'],
  ['/contexts?contextId=k1', '/context/k1', '/(tabs)/projects?invite=k1'],
  ['/contexts/a%2Fb', '/notifications', '/(tabs)/projects'],
  ['/contexts/%E0%A4', '/notifications', '/(tabs)/projects'],
  ['/contexts', '/(tabs)/projects', '/(tabs)/projects'],
])('%s leads to %s, or to %s if it is an invitation', (href, route, invitation) => {
  // The type must match exactly: other capitals make it an ordinary notification.
  expect(notificationHrefToNative(href, 'Context_Invite')).toBe(route);
  expect(notificationHrefToNative(href, 'context_invite')).toBe(invitation);
  expect(notificationHrefToNative(href, 'context.invite.created')).toBe(invitation);
});

test('the path of a screen has no groups and no query', () => {
  expect(['/(tabs)/projects?invite=1', '/?chatId=1', '/(tabs)'].map(pathOf)).toEqual(['/projects', '/', '/']);
});
