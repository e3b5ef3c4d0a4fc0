/*
 * Runs the bridge against a simulated service, outbox and clock, and checks what the voice model
 * is told and what the service receives. A test calls tools as the model would and sends frames as
 * a run would; the reactions collect in `spoken`, `silent`, `turns`, `orderStates()` and the
 * mocks. A response that waits for a timer must not be awaited before `clock.pass` has moved the
 * time. Turns are numbered in the order in which the bridge opened them, and the frames of turn 0
 * carry the run id 'run0'.
 */
import { createTestClock, settle } from '@/testing/testClock';
import type { HarnessFrame } from '@/turns/data/turnTypes';
import type { VoiceTurnError, VoiceTurnHandlers, VoiceTurnRequest } from '@/turns/data/voiceTurn';
import type { SpokenTurn } from '../machine/conversationContext';
import type { BridgeOptions, BridgeWorld } from './bridge';
import { openBridge } from './openBridge';

const QUESTION = { type: 'question', requestId: 'q', questions: [{ id: 'day', question: 'Which day?' }] };
const APPROVAL = { type: 'approval_request', callId: 'mail', summary: 'Send the mail' };
/**
 * The run parks its question and ends, but the task stays open. An answer after this can't go to
 * the old run and needs a new one.
 */
const ENDS_WITH_OPEN_QUESTION = [
  { type: 'question_resolved', requestId: 'q', outcome: 'parked' },
  { type: 'done', reason: 'awaiting_answer' },
];

/**
 * Options replace the defaults one by one. With another `getTurns`, `say` no longer reaches the
 * bridge, and with another `announceOperationalEvent`, `spoken` stays empty.
 */
