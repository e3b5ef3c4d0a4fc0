import { forgetOutgoing } from '@/chat/messages/stores/outbox';
import { randomUuid } from '@/services/device/system/randomUuid';
import { pollUntil } from '@/services/timing';
import { storeRows } from '@/testing/testChats';
import { signInNewUser } from '@/testing/testUser';
import * as controls from '@/turns/data/harnessControls';
import { startHarnessTurn } from '@/turns/data/voiceTurn';
import { voiceOrders } from './orders';

test('an order whose start got lost is followed to its run, though the service reads late', async () => {
  await signInNewUser({ pace: 0, readsLag: 1000, lingersAt: ['research.web_search'] });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const id = randomUuid();
  voiceOrders.accept(id, 'Research the ferries', { conversation: [] });
  voiceOrders.place(id, chatId);
  const runId = await voiceOrders.findRun(id, chatId);
  const runs = await pollUntil(() => controls.listHarnessRuns(chatId), {
    isDone: ({ length }) => length > 0,
    intervalMs: 200,
    timeoutMs: 60_000,
  });
  expect(runs?.map((run) => run.runId)).toEqual([runId]);
});

test('an order that stands in its chat is followed to its own run, though that is listed only later', async () => {
  await signInNewUser({ pace: 0, lingersAt: ['research.web_search'] });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const order = { conversation: [] };
  const begin = (message: string, clientUserMessageId: string, last: string) =>
    new Promise<string>((resolve) => {
      const request = { ...order, message, chatId, clientUserMessageId };
      const turn = startHarnessTurn(request, {
        onFrame: ({ type }) => type === last && resolve(turn.getRunId() ?? ''),
      });
    });
  await begin('Hello', randomUuid(), 'done');
  const earlier = await controls.listHarnessRuns(chatId);
  const id = randomUuid();
  voiceOrders.accept(id, 'Research the ferries', order);
  voiceOrders.place(id, chatId);
  const started = await begin('Research the ferries', id, 'run');
  jest.spyOn(controls, 'listHarnessRuns').mockResolvedValueOnce(earlier).mockResolvedValueOnce(earlier);
  expect([earlier.length, await voiceOrders.findRun(id, chatId)]).toEqual([1, started]);

  // The chat has noticed that the service has the message, and removed it from the outbox.
  voiceOrders.accept(id, 'Research the ferries', order);
  voiceOrders.place(id, chatId);
  forgetOutgoing(id);
  expect(await voiceOrders.findRun(id, chatId)).toBe(started);
});
