/*
 * Drives the GPT engine through its public methods, with a clock moved by hand and fakes for
 * audio, WebRTC, the service and the tasks. The fakes keep the engine's callbacks in `remote`,
 * through which a test plays the other side: the peer, the service's stream or a running task.
 * What the engine sends over the data channel lands in `sent`, and what the fakes hand out is
 * counted until it is released. Tests of a running call begin with `connected`, while those about
 * connecting use `setUp` directly, often held at one step.
 */
import { ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { registerHost } from '@/services/alerts';
import { createStore } from '@/services/createStore';
import type { PeerListener } from '@/services/device/liveAudio/webRtc.types';
import { createTestClock, settle } from '@/testing/testClock';
import { testConversation } from '@/testing/testConversation';
import { createLiveMeters, reconnectingText } from '@/voice/engine/liveVoice';
import type { BridgeOptions } from '@/voice/tasks/bridge/bridge';
import { createGptEngine } from './gptEngine';
import type { DelegationDecision } from './gptLiveApi';
import { type LiveMonitorFrame, parseMonitorFrame } from './monitorFrames';

/**
 * In the order in which `connect` reaches them. The hang-up test below runs once for each entry.
 */
const STEPS = ['audio', 'microphone', 'chat', 'offer', 'ready', 'answer'] as const;
type Step = (typeof STEPS)[number];

function deferred<Value>() {
  // These placeholders only satisfy the compiler. A promise runs its executor at once, so they are
  // replaced before the return spreads them.
  let ends = { resolve: (_: Value) => {}, reject: (_: unknown) => {} };
  const promise = new Promise<Value>((resolve, reject) => {
    ends = { resolve, reject };
  });
  return { promise, ...ends };
}

/** The first attempt stops at the step `pauseAt` until `pausedStep` is settled. */
function setUp(pauseAt?: Step) {
  const clock = createTestClock();
  const pausedStep = deferred<void>();
  let pausesAt = pauseAt;
  async function waitAtStep(step: Step) {
    if (step !== pausesAt) return;
    // Cleared before the wait, so that a second `connect` passes this step while the first attempt
    // is still held there.
    pausesAt = undefined;
    await pausedStep.promise;
  }
  let isMicrophoneOn = true;
  const openResources = new Set<object>();
  // `add` returns the set, which is truthy, so the expression yields the function that releases
  // the resource. The default makes a new object for each call, so two acquisitions are never
  // counted as one, and releasing twice does no harm.
  const acquire = (what: object = {}) => openResources.add(what) && (() => void openResources.delete(what));
  const sent: { type: string; content: string; delegation_id: string | null }[] = [];
  const decisions: ReturnType<typeof deferred<DelegationDecision>>[] = [];
  // The empty casts are replaced when the engine opens its peer and its tasks, so a test may use
  // them only after that step.
  const remote = {
    peer: {} as PeerListener,
    sendFrame: (_: LiveMonitorFrame) => {},
    stream: deferred<void>(),
    output: 0.5,
    acceptsEvents: false,
    tasks: {} as BridgeOptions,
  };
  const runTool = jest.fn(async () => ({ status: 'starting' }));
  const service = {
    endGPTLiveSession: jest.fn(async () => {}),
    postGPTLiveSources: jest.fn(async () => 'Context'),
    postTypedText: jest.fn(async () => 'Context'),
  };

  const engine = createGptEngine(createLiveMeters(), {
    clock,
    createId: () => 'id',
    timezone: () => 'UTC',
    callAudio: {
      enter: () => waitAtStep('audio').then(() => true),
      reassert: async () => {},
      leave: async () => {},
      onInterruption: () => acquire(),
      onRouteChange: () => acquire(),
    },
    loadWebRTC: () => ({
      async requestMicrophone() {
        await waitAtStep('microphone');
        return {
          stop: acquire(),
          setEnabled: (isOn) => {
            isMicrophoneOn = isOn;
          },
          openPeer(_, listener) {
            remote.peer = listener;
            return {
              close: acquire(),
              offer: () => waitAtStep('offer').then(() => 'offer'),
              acceptAnswer: () => waitAtStep('answer'),
              // Gives `false` until events are accepted, and then the new length of `sent`, which
              // is at least 1. The result thus tells a refused event from a sent one.
              send: (text) => remote.acceptsEvents && sent.push(JSON.parse(text)),
              // The output is looked up at each reading, so a test can silence the model by
              // changing `remote.output`. It begins at 0.5, as if the model were talking.
              readLevels: async () => ({ input: 0, output: remote.output }),
              setSpeakerEnabled() {},
            };
          },
        };
      },
    }),
    createTaskBridge(tasks) {
      remote.tasks = tasks;
      return { onCustomToolCall: runTool, activeTask: createStore(null), close: acquire() };
    },
    service: {
      ...service,
      bootstrapLiveChat: () =>
        waitAtStep('chat').then(() => ({ chatId: 'chat', title: 'New Chat', created: true })),
      async openGPTLiveSession(_, onFrame, signal) {
        // The stream counts as open until the engine aborts its signal.
        signal.addEventListener('abort', acquire());
        // Kept before the wait for `ready`, so that a test can send other frames while that step
        // is held.
        remote.sendFrame = onFrame;
        // Built by the real parser, so that the engine gets the frame in the form that the parser
        // gives it.
        const ready = parseMonitorFrame({
          type: 'ready',
          sessionId: 'session',
          chatId: 'chat',
          sdp: 'answer',
          // By the service's clock, which differs widely from the device's.
          startedAt: '2000-01-01T00:00:00Z',
        });
        void waitAtStep('ready').then(() => ready && onFrame(ready));
        // Pending for as long as the stream is open: a test resolves it to end the stream, or
        // rejects it to make the request fail.
        return remote.stream.promise;
      },
      decideGPTLiveDelegation(_, signal) {
        const decision = deferred<DelegationDecision>();
        decisions.push(decision);
        // An aborted decision rejects, as a cancelled request would. If a test resolves it
        // afterwards, that has no effect.
        signal.addEventListener('abort', () => decision.reject(new Error('Request cancelled')));
        return decision.promise;
      },
    },
  });

  const transcribe = (side: 'input' | 'output', delta: string, start_ms: number, end_ms: number) =>
    remote.peer.onMessage(
      JSON.stringify({
        type: `session.${side}_transcript.delta`,
        event_id: `${start_ms}`,
        delta,
        start_ms,
        end_ms,
      }),
    );

  return {
    ...service,
    engine,
    isMicrophoneOn: () => isMicrophoneOn,
    clock,
    pausedStep,
    remote,
    sent,
    runTool,
    decisions,
    // Timers that are still pending count too, so a forgotten deadline shows up just like a
    // microphone that was never stopped.
    countResources: () => openResources.size + clock.timerCount(),
    // `offsetMs` is the delegation's time within the call. With the default of 1000, a word heard
    // at 900 belongs to the request, while one at 2200 is something new.
    delegate: (id: string, offsetMs = 1000) => remote.sendFrame({ type: 'delegation', id, offsetMs }),
    start() {
      // Set first, because the engine sends its waiting events when it hears that the session has
      // started.
      remote.acceptsEvents = true;
      remote.peer.onMessage('{"type":"session.started"}');
    },
    // One word without duration, as only its time matters to these tests.
    hear: (start_ms: number) => transcribe('input', 'So', start_ms, start_ms),
    say: (delta: string, start_ms: number, end_ms: number) => transcribe('output', delta, start_ms, end_ms),
  };
}

async function connected() {
  const call = setUp();
  // `connect` resolves without waiting for the data channel, so the channel and the session are
  // opened by hand afterwards.
  await call.engine.connect();
  call.remote.peer.onChannelOpen();
  call.start();
  return call;
}

test.each(STEPS)(
  'hanging up at the step "%s" releases everything and doesn’t affect the next call',
  async (step) => {
    const { engine, pausedStep, countResources } = setUp(step);
    const connecting = engine.connect();
    await settle();
    await engine.disconnect();
    // The step is still held here, so this returns only because `connect` stops waiting once the
    // call is closed. It must not reject either, since hanging up is no failure.
    await connecting;
    expect(engine.snapshot()).toMatchObject({ connectionState: 'disconnected', error: null });

    await engine.connect();
    const next = engine.snapshot();
    // The first attempt now wakes up beside the second call. `toBe` compares identity, so even a
    // patch that replaced the snapshot by an equal one would be noticed.
    pausedStep.resolve();
    await settle();
    expect(engine.snapshot()).toBe(next);
    // The abandoned attempt must not have freed the engine's slot either, as the second call still
    // holds it.
    await expect(engine.connect()).rejects.toThrow('End the active voice call first.');
    await engine.disconnect();
    expect(countResources()).toBe(0);
  },
);

test('muting before the microphone is open opens it muted', async () => {
  const { engine, pausedStep, isMicrophoneOn } = setUp('microphone');
  const connecting = engine.connect();
  await settle();
  // No microphone exists yet, so only the store can remember this until the step is released.
  engine.toggleMic();
  pausedStep.resolve();
  await connecting;
  expect([engine.snapshot().isMicMuted, isMicrophoneOn()]).toEqual([true, false]);
  engine.toggleMic();
  expect(isMicrophoneOn()).toBe(true);
  // Muted once more before hanging up, to show that the choice doesn't outlive the call.
  engine.toggleMic();
  await engine.disconnect();
  expect(engine.snapshot().isMicMuted).toBe(false);
});

type Call = ReturnType<typeof setUp>;

// Each row holds the step at which the call waits, the text expected both in the store and in the
// rejection, and the way to fail there. The microphone's row rejects with a plain object instead
// of an `Error`. In the row `Busy.`, the service gives its reason before it closes the call, and
// that reason must be the one shown.
test.each<[Step, string, (call: Call) => unknown]>([
  [
    'microphone',
    'Permission denied.',
    ({ pausedStep }) => pausedStep.reject({ message: 'Permission denied.' }),
  ],
  ['offer', 'Could not establish an audio connection.', ({ clock }) => clock.pass(10_000)],
  ['ready', 'Could not start GPT-Live.', ({ remote }) => remote.stream.resolve()],
  ['ready', 'No minutes left.', ({ remote }) => remote.stream.reject(new Error('No minutes left.'))],
  [
    'ready',
    'Busy.',
    ({ remote }) => [
      remote.sendFrame({ type: 'error', error: 'Busy.' }),
      remote.sendFrame({ type: 'closed' }),
    ],
  ],
  [
    'answer',
    'Could not negotiate the voice connection.',
    ({ pausedStep }) => pausedStep.reject(new Error('Bad SDP')),
  ],
])('a failure at the step "%s" says "%s"', async (step, error, fail) => {
  const call = setUp(step);
  // Caught at once, so that the rejection is never unhandled while the test goes on. If `connect`
  // resolved instead, `failure` would be undefined and the comparison would fail.
  const failure = call.engine.connect().catch(({ message }) => message);
  await settle();
  await fail(call);
  expect(await failure).toBe(error);
  expect(call.engine.snapshot()).toMatchObject({ connectionState: 'disconnected', error });
  expect(call.countResources()).toBe(0);
});

const LOST = 'Voice connection lost. Start a new call to continue.';

// The same end of the stream has two meanings: after a `closed` frame the call has simply ended,
// and without one the connection counts as lost.
test.each<[string, string, (call: Call) => unknown]>([
  [
    'the service closes it',
    'The call has ended. Start a new one to continue.',
    ({ remote }) => [remote.sendFrame({ type: 'closed' }), remote.stream.resolve()],
  ],
  ['its stream ends without that', LOST, ({ remote }) => remote.stream.resolve()],
  ['its peer fails', LOST, ({ remote }) => remote.peer.onStateChange('failed')],
])('a call ends when %s', async (_, error, end) => {
  const call = await connected();
  end(call);
  // Gives the closing, part of which is asynchronous, time to finish before the resources are
  // counted.
  await settle();
  expect(call.engine.snapshot()).toMatchObject({ connectionState: 'disconnected', error });
  expect(call.countResources()).toBe(0);
});

test('a call shows as connecting while its connection is interrupted', async () => {
  const { engine, remote, clock } = await connected();
  await clock.pass(1000);
  remote.peer.onStateChange('disconnected');
  expect(reconnectingText(engine.snapshot())).toBe('Reconnecting…');
  remote.peer.onStateChange('connected');
  expect(engine.snapshot().connectionState).toBe('connected');
});

test("a save that the service reports while the call is ending isn't missed", async () => {
  const { engine, remote, sent, endGPTLiveSession } = await connected();
  // The frame arrives from within the request that ends the session, so the engine must go on
  // listening until that request is done.
  endGPTLiveSession.mockImplementation(async () => remote.sendFrame({ type: 'saved', chatId: 'chat' }));
  await engine.disconnect();
  expect(sent).toEqual([{ type: 'session.close' }]);
  // The frame carries only the chat's id. That the chat was newly created is known from the answer
  // to `bootstrapLiveChat`.
  expect(engine.snapshot().lastSavedChat).toMatchObject({ chatId: 'chat', created: true });
});

test("a repeated delegation is handled once, and the task's result is sent back with its id", async () => {
  const { engine, delegate, hear, decisions, runTool, sent } = await connected();
  delegate('d');
  delegate('d');
  // The words that caused the delegation are transcribed late.
  hear(900);
  expect(engine.snapshot().isWaiting).toBe(true);
  // Only the first decision is answered. The whole list of tool calls is compared below, so a
  // second run for the repeated id would fail the test.
  decisions[0]?.resolve({ name: 'start_task', args: { request: 'Invite' } });
  await settle();
  expect(runTool.mock.calls).toEqual([['start_task', { request: 'Invite' }, { callId: 'd' }]]);
  // The result goes out first, as background for the model, and the instruction to speak about it
  // comes last.
  expect(sent[0]).toMatchObject({ type: 'session.thinking.append', delegation_id: 'd' });
  expect(JSON.parse(sent[0]?.content ?? '')).toMatchObject({
    operation: 'start_task',
    result: { status: 'starting' },
  });
  expect(sent.at(-1)?.type).toBe('session.instructions.append');
  expect(engine.snapshot().isWaiting).toBe(false);
});

test('words that are transcribed after a later delegation that they caused don’t abort it either', async () => {
  const { delegate, hear, decisions, runTool } = await connected();
  hear(900);
  delegate('first');
  delegate('second', 9000);
  // A word at 8000 ms comes after the first delegation, at 1000, but before the second, at 9000,
  // so it belongs to the request behind the second. That one has replaced the first, which is why
  // only `decisions[1]` is answered and the tool runs once.
  hear(8000);
  decisions[1]?.resolve({ name: 'start_task', args: {} });
  await settle();
  expect(runTool).toHaveBeenCalledTimes(1);
});

test('a task searches the same sources as a typed message', async () => {
  const { engine, remote } = await connected();
  const conversation = testConversation({ selectedMeetings: [ALL_MEETINGS_SENTINEL] }, 'own', 'shared');
  const [own, shared] = conversation.selectedProjects;
  // The condition is there for the compiler. If a project were missing, the conversation would
  // stay unchanged and the expectation below would fail.
  if (own && shared)
    engine.setConversation({ ...conversation, selectedProjects: [own, { ...shared, isCommunity: true }] });
  // A community project goes into a list of its own. The entry that stands for all meetings must
  // not be passed on as if it were a meeting's id, so no ids are given at all.
  expect(remote.tasks.getContext?.()).toMatchObject({
    selectedProjectIds: ['own'],
    communityContextIds: ['shared'],
    selectedMeetingIds: undefined,
  });
});

/**
 * Beginnings or parts of the messages, in the order in which they are sent: first the evidence,
 * then the request to speak. The test compares with this very array, so a row that expects a
 * result must use the constant and not a copy.
 */
const FOUND = ['Retrieved evidence', 'The lookup evidence'];
const ABANDONED = ['Nothing was looked up'];

// The delegation is made at 1000 ms. Setting a new conversation object with the same sources must
// not count as a change, whereas other sources or a word at 2200 make the lookup stale. After 22
// seconds the user is still waiting, so the model is asked to say that it took too long instead of
// being told quietly that nothing was done.
test.each<[string, string[], (call: Call) => unknown]>([
  ['nothing happens', FOUND, () => {}],
  ['the same sources are set again', FOUND, ({ engine }) => engine.setConversation(testConversation({}))],
  ['other sources are chosen', ABANDONED, ({ engine }) => engine.setConversation(testConversation({}, 'p'))],
  ['the user speaks again', ABANDONED, ({ hear }) => hear(2200)],
  ['22 seconds pass', ['That lookup took'], ({ clock }) => clock.pass(22_000)],
])('when %s during a lookup, the model is told %j', async (_, told, meanwhile) => {
  const call = await connected();
  call.delegate('d');
  await meanwhile(call);
  call.decisions[0]?.resolve({
    name: 'lookup_result',
    args: { sourceText: 'Tides', citations: [], retrievedContext: 'High at six' },
  });
  await settle();
  const { turns, isWaiting } = call.engine.snapshot();
  expect(turns.some(({ transcript }) => transcript === 'Lookup sources')).toBe(told === FOUND);
  // The complete list is compared, so an abandoned lookup must not send its evidence in addition.
  expect(call.sent.map(({ content }) => content)).toEqual(told.map((text) => expect.stringContaining(text)));
  expect(isWaiting).toBe(false);
});

test.each<[string, (call: Call) => unknown]>([
  ['has started', ({ start }) => start()],
  [
    'has been open for a second',
    async ({ remote, clock }) => {
      // `session.started` never comes in this row. The events are sent all the same once the wait
      // has run out.
      remote.acceptsEvents = true;
      await clock.pass(1000);
    },
  ],
])('events wait until the session %s', async (_, start) => {
  const call = setUp();
  const { engine, remote, sent } = call;
  await engine.connect();
  // The data channel isn't open yet, so whatever these calls send has to wait. The expectation
  // below shows that it later goes out in the order in which it was asked for.
  await engine.sendText('Hello');
  await engine.addContext({ projectIds: ['new'], meetingIds: [] });
  remote.peer.onChannelOpen();
  remote.tasks.announceOperationalEvent('The mail is sent.');
  await start(call);
  expect(sent.map(({ content }) => content)).toEqual([
    'Context',
    'Respond to the latest typed user message.',
    expect.stringContaining('Selected source context has changed.'),
    expect.stringContaining('The mail is sent.'),
  ]);
});

test('a typed text counts as sent once the service has it, and otherwise shows an alert', async () => {
  const { engine, postTypedText } = await connected();
  const titles: string[] = [];
  const stopAlerts = registerHost(({ title }) => titles.push(title));
  postTypedText.mockRejectedValueOnce(new Error('Offline'));
  // The elements are evaluated in order: the first text meets the one rejection set up above, and
  // the second gets through. Only the second becomes a turn.
  expect([await engine.sendText('Hello'), await engine.sendText('Hello')]).toEqual([false, true]);
  expect(engine.snapshot().turns).toHaveLength(1);
  await engine.disconnect();
  // Without a call the text is refused with `false` but without an alert, so `titles` still holds
  // just the one from the failed request.
  expect(await engine.sendText('Hello')).toBe(false);
  stopAlerts();
  expect(titles).toEqual(['Could not send text to voice.']);
});

test('a text that interrupts the model is shown between the old answer and the new one', async () => {
  const { engine, clock, say } = await connected();
  say('Once', 0, 400);
  await clock.pass(500);
  // Typed at 500 ms. The words ` upon` are reported at 1000 but began at 410, so they still join
  // `Once`, while `Very well.` begins at 1100 and opens a turn below the text.
  engine.sendText('Enough');
  await clock.pass(500);
  // These words were already on their way.
  say(' upon', 410, 700);
  say('Very well.', 1100, 1500);
  expect(engine.snapshot().turns.map(({ transcript }) => transcript)).toEqual([
    'Once upon',
    'Enough',
    'Very well.',
  ]);
});

test('an added source is sent together with the earlier ones', async () => {
  const { engine, postGPTLiveSources } = await connected();
  engine.setConversation(testConversation({}, 'old', 'new'));
  // Only the new project is named here, yet the request must carry the whole selection of the
  // conversation.
  await engine.addContext({ projectIds: ['new'], meetingIds: [] });
  expect(postGPTLiveSources).toHaveBeenCalledWith(expect.objectContaining({ projectIds: ['old', 'new'] }));
});

test('hanging up ends a call at once, and the next can begin while the service is still ending it', async () => {
  const { engine, endGPTLiveSession, remote } = await connected();
  const ending = deferred<void>();
  // Holds only the first call's ending, so that the second call can be hung up normally.
  endGPTLiveSession.mockReturnValueOnce(ending.promise);
  // The next `connect` replaces `remote.sendFrame`, so the first call's sender is kept for the
  // late frame.
  const { sendFrame } = remote;
  engine.updateSettings({ attachments: [{} as never] });
  // Not awaited: the expectation that follows shows that the store is already reset before the
  // service has answered.
  const hungUp = engine.disconnect();
  expect(engine.snapshot()).toMatchObject({
    connectionState: 'disconnected',
    isMicActive: false,
    settings: { attachments: [] },
  });
  await engine.connect();
  // Belongs to the call that was hung up. The save is still recorded, marked as late, and the new
  // call stays connected.
  sendFrame({ type: 'saved', chatId: 'chat' });
  ending.resolve();
  await hungUp;
  expect(engine.snapshot()).toMatchObject({ connectionState: 'connected', lastSavedChat: { isLate: true } });
});

test("a task's request waits until the model is silent, and is dropped if it was answered in the chat", async () => {
  const { clock, remote, sent } = await connected();
  // Gives the meters time to notice the output of 0.5, so that the model counts as speaking.
  await clock.pass(300);
  const onSent = jest.fn();
  remote.tasks.announceOperationalEvent('May I send it?', 'mail', onSent);
  remote.tasks.announceOperationalEvent('Which day?', 'day', onSent);
  // Has the same subject as the first announcement, which is therefore dropped from the queue,
  // while `day` stays. The context itself doesn't wait for silence.
  remote.tasks.addOperationalContext('The mail is settled.', 'mail');
  expect(sent.map(({ content }) => content)).toEqual(['The mail is settled.']);
  expect(onSent).not.toHaveBeenCalled();
  remote.output = 0;
  await clock.pass(1200);
  // Both announcements share this callback, so a single call also shows that the dropped one was
  // never reported as sent.
  expect(onSent).toHaveBeenCalledTimes(1);
  expect(sent.slice(1).map(({ content }) => content)).toEqual([expect.stringContaining('Which day?')]);
});

test('while the speaker is off, the model never shows as speaking', async () => {
  const { engine, clock } = await connected();
  await clock.pass(1000);
  expect(engine.snapshot()).toMatchObject({ isModelSpeaking: true, sessionElapsed: 1 });
  // The output level stays at 0.5, so only the muted speaker can explain the change.
  engine.toggleMute();
  await clock.pass(200);
  expect(engine.snapshot().isModelSpeaking).toBe(false);
});

test('a pause between two words still counts as speaking, unless the user has interrupted', async () => {
  const { engine, remote, clock } = await connected();
  const isSpeakingAfter = async (silentMs: number) => {
    remote.output = 0;
    await clock.pass(silentMs);
    return engine.snapshot().isModelSpeaking;
  };
  await clock.pass(300);
  // The silences add up: after 600 ms it is still a pause between words, but after 1200 ms the
  // model has stopped.
  expect(await isSpeakingAfter(600)).toBe(true);
  expect(await isSpeakingAfter(600)).toBe(false);

  remote.output = 0.5;
  await clock.pass(300);
  engine.tapToInterrupt();
  // After an interruption, 200 ms of silence are enough, far less than the pause allowed above.
  expect(await isSpeakingAfter(200)).toBe(false);
  // The next reply may have pauses again.
  await clock.pass(1000);
  remote.output = 0.5;
  await clock.pass(300);
  expect(await isSpeakingAfter(600)).toBe(true);
});

// Both outcomes must lead to exactly one spoken message. A question is wrapped in a request to say
// it, while the text of an error follows a direction about the reply's language.
test.each<[string, (decision: Call['decisions'][number]) => void, RegExp]>([
  [
    'a question back',
    ({ resolve }) => resolve({ name: 'clarify', args: { message: 'Which pier?' } }),
    /^Say this .*: Which pier\?$/,
  ],
  ['a failed decision', ({ reject }) => reject(new Error('No credit.')), /^\(Direction.*\) No credit\.$/],
])('%s is said to the user', async (_, decide, words) => {
  const { delegate, decisions, sent } = await connected();
  delegate('d');
  decisions.forEach(decide);
  await settle();
  expect(sent).toMatchObject([{ type: 'session.commentary.append', content: expect.stringMatching(words) }]);
});

test('a notice from the service is shown, and the call goes on', async () => {
  const { engine, remote } = await connected();
  remote.sendFrame({ type: 'notice', message: 'One minute is left.' });
  // A notice uses the same field as a failure, so a filled `error` doesn't by itself mean that the
  // call has ended.
  expect(engine.snapshot()).toMatchObject({ connectionState: 'connected', error: 'One minute is left.' });
});

test('the service learns of a context that was selected while the call was connecting', async () => {
  const { engine, pausedStep, postGPTLiveSources } = setUp('ready');
  const connecting = engine.connect();
  await settle();
  // The request that opens the session has already gone out without this project, as the pause
  // lies in the answer to it.
  engine.setConversation(testConversation({}, 'boats'));
  // Awaited only after the step is released, because until then the call isn't connected.
  const added = engine.addContext({ projectIds: ['boats'] });
  pausedStep.resolve();
  await connecting;
  await added;
  expect(postGPTLiveSources).toHaveBeenCalledWith(expect.objectContaining({ projectIds: ['boats'] }));
  await engine.disconnect();
});
