/*
 * Runs voice orders against the service and checks that each ends up as the right run or message,
 * or waits for the user. The tests follow the life of an order: accept puts it in the outbox,
 * setChat gives it a chat, and ensureRun or release lets it be carried out. accept has to come
 * first, because setChat changes the stored order. Each test signs in a new user and creates its
 * own chat, so the runs and messages it finds are its own.
 */
import { fetchMessagePage } from '@/chat/data/chatDetail';
import { changeOutgoing, findOutgoing, forgetOutgoing } from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { pollUntil } from '@/services/timing';
import { storeRows } from '@/testing/testChats';
import { signInNewUser } from '@/testing/testUser';
import * as controls from '@/turns/data/harnessControls';
import { startHarnessTurn } from '@/turns/data/voiceTurn';
import { voiceOrders } from './orders';

test("after a lost start request, the order's run is found, even if the service lists new records late", async () => {
  await signInNewUser({ pace: 0, readsLag: 1000, lingersAt: ['research.web_search'] });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const id = randomUuid();
  voiceOrders.accept(id, 'Research the ferries', { conversation: [] });
  voiceOrders.setChat(id, chatId);
  const runId = await voiceOrders.ensureRun(id, chatId);
  // The list may lag behind, so it is read until it has an entry. Expecting exactly one id also
  // shows that repeated attempts didn't begin a second run.
  const runs = await pollUntil(() => controls.listHarnessRuns(chatId), {
    isDone: ({ length }) => length > 0,
    intervalMs: 200,
    timeoutMs: 60_000,
  });
  expect(runs?.map((run) => run.runId)).toEqual([runId]);
});

test('the run of an order that is already in its chat is found, even if it is listed late', async () => {
  await signInNewUser({ pace: 0, lingersAt: ['research.web_search'] });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const order = { conversation: [] };
  // Resolves with the run's id at the first frame of type `last`: 'done' waits for the whole turn,
  // 'run' returns as soon as the run is known.
  const begin = (message: string, clientUserMessageId: string, last: string) =>
    new Promise<string>((resolve) => {
      const request = { ...order, message, chatId, clientUserMessageId };
      const turn = startHarnessTurn(request, {
        onFrame: ({ type }) => type === last && resolve(turn.getRunId() ?? ''),
      });
    });
  // Leaves a finished run in the chat, which must not be mistaken for the order's run.
  await begin('Hello', randomUuid(), 'done');
  const earlier = await controls.listHarnessRuns(chatId);
  const id = randomUuid();
  voiceOrders.accept(id, 'Research the ferries', order);
  voiceOrders.setChat(id, chatId);
  // Uses the order's id for the message, so ensureRun should find it already stored and not send
  // it again.
  const started = await begin('Research the ferries', id, 'run');
  // Two stale lists are needed: tryToStart reads one along with the messages, and the first look
  // in findRunAmong reads the other. Only a later look can see the new run.
  jest.spyOn(controls, 'listHarnessRuns').mockResolvedValueOnce(earlier).mockResolvedValueOnce(earlier);
  expect([earlier.length, await voiceOrders.ensureRun(id, chatId)]).toEqual([1, started]);

  // The chat has noticed that the service has the message, and removed it from the outbox.
  voiceOrders.accept(id, 'Research the ferries', order);
  voiceOrders.setChat(id, chatId);
  forgetOutgoing(id);
  // The run found by the first call is remembered under the order's id, so it is returned although
  // the outbox no longer has the order.
  expect(await voiceOrders.ensureRun(id, chatId)).toBe(started);
});

test('an order that is carried out after the call contains what the user has added to it', async () => {
  await signInNewUser({ pace: 0 });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const id = randomUuid();
  voiceOrders.accept(id, 'Hello, invite them for seven', { conversation: [] });
  voiceOrders.setChat(id, chatId);
  // Joins the addition to the text on a new line and starts carrying out the order, so no
  // ensureRun is needed here.
  voiceOrders.release(id, ['At eight, not seven']);
  const read = async () =>
    (await fetchMessagePage(chatId, null)).messages.find((message) => message.id === id);
  const message = await pollUntil(read, { isDone: Boolean, intervalMs: 200, timeoutMs: 20_000 });
  expect(message?.content).toBe('Hello, invite them for seven\nAt eight, not seven');
});

test('a task that was ordered more than an hour ago only begins when the user sends it', async () => {
  await signInNewUser({ pace: 0 });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const id = randomUuid();
  voiceOrders.accept(id, 'Tell Anna that I’ll be there at six', { conversation: [] });
  voiceOrders.setChat(id, chatId);
  // The phone has slept since.
  changeOutgoing(id, { createdAt: Date.now() - 2 * 3_600_000 });
  // An order this old is refused without being sent. It stays in the outbox as unsent, which is
  // why ensureRun returns null and doesn't search for a run.
  expect(await voiceOrders.ensureRun(id, chatId)).toBeNull();
  expect(findOutgoing(id)).toMatchObject({ status: 'unsent', failure: '' });
});