function openCall(options: Partial<BridgeOptions> = {}) {
  const clock = createTestClock();
  type Turn = {
    request: VoiceTurnRequest;
    handlers: VoiceTurnHandlers;
    runId: string | null;
    isDetached: boolean;
  };
  const turns: Turn[] = [];
  const spoken: string[] = [];
  const silent: string[] = [];
  /** What each note is about. */
  const subjects: (string | undefined)[] = [];
  let ids = 0;
  // The user has already spoken once. An approval requested now is noted with a count of 1, so it
  // takes a second user turn before it can be allowed.
  const conversation: SpokenTurn[] = [{ role: 'user', transcript: 'Invite the crew.' }];
  const service = {
    answerApproval: jest.fn(async () => ({ ok: true, gone: false })),
    answerQuestion: jest.fn(async () => ({ ok: true, gone: false })),
    steerRun: jest.fn(async (_: { content: string }) => ({ ok: true, gone: false })),
    cancelHarnessTurn: jest.fn(async () => true),
    handOff: jest.fn(),
    isDismissed: jest.fn(() => false),
    findRunOfAnswer: jest.fn(async (): Promise<string | null> => null),
  };
  /** What the user has added to orders that the call didn't send. */
  const additions: string[] = [];
  const waitingSearches: ((runId: string | null) => void)[] = [];
  /** The orders that are still in the outbox, by id. */
  const openOrders = new Map<string, 'accepted' | 'failed' | 'released'>();
  // An outbox reduced to a map. An order leaves it on `remove`, while `fail` and `release` only
  // change its state, so `orderStates()` shows what remains after the call.
  const orders: BridgeWorld['orders'] = {
    accept: (id) => openOrders.set(id, 'accepted'),
    setChat() {},
    isInOutbox: (id) => openOrders.has(id),
    remove: (id) => openOrders.delete(id),
    fail: (id) => openOrders.set(id, 'failed'),
    release(id, added = []) {
      additions.push(...added);
      if (openOrders.has(id)) openOrders.set(id, 'released');
    },
    // `Map.set` returns the map, which is truthy, so the resolver is stored as well. The promise
    // stays open until `finishSearch` calls it.
    ensureRun: (id) =>
      new Promise((resolve) => openOrders.set(id, 'released') && waitingSearches.push(resolve)),
  };
  const bridge = openBridge(
    {
      // `push` returns the new length, which is at least 1 here, so the subject is recorded too.
      // Both channels share `subjects`, which keeps the order of the notes across them.
      addOperationalContext: (text, about) => silent.push(text) && subjects.push(about),
      announceOperationalEvent: (text, about) => spoken.push(text) && subjects.push(about),
      ensureChatId: async () => 'chat',
      getTurns: () => conversation,
      ...options,
    },
    {
      ...service,
      clock,
      orders,
      untilOnline: async () => {},
      createId: () => `id${++ids}`,
      startHarnessTurn(request, handlers) {
        // A request that names a run follows it, so its id is known at once. Otherwise the id
        // stays null until `frames` delivers something, as when the service hasn't responded yet.
        const turn: Turn = { request, handlers, runId: request.runId ?? null, isDetached: false };
        turns.push(turn);
        return {
          detach: () => Object.assign(turn, { isDetached: true }),
          getRunId: () => turn.runId,
          getClientUserMessageId: () => request.clientUserMessageId,
        };
      },
    },
  );

  // Each call gets a new id by default, because the bridge takes a repeated one for the same call.
  // `settle` lets the work behind the response finish, so tests can check its effects directly.
  async function tool(name: string, args: Record<string, unknown> = {}, callId = `call${++ids}`) {
    const response = await bridge.onCustomToolCall(name, args, { callId });
    await settle();
    return response;
  }
  const start = (request = 'Invite the crew') => tool('start_task', { request, title: request });
  async function frames(turn: number, ...sent: HarnessFrame[]) {
    for (const frame of sent) {
      const { handlers, isDetached, ...rest } = turns[turn] ?? {};
      // Checked before each frame, since the previous one may have made the bridge detach. Later
      // frames are dropped, as on a closed connection.
      if (isDetached) break;
      Object.assign(turns[turn] ?? rest, { runId: `run${turn}` });
      handlers?.onFrame({ runId: `run${turn}`, chatId: 'chat', ...frame });
    }
    await settle();
  }
  return {
    ...service,
    bridge,
    additions,
    /** The state of all orders that no run has taken over. */
    orderStates: () => [...openOrders.values()],
    /** Ends the search for a run whose start request was lost. */
    async finishSearch(runId: string | null) {
      // The bridge must have begun its search before it can be resolved. The next line empties the
      // whole outbox, which suits tests with a single order.
      await settle();
      openOrders.clear();
      waitingSearches.shift()?.(runId);
      await settle();
    },
    clock,
    conversation,
    turns,
    spoken,
    silent,
    subjects,
    tool,
    start,
    frames,
    say: (transcript: string, role: SpokenTurn['role'] = 'user') => conversation.push({ role, transcript }),
    status: () => bridge.activeTask.snapshot()?.status,
    // Fails the first turn. By default the request was sent and won't be retried, which leaves
    // open whether a run has begun.
    fail: (error: Partial<VoiceTurnError>) =>
      turns[0]?.handlers.onError?.(
        Object.assign(new Error('No luck.'), { willRetry: false, requestDispatched: true }, error),
      ),
    async run(...sent: HarnessFrame[]) {
      await start();
      await frames(0, { type: 'run' }, ...sent);
    },
  };
}

test('a task is started, handed to its chat, approved by voice and reported', async () => {
  const call = openCall();
  await call.run(APPROVAL, APPROVAL);
  expect(call.handOff.mock.calls).toEqual([['chat']]);
  expect(call.spoken).toEqual([
    expect.stringContaining(
      'Send the mail. Ask the user whether to allow it, then call respond_to_task with task_id "run0", request_id "mail"',
    ),
  ]);

  // A yes to a request that isn't open must not fall through to the open one: 'mail' is still
  // unanswered after this, and the service gets a single approval in all.
  const oldYes = await call.tool('respond_to_task', { request_id: 'older', decision: 'allow' });
  expect(oldYes.message).toMatch(/no longer waiting/);
  call.say('Yes.');
  await call.tool('respond_to_task', { request_id: 'mail', decision: 'allow' });
  expect(call.answerApproval.mock.calls).toEqual([
    [{ chatId: 'chat', runId: 'run0', callId: 'mail', decision: 'allow' }],
  ]);

  await call.frames(
    0,
    { type: 'file', path: 'out/list.csv' },
    { type: 'done', content: '**Sent** to [all](http://x).' },
  );
  expect(call.spoken[1]).toMatch(/is finished\. In short: Sent to all\. It produced one file: list\.csv\./);
  expect(call.turns[0]?.isDetached).toBe(true);
  // A finished task is no longer active, yet its result can still be fetched without a task id.
  expect(call.status()).toBeUndefined();
  expect(await call.tool('get_task_result')).toMatchObject({
    status: 'ok',
    deliverables: [{ name: 'list.csv' }],
  });
});

