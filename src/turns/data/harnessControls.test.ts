/*
 * Checks the functions that control a run by the request each one sends and the result it makes of
 * the response. The test service records the requests in `received` and answers with the status
 * that a test has set. The controls turn refusals and broken connections into results, whereas
 * `listHarnessRuns` rejects if it gets no list.
 */
import { startTurnService } from '@/testing/testTurnService';
import {
  answerApproval,
  answerQuestion,
  cancelHarnessTurn,
  cancelRun,
  continuePlan,
  holdPlan,
  listHarnessRuns,
  steerRun,
} from './harnessControls';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());

const run = { chatId: 'chat-1', runId: 'run-1' };
/**
 * Approvals, answers, further messages and plans share this path. The service can tell them apart
 * by the fields of the body.
 */
const ANSWER = 'POST /api/chat/harness/answer';
const CANCEL = 'POST /api/chat/harness/cancel';
const refused = "That didn't go through. Please try again.";
/**
 * Without `as const`, `decision` would be a plain string, which `answerApproval` doesn't accept.
 */
const approval = { ...run, callId: 'c1', decision: 'allow' as const };
const reply = { ...run, requestId: 'r1', answers: { size: 'A4' } };

// The columns are the name, the action, the expected request and its body, the result after
// success, and the result if the run has ended. `toEqual` ignores fields that are undefined, so
// the rows for `steerRun` also require that `isUncertain` isn't set.
test.each<[string, () => Promise<unknown>, string, object, unknown, unknown]>([
  [
    'answering an approval request',
    () => answerApproval(approval),
    ANSWER,
    approval,
    { ok: true, gone: false },
    { ok: false, gone: true },
  ],
  [
    'answering questions',
    () => answerQuestion(reply),
    ANSWER,
    reply,
    { ok: true, gone: false },
    { ok: false, gone: true },
  ],
  [
    'another message to the run',
    () => steerRun({ ...run, content: 'Shorter', messageId: 'm1' }),
    ANSWER,
    { ...run, steer: { content: 'Shorter', messageId: 'm1' } },
    { ok: true, gone: false },
    { ok: false, gone: true },
  ],
  [
    'pausing a plan',
    () => holdPlan('chat-1', 'run-1'),
    ANSWER,
    { ...run, plan: { action: 'hold' } },
    { ok: true },
    { ok: false, gone: true, error: refused },
  ],
  [
    'continuing a plan',
    () => continuePlan('chat-1', 'run-1', []),
    ANSWER,
    { ...run, plan: { action: 'continue', todos: [] } },
    { ok: true },
    { ok: false, error: refused },
  ],
  ['cancelling a run', () => cancelRun('run-1'), CANCEL, { runId: 'run-1' }, true, false],
  [
    'cancelling a turn whose run is known',
    () => cancelHarnessTurn({ runId: 'run-1', clientUserMessageId: 'm1' }),
    CANCEL,
    { runId: 'run-1' },
    true,
    false,
  ],
  [
    'cancelling a turn whose run isn’t known yet',
    () => cancelHarnessTurn({ clientUserMessageId: 'm1' }),
    CANCEL,
    { clientUserMessageId: 'm1' },
    true,
    false,
  ],
])(
  '%s: the request, its result, and the result if the run has ended',
  async (_, act, call, body, result, resultIfEnded) => {
    // A 204 has no body, so the result can depend on nothing but the status.
    service.answer((response) => response.writeHead(204).end());
    expect(await act()).toEqual(result);
    // Compared before the second action, which sends a request of its own.
    expect(service.received).toMatchObject([{ call, body }]);
    // 409 is the status that `isNoLongerWaiting` looks for. For a cancellation, it is simply a
    // failure.
    service.answer((response) => response.writeHead(409).end());
    expect(await act()).toEqual(resultIfEnded);
  },
);

test('if the service can’t be reached, this is a result and not an exception', async () => {
  // Closes the connection without a response. The status is then 0 and not 409, so `gone` is false
  // and the run may still be waiting.
  service.answer((response) => response.destroy());
  expect(await holdPlan('chat-1', 'run-1')).toEqual({
    ok: false,
    gone: false,
    error: "Couldn't reach the server.",
  });
});

test('a turn that was never sent doesn’t have to be cancelled', async () => {
  service.answer((response) => response.end());
  // With neither a run nor a message to name, the function returns before it sends anything.
  expect(await cancelHarnessTurn({ runId: null })).toBe(false);
  expect(service.received).toEqual([]);
});

test('the runs of a chat are in the service’s order', async () => {
  const later = {
    runId: 'run-2',
    status: 'running',
    text: 'Hi',
    messageId: 'm2',
    startedAt: '2026-12-26T10:00:00Z',
  };
  service.answer((response) =>
    response.end(JSON.stringify({ runs: [later, { runId: 'run-1' }, { status: 'lost' }] })),
  );
  // The entry without `runId` is dropped. In the others, a missing status or text becomes an empty
  // string, and other missing fields become null. The chat's id contains "&" to show that it is
  // encoded: otherwise, "b" would be a separate parameter.
  expect(await listHarnessRuns('a&b')).toEqual([
    { ...later, title: null },
    { runId: 'run-1', status: '', title: null, text: '', messageId: null, startedAt: null },
  ]);
  expect(service.received).toMatchObject([{ call: 'GET /api/chat/harness/runs?chatId=a%26b' }]);
});

// The second response is successful and valid JSON, but has no `runs` array. It must not pass for
// a chat without runs.
test.each([
  [500, '{}', "Could not check the task's status."],
  [200, '{"run":[]}', 'Invalid task status response.'],
])('a response %i %s contains no list of runs', async (status, body, message) => {
  service.answer((response) => response.writeHead(status).end(body));
  await expect(listHarnessRuns('chat-1')).rejects.toThrow(message);
});
