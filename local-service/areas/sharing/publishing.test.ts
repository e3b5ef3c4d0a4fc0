/*
 * Takes a new user from a first message through a saved canvas to a published page, then looks at
 * two side effects through other routes: the page's storage accepts a value, and the first
 * snapshot listed names publishing as its reason.
 */
import { randomUUID } from 'node:crypto';
import { testClients } from '../../testClients';

const { call, createUser, signIn } = testClients();

test('publishing a page creates its storage and a snapshot of its canvas', async () => {
  const { headers } = await signIn(await createUser({ pace: 0 }));
  const chatId = randomUUID();
  const tab = { id: 'tab', type: 'html', title: 'Poll', code: '<p>Tea?</p>' };
  await call('POST', '/api/chat/harness', { chatId, chatMinted: true, message: 'Hello' }, headers);
  await call('PUT', `/api/chats/${chatId}/canvas`, { workspace: { tabs: [tab] }, version: 0 }, headers);

  // The `chatId` ties the page to the chat; without one of the user's own chats, publishing takes
  // no snapshot.
  const { token } = (await call('POST', '/api/canvas/artifacts', { ...tab, chatId }, headers)).body;
  const vote = { action: 'set', key: 'tea', value: 1 };
  const stored = await call('POST', `/api/canvas/artifacts/${token}/storage`, vote, headers);
  expect(stored.body).toMatchObject({ result: { value: 1 } });
  const history = await call('GET', `/api/chats/${chatId}/canvas/snapshots`, undefined, headers);
  expect(history.body.snapshots[0]).toMatchObject({ reason: 'artifact_published' });
});