test("two approvals can be given at once, and one that couldn't be delivered is open again", async () => {
  const call = openCall();
  const other = { ...APPROVAL, callId: 'other', summary: 'Send the other mail' };
  // The repeated approval after the text must not be announced again, hence two notes for three
  // approval frames.
  await call.run(APPROVAL, other, { type: 'text_delta', content: 'Shall they go out?' }, APPROVAL);
  expect(call.spoken).toHaveLength(2);
  call.say('Yes, both.');
  // Changes run one after the other, so this single failure hits 'mail', the first of the two.
  call.answerApproval.mockResolvedValueOnce({ ok: false, gone: false });
  const responses = await Promise.all([
    call.tool('respond_to_task', { request_id: 'mail', decision: 'allow' }),
    call.tool('respond_to_task', { request_id: 'other', decision: 'allow' }),
  ]);
  expect(responses.map(({ status }) => status)).toEqual(['error', 'ok']);
  expect(call.status()).toBe('awaiting_approval');
  await call.frames(0, { type: 'approval_resolved', callId: 'other' });
  // 'mail' is the only open request left, so no `request_id` is needed. 'Yes, both.' still counts,
  // as the failed delivery hasn't used it up.
  const { message } = await call.tool('respond_to_task', { decision: 'allow' });
  expect(message).toMatch(/^Approval sent/);
  expect(call.answerApproval.mock.calls).toMatchObject([
    [{ callId: 'mail' }],
    [{ callId: 'other' }],
    [{ callId: 'mail' }],
  ]);
  expect(call.status()).toBe('running');
});

test("only the user's own words can approve something, even if their transcript arrives late", async () => {
  const call = openCall();
  await call.run(APPROVAL);
  // Only user turns with text are counted. The model's sentence leaves the count at 1, the same as
  // at the request, so nothing is allowed.
  call.say('Shall I? I take that as a yes.', 'model');
  const allow = async () => {
    const response = call.tool('respond_to_task', { decision: 'allow' });
    await call.clock.pass(2000);
    return response;
  };
  const withoutUser = allow();
  await call.clock.pass(3000);
  expect(await withoutUser).toMatchObject({ status: 'error', message: expect.stringContaining('Ask them') });
  expect([call.status(), call.answerApproval.mock.calls]).toEqual(['awaiting_approval', []]);

  const answered = allow();
  // The tool call is already waiting when the words arrive. They raise the count from 1 to 2, and
  // the same call goes through.
  call.say('Yes, send it.');
  expect(await answered).toMatchObject({ status: 'ok' });
  expect(call.answerApproval).toHaveBeenCalledTimes(1);

  // This request is noted at a count of 2, so the yes to the first one can't approve it as well.
  await call.frames(0, { ...APPROVAL, callId: 'second' });
  const second = allow();
  await call.clock.pass(3000);
  expect(await second).toMatchObject({ status: 'error' });
});

test('what the user is still saying when the model is told to ask for approval approves nothing', async () => {
  let tellModel = () => {};
  const call = openCall({
    // Keeps the callback instead of calling it, so the test decides when the model gets the text.
    announceOperationalEvent(_text, _about, onSent = tellModel) {
      tellModel = onSent;
    },
  });
  await call.run(APPROVAL);
  const sentence: SpokenTurn = { role: 'user', transcript: 'Great,' };
  call.conversation.push(sentence);
  // The count is noted again here and includes the begun sentence, which makes 2. Its transcript
  // then grows within the same turn, so nothing is allowed until 'Yes, send it.' makes it 3.
  tellModel();
  sentence.transcript = 'Great, thanks.';
  const response = call.tool('respond_to_task', { decision: 'allow' });
  await call.clock.pass(3000);
  expect([(await response).status, call.answerApproval.mock.calls]).toEqual(['error', []]);
  call.say('Yes, send it.');
  expect(await call.tool('respond_to_task', { decision: 'allow' })).toMatchObject({ status: 'ok' });
});

test('a repeated tool call runs once, and its id is rejected for another request', async () => {
  const call = openCall();
  const args = { request: 'Invite', title: 'Invite' };
  const [first, second] = await Promise.all([
    call.tool('start_task', args, 'same'),
    call.tool('start_task', args, 'same'),
  ]);
  // Both callers get the very same response object, so the second call has joined the first one.
  expect(second).toBe(first);
  expect((await call.tool('start_task', { request: 'Other' }, 'same')).message).toMatch(/already used/);
  expect(call.turns).toHaveLength(1);
});

