import { randomUuid } from '@/services/device/system/randomUuid';
import { pollUntil } from '@/services/timing';
import { storeRows } from '@/testing/testChats';
import { signInNewUser } from '@/testing/testUser';
import { listHarnessRuns } from '@/turns/data/harnessControls';
import { voiceOrders } from './orders';

test('an order whose start got lost is followed to its run, though the service reads late', async () => {
  await signInNewUser({ pace: 0, readsLag: 1000, lingersAt: ['research.web_search'] });
  const [chatId = ''] = await storeRows('chats', [{}]);
  const id = randomUuid();
  voiceOrders.accept(id, 'Research the ferries', { conversation: [] });
  voiceOrders.place(id, chatId);
  const runId = await voiceOrders.findRun(id);
  const runs = await pollUntil(() => listHarnessRuns(chatId), {
    isDone: ({ length }) => length > 0,
    intervalMs: 200,
    timeoutMs: 5000,
  });
  expect(runs?.map((run) => run.runId)).toEqual([runId]);
});
