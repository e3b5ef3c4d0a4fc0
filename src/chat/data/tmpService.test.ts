/*
 * Signs in a new user, sends one chat message through the streaming client and prints the logged
 * ids, tool calls, route and models with the finished text. An error from the stream rejects the
 * promise and fails the test.
 */
import { signInNewUser } from '@/services/user/testUser';
import { supabase } from '@/services/session/supabase';
import { sendHarnessChatStream } from './turns/harnessRequest';
test('app talks to the service', async () => {
  await signInNewUser();
  const log: string[] = [];
  const text = await new Promise<string>((resolve, reject) => {
    sendHarnessChatStream({ messages: [{ role: 'user', content: 'Research the ferries' }] }, {
      onToken: () => {}, onComplete: resolve, onError: reject,
      onServerIds: (ids) => log.push(JSON.stringify(ids)), onToolCall: (call) => log.push(`${call.name} ${call.status}`),
      onRoute: (r) => log.push(r.model), onReasoningToken: () => {}, onModelUsed: (m, i) => log.push(`${m} ${i?.final}`),
    });
  });
  console.log(log.join('\n'), text);
  supabase.auth.stopAutoRefresh();
}, 30000);