test('changes run one at a time and end with the call, while lookups answer at once', async () => {
  const call = openCall();
  await call.run(APPROVAL);
  call.say('Yes.');
  let deliver = (_: { ok: boolean; gone: boolean }) => {};
  // The promise runs its function at once, so `deliver` is ready before the tools are called.
  // Until the test uses it, the approval holds up the cancellation behind it.
  call.answerApproval.mockReturnValue(new Promise((resolve) => (deliver = resolve)));
  const changes = [call.tool('respond_to_task', { decision: 'allow' }), call.tool('cancel_task')];
  expect(await call.tool('get_task_status')).toMatchObject({ status: 'ok', read_only: true });

  call.bridge.close();
  deliver({ ok: true, gone: false });
  expect((await Promise.all(changes)).map(({ message }) => message)).toEqual(
    Array(2).fill('The voice session ended.'),
  );
  expect(call.cancelHarnessTurn).not.toHaveBeenCalled();
  expect(call.turns[0]?.isDetached).toBe(true);
  expect(call.clock.timerCount()).toBe(0);
});

test('a queued task starts after the previous one, with its conversation and additions', async () => {
  // The citation marker holds ']]' inside a JSON string, so cutting at the first ']]' would leave
  // remains of it in the text.
  const said = [{ role: 'user' as const, transcript: 'Earlier [MEETING_CITATIONS:[{"a":"]]"}]] words' }];
  const call = openCall({ getTurns: () => said });
  await call.run();
  const { task_id } = await call.start('Book the boat');
  // Said after the order, so it must not appear in the task's conversation, although the task is
  // sent later.
  said.push({ role: 'user', transcript: 'Later' });
  for (const message of ['Friday', 'No, Sunday'])
    expect((await call.tool('steer_task', { task_id, message })).status).toBe('queued');

  await call.frames(0, { type: 'done' });
  await call.clock.pass(300);
  expect(call.turns[1]?.request).toMatchObject({
    message: 'Book the boat',
    conversation: [{ role: 'user', content: 'Earlier words' }],
  });
  expect(call.steerRun).not.toHaveBeenCalled();
  // The additions had no run to go to until now. Their order matters, since 'No, Sunday' corrects
  // 'Friday'.
  await call.frames(1, { type: 'run' });
  expect(call.steerRun.mock.calls.map(([{ content }]) => content)).toEqual(['Friday', 'No, Sunday']);
});

test.each([
  { when: 'the run had ended on its question', before: ENDS_WITH_OPEN_QUESTION, gone: false, after: [] },
  { when: 'the service says that the run is gone', before: [], gone: true, after: [] },
  {
    when: 'the run ends on its question all the same',
    before: [],
    gone: false,
    after: ENDS_WITH_OPEN_QUESTION,
  },
])('an answer continues the task in a new turn when $when', async ({ before, gone, after }) => {
  const call = openCall();
  await call.run(QUESTION, ...before);
  // In the second case `ok` is false, but the tool still reports success, because a new turn
  // carries the answer.
  call.answerQuestion.mockResolvedValue({ ok: !gone, gone });
  expect((await call.tool('respond_to_task', { answers: 'Sunday' })).status).toBe('ok');
  await call.frames(0, ...after);

  const [first, second] = call.turns.map(({ request }) => request);
  expect(second).toMatchObject({
    message: 'Continue the task using my answers.',
    questionnaireAnswer: { requestId: 'q', answers: { day: 'Sunday' } },
  });
  expect(second?.clientUserMessageId).not.toBe(first?.clientUserMessageId);
  await call.frames(1, { type: 'run' });
  // A late error from the old turn must not touch the task, which now belongs to 'run1'.
  await call.frames(0, { type: 'error' });
  expect(call.bridge.activeTask.snapshot()).toMatchObject({ status: 'running', runId: 'run1' });
});

test('if the user answers a parked task in the chat, its new run is followed', async () => {
  const call = openCall();
  await call.run(QUESTION, ...ENDS_WITH_OPEN_QUESTION);
  // 'run0' is the parked run itself, so finding it means that there is no new run yet. The second
  // look finds 'run1'.
  call.findRunOfAnswer.mockResolvedValueOnce('run0').mockResolvedValueOnce('run1');
  await call.clock.pass(2500);
  expect([call.status(), call.turns.length]).toEqual(['awaiting_question', 1]);
  await call.clock.pass(2500);
  expect(call.turns[1]?.request.runId).toBe('run1');
  await call.frames(1, { type: 'run' }, { type: 'done' });
  expect(call.spoken.at(-1)).toContain('is finished');
});

