/*
 * Checks that aborting a turn silences it, whether that happens before the request, during the
 * stream or inside a callback, and that a signed-out user gets an error without a request. Each
 * test runs for both harness and agent turns, against one test service that all tests share. A
 * test sets the service's answer first, then starts the turn and compares what was reported.
 */
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { dataLine, recordTurn, silence, startTurnService, textLine } from '@/testing/testTurnService';
import { sendAgentMessageStream } from './agentStream';
import { sendHarnessChatStream } from './harnessRequest';
import type { StreamCallbacks } from './turnTypes';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());

const request = { chatId: 'chat-1', messages: [{ role: 'user' as const, content: 'Hello' }] };

const turns = [
  ['a harness turn', (callbacks: StreamCallbacks) => sendHarnessChatStream(request, callbacks)],
  [
    'an agent turn',
    (callbacks: StreamCallbacks) => sendAgentMessageStream({ ...request, agentModel: 'gpt-5.4' }, callbacks),
  ],
] as const;

test.each(turns)('%s that is aborted while the session is read is never sent', async (_, start) => {
  service.answer((response) => response.end(textLine('late')));
  const { reports, handle } = recordTurn(start);
  // The abort follows the start without an await, so the request has not gone out yet.
  handle.abort();
  // Waiting gives a late request or report time to show up; without it, the empty lists would
  // prove little.
  await silence();
  expect([reports, service.received]).toEqual([[], []]);
});

test.each(turns)(
  '%s that is aborted later closes its connection and reports nothing more',
  async (_, start) => {
    const closed = new Promise((resolve) => {
      service.answer((response) => {
        response.write(textLine('a'));
        // The response is never ended, so its close event shows that the connection was dropped.
        response.on('close', resolve);
      });
    });
    const { reports, handle, next } = recordTurn(start);
    await next('token');
    handle.abort();
    await closed;
    await silence();
    expect(reports).toEqual(['a']);
  },
);

test.each(turns)('%s that is aborted in a callback reports nothing more', async (_, start) => {
  // Both tokens and the end arrive in one body, so "b" may already be there when the callback for
  // "a" aborts.
  service.answer((response) => response.end(`${textLine('a')}${textLine('b')}${dataLine({ type: 'done' })}`));
  const onToken = jest.fn();
  const reports = await new Promise<unknown[]>((resolve) => {
    // The callback uses turn, which is set once recordTurn returns, so this relies on tokens
    // arriving later.
    const turn = recordTurn(start, {
      onToken(token) {
        onToken(token);
        turn.handle.abort();
        resolve(turn.reports);
      },
    });
  });
  await silence();
  // The custom onToken takes the place of the recording one, so "a" shows up in the mock and not
  // in reports.
  expect(reports).toEqual([]);
  expect(onToken.mock.calls).toEqual([['a']]);
});

test.each(turns)('%s of a signed-out user fails with that reason', async (_, start) => {
  service.answer((response) => response.end());
  // Nothing here signs the user in again, so this test has to stay last.
  await supabase.auth.signOut({ scope: 'local' });
  setCachedSession(null);
  const { reports, next } = recordTurn(start);
  await next('end');
  expect(reports).toEqual([{ error: 'Not authenticated' }]);
  expect(service.received).toEqual([]);
});
