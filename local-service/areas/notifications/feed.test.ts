/*
 * Checks that the inbox keeps users apart and that the test route insists on a recipient. The
 * first test sends one notification to its owner, lets a second user try each kind of change, and
 * then reads both inboxes.
 */
import { testClients } from '../../testClients';

const { call, createUser, signIn } = testClients();

test('users can’t read, archive or snooze the notifications of others', async () => {
  const owner = await createUser();
  const [own, other] = await Promise.all([signIn(owner), createUser().then(signIn)]);
  const { body: sent } = await call('POST', '/local/notifications', { for: owner.id, group: 'tides' });

  await call(
    'PATCH',
    '/api/notifications',
    { notification_ids: [sent.id], action: 'archive' },
    other.headers,
  );
  await call('PATCH', '/api/notifications', { mark_all_read: true }, other.headers);
  // So far in the future that a successful snooze would hide the notification from its owner's
  // inbox.
  const snooze = { action: 'snooze', snoozed_until: '2099-01-01T00:00:00Z' };
  await call('PATCH', '/api/notifications/groups/tides', snooze, other.headers);

  const read = async ({ headers }: typeof own) =>
    (await call('GET', '/api/notifications', undefined, headers)).body;
  // One unread notification in the owner's inbox shows that archiving, marking as read and
  // snoozing all had no effect.
  expect(await read(own)).toMatchObject({ notifications: [{ id: sent.id }], unread_count: 1 });
  expect(await read(other)).toMatchObject({ notifications: [], unread_count: 0 });
});

test('a notification without a recipient is refused', async () => {
  // There is no body at all here, so the route must cope with that too.
  expect(await call('POST', '/local/notifications')).toMatchObject({ status: 400 });
});