test('if the user declines the questions of a parked task in the chat, the next task starts', async () => {
  const call = openCall();
  await call.run(QUESTION, ...ENDS_WITH_OPEN_QUESTION);
  await call.start('Book the boat');
  expect(call.turns.length).toBe(1);
  call.isDismissed.mockReturnValue(true);
  // Long enough for a look at the chat, as with the 2500 ms above, and for the 300 ms that tests
  // allow for the start of the next task.
  await call.clock.pass(2800);
  expect(call.turns[1]?.request.message).toBe('Book the boat');
});

test('what the user has added to a queued task is kept when the call ends', async () => {
  const call = openCall();
  await call.run();
  const { task_id } = await call.start('Invite them for seven');
  await call.tool('steer_task', { task_id, message: 'At eight' });
  call.bridge.close();
  expect(call.additions).toEqual(['At eight']);
});

test('a task that is cancelled while it starts is cancelled at the service, even if its run begins late', async () => {
  const call = openCall();
  await call.start();
  await call.start('Book the boat');
  // The first attempt fails and must leave the task active, so that the second one cancels it and
  // not the queued task. Without a run id, the id of its message identifies it.
  call.cancelHarnessTurn.mockResolvedValueOnce(false);
  expect((await call.tool('cancel_task')).message).toMatch(/could not be stopped/);
  expect((await call.tool('cancel_task')).status).toBe('ok');
  expect(call.cancelHarnessTurn).toHaveBeenLastCalledWith({
    clientUserMessageId: call.turns[0]?.request.clientUserMessageId,
  });

  // The bridge still listens to the cancelled turn, so it can cancel the late run once more, now
  // by run id.
  await call.frames(0, { type: 'run' });
  expect(call.cancelHarnessTurn).toHaveBeenLastCalledWith({ runId: 'run0' });
  expect(call.handOff).not.toHaveBeenCalled();
  await call.clock.pass(300);
  expect(call.turns[1]?.request.message).toBe('Book the boat');
});

test("an operation that the service didn't accept is rolled back and can be tried again", async () => {
  const call = openCall();
  await call.run(APPROVAL);
  call.answerApproval.mockResolvedValue({ ok: false, gone: false });
  // A denial needs no new words from the user, so it goes straight to the service and fails only
  // there.
  expect((await call.tool('respond_to_task', { decision: 'deny' })).message).toMatch(/not delivered/);
  expect(call.status()).toBe('awaiting_approval');

  call.steerRun.mockResolvedValue({ ok: false, gone: true });
  expect((await call.tool('steer_task', { message: 'In blue' })).message).toMatch(/already ended/);
  expect(call.bridge.activeTask.snapshot()?.steers).toEqual([]);
  expect(call.spoken.at(-1)).toMatch(/did NOT reach .* "In blue"/);
});

test.each([
  { error: { requestDispatched: false }, status: undefined, note: 'could not start: No luck.' },
  { error: { httpStatus: 402 }, status: undefined, note: 'could not start: No luck.' },
  { error: { httpStatus: 503 }, status: 'starting', note: 'It may already be running.' },
])('a start that fails with $error', async ({ error, status, note }) => {
  const call = openCall();
  await call.start();
  call.fail(error);
  // After the 503 a run may exist, and as nothing ends the search, the task must still be
  // 'starting' after 70 seconds, without a second note. The other two errors rule out a run, so
  // the task is over.
  await call.clock.pass(70_000);
  expect(call.status()).toBe(status);
  expect(call.spoken).toEqual([expect.stringContaining(note)]);
});

test.each([
  { ensureChatId: () => Promise.reject(new Error()), reason: 'there is no chat to run it in' },
  { ensureChatId: () => new Promise<null>(() => {}), reason: 'it never started' },
])('a start fails because $reason', async ({ ensureChatId, reason }) => {
  const call = openCall({ ensureChatId });
  await call.start();
  // The second chat promise never settles, so only a time limit can end the wait, and 75 seconds
  // are past it.
  await call.clock.pass(75_000);
  expect(call.spoken).toEqual([`The task "Invite the crew" could not start: ${reason}`]);
});

test('a lost connection is reported once, and so is its return', async () => {
  const call = openCall();
  await call.run();
  call.fail({ willRetry: true });
  call.fail({ willRetry: true });
  expect(call.spoken).toEqual([expect.stringContaining('reconnecting to the same run')]);
  expect((await call.tool('get_task_status')).tasks).toMatchObject([{ connection: 'disconnected' }]);
  // The first frame shows that the connection is back. The second finds it connected and adds no
  // note.
  await call.frames(0, { type: 'text' }, { type: 'text' });
  expect(call.silent).toEqual(['Task updates are connected again.']);
});

type Call = ReturnType<typeof openCall>;

// `orders` are the states right after the call has closed. An order whose request is under way
// stays 'accepted', since the service may still start it, while an unsent one is released. A run
// takes its order out of the outbox, so from then on only the second is listed.
test.each<{ when: string; reach: (call: Call) => unknown; orders: string[]; then?: (call: Call) => unknown }>(
  [
    { when: 'the first is being sent', reach: () => {}, orders: ['accepted', 'released'] },
    { when: 'its start was lost', reach: ({ fail }) => fail({}), orders: ['released', 'released'] },
    { when: 'it runs', reach: ({ frames }) => frames(0, { type: 'run' }), orders: ['released'] },
    {
      when: 'it waits for the user',
      reach: ({ frames }) => frames(0, { type: 'run' }, APPROVAL),
      orders: ['released'],
    },
    {
      when: 'it has just ended',
      reach: ({ frames }) => frames(0, { type: 'run' }, { type: 'done' }),
      orders: ['released'],
    },
    {
      when: 'the second is being sent',
      // The 300 ms let the next task start, unlike in the case before, so its request is already
      // under way.
      reach: ({ frames, clock }) => frames(0, { type: 'run' }, { type: 'done' }).then(() => clock.pass(300)),
      orders: ['accepted'],
    },
  ],
)('two orders are $orders if the call ends while $when', async ({ reach, orders }) => {
  const call = openCall();
  await call.start();
  await call.start('Book the boat');
  await reach(call);
  call.bridge.close();
  expect(call.orderStates()).toEqual(orders);

  // The service responds to the requests that were running.
  for (const turn of call.turns.keys()) await call.frames(turn, { type: 'run' });
  // The late responses release the orders that were still 'accepted', so ['accepted', 'released']
  // becomes 'released' twice, and none is dropped.
  expect(call.orderStates()).toEqual(orders.map(() => 'released'));
  expect(call.turns.every(({ isDetached }) => isDetached)).toBe(true);
  expect([call.spoken.length > 1, call.handOff.mock.calls.length > 2]).toEqual([false, false]);
});

test('after a lost start request, the run is found and followed', async () => {
  const call = openCall();
  await call.start();
  call.fail({});
  await call.finishSearch('found');
  // The new turn names the run and so follows it, instead of starting the task a second time.
  expect(call.turns[1]?.request.runId).toBe('found');
  await call.frames(1, { type: 'run' });
  expect([call.status(), call.orderStates()]).toEqual(['running', []]);
  expect(call.silent).toEqual(['Task updates are connected again.']);
});

test.each([
  ['approval', APPROVAL, { type: 'approval_resolved', callId: 'mail' }, 'mail'],
  ['question', QUESTION, { type: 'question_resolved', requestId: 'q' }, 'q'],
  ['end', APPROVAL, { type: 'done' }, 'mail'],
])('a note that a request was settled in the chat replaces the request: %s', async (_, asks, settles, id) => {
  const { run, subjects } = openCall();
  await run(asks, settles);
  // The second note has the subject of the request. If the model hasn't received the request yet,
  // the note takes its place, and the model doesn't ask about something that is settled.
  expect(subjects).toEqual([id, id]);
});

test.each([
  [APPROVAL, { decision: 'allow' }, { type: 'approval_resolved', callId: 'mail' }, 'mail'],
  [QUESTION, { answers: 'Sunday' }, { type: 'question_resolved', requestId: 'q' }, 'q'],
])('a request that was answered by voice is only removed: %j', async (asks, answer, settles, id) => {
  const { run, say, tool, frames, silent, subjects } = openCall();
  await run(asks);
  say('Yes, on Sunday.');
  await tool('respond_to_task', answer);
  await frames(0, settles);
  // The answer came through the model itself, so the note is empty: it replaces an unsent request
  // and tells nothing new.
  expect([silent, subjects]).toEqual([[''], [id, id]]);
});
