/*
 * Runs whole calls against a simulated device and service, from connecting through reconnects to
 * saving. `createTestGeminiCall` supplies the engine, a clock that moves only when told to, gates
 * that delay or refuse a single step, and `seen`, a record of what the engine has opened, sent and
 * saved. A typical test drives the engine and the server's messages, lets time pass, and then
 * compares the snapshot and the record. Many end by checking that no socket, microphone, player or
 * timer is left.
 */
import { createUserSafeApiError } from '@/services/apiErrors';
import { createStore } from '@/services/createStore';
import { settle } from '@/testing/testClock';
import { testConversation } from '@/testing/testConversation';
import { createTestGeminiCall } from '@/testing/testGeminiCall';
import { newTask } from '@/voice/tasks/machine/bridgeState';
import type { VoiceTask } from '@/voice/tasks/voiceTask';

beforeEach(() => {
  // Failures are provoked on purpose here, so their warnings would only clutter the output.
  for (const level of ['warn', 'error'] as const) jest.spyOn(console, level).mockImplementation(() => {});
});

async function startCall() {
  const call = createTestGeminiCall();
  await call.engine.connect();
  return call;
}

/**
 * Lets 300 ms pass first, so that what closes with a short delay is gone too. Counting the timers
 * also finds a forgotten interval that no open device would reveal.
 */
async function expectAllReleased({ seen, clock }: ReturnType<typeof createTestGeminiCall>) {
  await clock.pass(300);
  const open = seen.sockets.filter(({ isClosed }) => !isClosed);
  expect([open.length, seen.microphones.size, seen.players.size, clock.timerCount()]).toEqual([0, 0, 0, 0]);
}

test("the first words create the call's chat, the call is saved into it, and nothing keeps running", async () => {
  const call = await startCall();
  const { engine, seen, clock, receive } = call;
  expect(call.socket().url).toBe('wss://live.test/v1beta/talk?key=secret');
  call.speak();
  receive({ serverContent: { inputTranscription: { text: ' Ahoy ' } } });
  call.modelSays('Hello');
  call.modelSays(' there.');
  receive({ usageMetadata: { totalTokenCount: 7, promptTokenCount: 5 } });
  // The later count of 0 must not replace the 5 from before: the save below expects 5 prompt
  // tokens, but the newer total of 9.
  receive({ usageMetadata: { totalTokenCount: 9, promptTokenCount: 0 } });
  // These 8000 ms become the 8 seconds of the saved session.
  await clock.pass(8000);
  expect(seen.sent.at(-1)?.realtimeInput?.audio?.data).toBe('');
  expect(engine.snapshot().lastBootstrappedChat).toMatchObject({
    title: 'New Chat',
    initialTranscript: 'Ahoy',
  });

  // Two simultaneous calls must share one ending, hence the single save and the single ended
  // session below.
  await Promise.all([engine.disconnect(), engine.disconnect()]);
  // The two pieces of the reply become one turn, and the lengths of their sound add up to 400 ms.
  expect(seen.saves).toMatchObject([
    {
      chatId: 'chat-1',
      sessionId: 'session-1',
      promptTokens: 5,
      totalTokens: 9,
      sessionDurationSeconds: 8,
      turns: [
        { role: 'user', transcript: 'Ahoy', durationMs: expect.closeTo(100, 0) },
        { role: 'model', transcript: 'Hello there.', durationMs: 400 },
      ],
    },
  ]);
  expect(engine.snapshot()).toMatchObject({ turns: [], lastSavedChat: { chatId: 'chat-1' } });
  expect(seen.ended).toEqual(['session-1']);
  await expectAllReleased(call);
});

test.each(['token', 'setup', 'audio', 'microphone'] as const)(
  "an attempt that is replaced while it waits for the %s releases what it has opened, and doesn't affect the next call",
  async (step) => {
    const call = createTestGeminiCall();
    const { engine, seen, gates } = call;
    // Holds the first attempt at this step until `release` is called, long after the attempt has
    // been given up.
    const release = call.block(step);
    const first = engine.connect();
    await settle();
    await engine.disconnect();
    // Opens the gate for the second attempt only. The first is already waiting and stays held.
    gates[step] = undefined;
    await engine.connect();
    const running = engine.snapshot();

    await release();
    await first;
    // Compares by identity: the late first attempt must not patch the state at all, not even with
    // equal values.
    expect(engine.snapshot()).toBe(running);
    // One session has ended and one microphone is open, so the abandoned attempt has left nothing
    // behind and the second still runs.
    expect([running.connectionState, seen.ended, seen.microphones.size]).toEqual([
      'connected',
      ['session-1'],
      1,
    ]);
    await engine.disconnect();
    await expectAllReleased(call);
  },
);

const never = () => new Promise(() => {});
/**
 * Creates the rejected promise only when the gate is reached, so there is no unhandled rejection
 * before that.
 */
const refuse = (error: Error) => () => Promise.reject(error);

// Without a token there is no session to end, hence the empty list. A message marked as safe for
// users is shown as it is, while "Denied" gives way to a general text.
test.each([
  [
    'token',
    refuse(createUserSafeApiError({ message: 'No minutes left', code: null })),
    'No minutes left',
    [],
  ],
  ['setup', never, 'Could not connect. Please try again.', ['session-1']],
  ['microphone', refuse(new Error('Denied')), 'Could not connect. Please try again.', ['session-1']],
] as const)('a failure of the %s ends the call with an error', async (step, gate, error, ended) => {
  const call = createTestGeminiCall();
  call.gates[step] = gate;
  // Both must run together: with a setup that never completes, `connect` only settles once the
  // clock has reached its time limit.
  await Promise.all([call.engine.connect(), call.clock.pass(15_000)]);
  expect(call.engine.snapshot()).toMatchObject({ connectionState: 'error', error });
  expect(call.seen.ended).toEqual(ended);
  // The lock screen has to show the failure before the activity finishes, or the user would miss
  // the reason.
  expect(call.seen.activity.slice(-2)).toMatchObject([{ status: 'failed', errorText: error }, 'finished']);
  await expectAllReleased(call);
});

test('mute switches, tasks and notes survive a reconnect with a failed attempt', async () => {
  const call = await startCall();
  const { engine, seen, clock, gates } = call;
  const states = new Set<string>();
  // Provides the handle without which a lost connection would end the call.
  call.allowResuming();
  engine.toggleMic();
  engine.toggleMute();
  engine.addOperationalContext('Step two is done');
  gates.token = refuse(new Error('Offline'));
  call.drop();
  engine.subscribe(() => states.add(engine.snapshot().connectionState));
  // The first attempt comes 500 ms after the drop and fails. The gate then opens, and the second,
  // at 1500 ms, succeeds.
  await clock.pass(600);
  gates.token = undefined;
  await clock.pass(1500);

  // A set keeps the order of first appearance, so this also shows that the failed attempt caused
  // no "error" or "disconnected" in between.
  expect([...states]).toEqual(['connecting', 'connected']);
  expect(seen.sent.findLast(({ setup }) => setup)?.setup?.sessionResumption).toEqual({ handle: 'handle' });
  expect(call.speak()).toBe(false);
  expect(call.notes()).toEqual([expect.stringContaining('Step two is done')]);
  call.modelSays('Hello');
  // The reply is played at volume 0, as the output is still muted. The one task bridge has
  // outlived the link, and the elapsed time counts on: 600 + 1500 ms give 2 full seconds.
  expect([seen.played, seen.bridges, engine.snapshot().sessionElapsed]).toEqual([[0], 1, 2]);
});

// The waits double from 500 ms up to 8000: 500, then 1000 more is 1500, then 3500, 7500, 15,500
// and 23,500. An attempt that hangs adds 8000 ms to the next wait, so the second comes at 500 +
// 8000 + 1000 = 9500 and the third at 19,500. A go-away allows three attempts, a drop six.
test.each([
  ['go-away', refuse(new Error('Offline')), [500, 1500, 3500]],
  ['drop', refuse(new Error('Offline')), [500, 1500, 3500, 7500, 15_500, 23_500]],
  ['go-away', never, [500, 9500, 19_500]],
])(
  'after a %s, the number of attempts is limited, and then the call is saved',
  async (cause, gate, times) => {
    const call = await startCall();
    const { engine, seen, clock } = call;
    call.allowResuming();
    // Gives the call a turn, so that there is something to save.
    engine.sendText('Ahoy');
    const tried: number[] = [];
    // Set after the call has started, so the first token request isn't counted.
    call.gates.token = () => {
      tried.push(clock.now());
      return gate();
    };
    if (cause === 'drop') call.drop();
    else {
      // A go-away takes effect a little later than a drop. Counting from after these 100 ms makes
      // the times of both comparable.
      call.receive({ goAway: {} });
      await clock.pass(100);
    }
    const start = clock.now();
    // Goes well past the last expected attempt, so that one too many would show up.
    await clock.pass(30_000);

    expect(tried.map((at) => at - start)).toEqual(times);
    expect(engine.snapshot()).toMatchObject({
      connectionState: 'disconnected',
      error: 'Could not reconnect. Please try again.',
    });
    expect([seen.saves.map(({ sessionId }) => sessionId), seen.ended]).toEqual([
      ['session-1'],
      ['session-1'],
    ]);
    await expectAllReleased(call);
  },
);

// Code 1000 is the normal end of a WebSocket and shows no error; 1006 means that it broke off
// without a closing message.
test.each([
  [1000, null],
  [1006, 'Connection lost. Check your network.'],
  ['go-away', 'Live session expired. Reconnect to continue.'],
])('without a resumption handle, %s ends the call', async (ending, error) => {
  const call = await startCall();
  if (typeof ending === 'number') call.drop(ending);
  else call.receive({ goAway: {} });
  await call.clock.pass(100);
  expect(call.engine.snapshot()).toMatchObject({ connectionState: 'disconnected', error });
  await expectAllReleased(call);
});

test('a connection that hangs with an open socket is replaced once the user speaks', async () => {
  const { engine, network, clock, speak, allowResuming, seen } = await startCall();
  const states: string[] = [];
  engine.subscribe(() => states.push(engine.snapshot().connectionState));
  // Returns how many sockets have been opened so far, and whether the call has been reconnecting
  // at any time since the subscription.
  const speakOnce = async () => {
    speak();
    await clock.pass(3000);
    return [seen.sockets.length, states.includes('connecting')];
  };
  allowResuming();
  await clock.pass(3000);
  // The server may not react to a sound that isn't speech.
  expect(await speakOnce()).toEqual([1, false]);
  network.isUp = false;
  // Silence alone must not cause a replacement, even though the network is down: there is still
  // one socket afterwards.
  await clock.pass(5000);
  expect(seen.sockets).toHaveLength(1);
  // Now the call is reconnecting, but it opens no second socket while the service can't be
  // reached.
  expect(await speakOnce()).toEqual([1, true]);
  // As long as in a tunnel.
  await clock.pass(50_000);
  network.isUp = true;
  await clock.pass(1000);
  expect([engine.snapshot().connectionState, seen.sockets.length]).toEqual(['connected', 2]);
});

test('after an offline moment, the connection is replaced in the next pause, and only once', async () => {
  const { clock, speak, allowResuming, seen, listeners } = await startCall();
  allowResuming();
  await clock.pass(3000);
  speak();
  listeners.backOnline();
  // Without a transcript, the user's phase ends after 2500 ms of silence. At 2000 ms there is no
  // pause yet, so the old socket must still be in use.
  await clock.pass(2000);
  expect(seen.sockets).toHaveLength(1);
  // Leaves time for a second replacement, which must not come.
  await clock.pass(20_000);
  expect(seen.sockets).toHaveLength(2);
});

test("one lost answer of the service doesn't end the connection, and neither does a running tool", async () => {
  // The first check fails and the second succeeds. Any further one would get false from the
  // fallback, so a check during the running tool would count against the connection.
  const answers = [false, true];
  const { engine, clock, speak, allowResuming, receive, seen } = createTestGeminiCall({
    isServiceReachable: async () => answers.shift() ?? false,
  });
  await engine.connect({
    // Never settles, so the tool is still running when the test ends.
    onCustomToolCall: () => new Promise(() => {}),
    customFunctionDeclarations: [{ name: 'look' }],
  });
  allowResuming();
  speak();
  await clock.pass(2500);
  // The empty list proves that both answers were asked for, and so that the failed check was
  // repeated before anything was replaced.
  expect([answers, seen.sockets.length]).toEqual([[], 1]);

  receive({ serverContent: { inputTranscription: { text: 'Look it up.' } } });
  receive({ toolCall: { functionCalls: [{ id: '1', name: 'look', args: {} }] } });
  await clock.pass(10_000);
  expect([engine.snapshot().connectionState, seen.sockets.length]).toEqual(['connected', 1]);
});

test('a call is saved only once, even if a listener ends it again', async () => {
  const { engine, seen, modelSays } = createTestGeminiCall();
  await engine.connect();
  modelSays('Hello');
  const stop = engine.subscribe(() => {
    // Unsubscribes first, because the second `disconnect` may change the state and would otherwise
    // call this listener again.
    stop();
    void engine.disconnect();
  });
  await engine.disconnect();
  // Nobody awaits the listener's own `disconnect`, so its work gets time to finish here.
  await settle();
  expect([seen.saves.length, seen.ended.length]).toEqual([1, 1]);
});

test("a slow save doesn't remove the turns or change the chat of the next call", async () => {
  const { engine, block, seen } = await startCall();
  engine.sendText('First');
  const release = block('save');
  // Isn't awaited: the save hangs at the gate while the next call begins in another chat.
  void engine.disconnect();
  engine.setConversation(testConversation({ visit: 2, chatId: 'other' }));
  await engine.connect();
  engine.sendText('Second');
  await release();
  expect(seen.saves[0]?.chatId).toBe('chat-1');
  // The first call's save is reported as late, and neither its turns nor its chat replace those of
  // the second call.
  expect(engine.snapshot()).toMatchObject({
    sessionChatId: 'other',
    turns: [{ transcript: 'Second' }],
    lastSavedChat: { isLate: true },
  });
});

// The visit number identifies a conversation. In the second case, visit 1 gets its chat during the
// call, and the call adopts it. In the third, the call began in visit 0, so the chat of visit 1
// isn't its own and it creates "chat-1".
test.each([
  ['that it began in', { visit: 1, chatId: 'ours' }, 'ours'],
  ['that its new conversation got meanwhile', { visit: 1, chatId: null }, 'ours'],
  ['that it creates, if there was none', { visit: 0, chatId: null }, 'chat-1'],
])('a call keeps the chat %s, wherever the user goes', async (_case, start, expected) => {
  const { engine, seen } = createTestGeminiCall();
  engine.setConversation(testConversation(start));
  await engine.connect();
  engine.setConversation(testConversation({ visit: 1, chatId: 'ours' }));
  engine.setConversation(testConversation({ visit: 2 }));
  // Spoken to the call while another conversation is on screen; these words must not go there.
  engine.sendText('Ahoy');
  await settle();
  engine.setConversation(testConversation({ visit: 3, chatId: 'other' }));
  await engine.disconnect();
  expect(seen.saves[0]?.chatId).toBe(expected);
});

test('the conversation is stored after each turn, and again with the chat that its first words create', async () => {
  const { engine, seen, modelSays, modelEnds } = await startCall();
  const latest = () => seen.kept.at(-1);
  engine.sendText('Ahoy');
  // Creating the chat takes a few asynchronous steps, and only then can the turns be stored with
  // its id.
  await settle();
  expect(latest()).toMatchObject({ chatId: 'chat-1', turns: [{ transcript: 'Ahoy' }] });
  modelSays('Hello');
  modelEnds();
  await settle();
  expect(latest()).toMatchObject({
    chatId: 'chat-1',
    turns: [{ transcript: 'Ahoy' }, { transcript: 'Hello' }],
  });
});

test('words that arrive after the beginning of the answer are stored before it has ended', async () => {
  const { receive, seen, speak, modelSays } = await startCall();
  const hear = (text: string) => receive({ serverContent: { inputTranscription: { text } } });
  speak();
  hear('What is');
  // The beginning of the reply finishes the user's turn, but the rest of the transcript is still
  // on its way.
  modelSays('It is');
  await settle();
  hear(' the tide?');
  await settle();
  // `modelEnds` hasn't been called, so the late words can't have been stored by the end of the
  // reply.
  expect(seen.kept.at(-1)?.turns[0]?.transcript).toBe('What is the tide?');
});

test("the service chooses the voice unless the user has; after the call, the profile's voice returns", async () => {
  const { engine, seen, profileVoice } = createTestGeminiCall();
  const voices: string[] = [];
  profileVoice.set('Puck');
  // Both rounds use the same engine. In the first, the request names no voice, the service picks
  // "Kore", and "Puck" returns afterwards. In the second, "Leda" is requested and stays.
  for (const prepare of [() => {}, () => engine.updateSettings({ voice: 'Leda' })]) {
    prepare();
    await engine.connect();
    voices.push(engine.snapshot().settings.voice);
    await engine.disconnect();
    voices.push(engine.snapshot().settings.voice);
  }
  expect(seen.requests.map(({ voice }) => voice)).toEqual([undefined, 'Leda']);
  expect(voices).toEqual(['Kore', 'Puck', 'Leda', 'Leda']);
});

test.each([false, true])(
  'after a phone call, the microphone is as the user had set it (muted: %s)',
  async (isMuted) => {
    const { engine, listeners } = await startCall();
    if (isMuted) engine.toggleMic();
    listeners.interruption('began');
    // During the phone call the microphone shows as muted in both cases, so the user's own setting
    // has to be remembered apart from this.
    expect(engine.snapshot().isMicMuted).toBe(true);
    listeners.interruption('ended');
    expect(engine.snapshot().isMicMuted).toBe(isMuted);
  },
);

test('the microphone is restarted after an interruption or when it was unplugged, and shows as muted if that fails', async () => {
  const { engine, listeners, seen, gates, speak } = await startCall();
  // `seen.microphones` holds the open streams, so comparing them by identity shows whether one was
  // really replaced.
  const [before] = seen.microphones;
  listeners.interruption('began');
  listeners.interruption('ended');
  await settle();
  const [after, ...others] = seen.microphones;
  expect([after === before, others, engine.snapshot().isMicMuted]).toEqual([false, [], false]);

  // Only a stream that has already delivered sound is restarted after an error, which keeps a
  // broken device from being reopened forever.
  speak();
  after?.onError(new Error('Unplugged'));
  await settle();
  const [next] = seen.microphones;
  expect([next === after, engine.snapshot().isMicMuted]).toEqual([false, false]);
  // This one fails before it has sent any sound, so it isn't restarted until the user unmutes.
  next?.onError(new Error('Broken'));
  await settle();
  // The failed stream is still held but shows as muted, so that the user has a way to try again:
  // unmuting below replaces it.
  expect([seen.microphones.has(next as never), engine.snapshot().isMicMuted]).toEqual([true, true]);
  engine.toggleMic();
  await settle();
  expect([seen.microphones.has(next as never), engine.snapshot().isMicMuted]).toEqual([false, false]);

  // Two interruptions without a pause between them start overlapping restarts, and still just one
  // stream may remain open.
  for (const phase of ['began', 'ended', 'began', 'ended'] as const) listeners.interruption(phase);
  await settle();
  expect(seen.microphones.size).toBe(1);

  // Now reopening fails altogether: no stream is left, and the state must say so by showing the
  // microphone as muted.
  gates.microphone = refuse(new Error('Still taken'));
  listeners.interruption('began');
  listeners.interruption('ended');
  await settle();
  expect([seen.microphones.size, engine.snapshot().isMicMuted]).toEqual([0, true]);
  gates.microphone = undefined;
  engine.toggleMic();
  await settle();
  expect([seen.microphones.size, engine.snapshot().isMicMuted]).toEqual([1, false]);
});

test('before the server closes the connection, the call waits for a pause within the time left', async () => {
  const call = await startCall();
  call.allowResuming();
  const renewedAfter = async (speechMs: number, answersAt?: number) => {
    call.modelSays('Once upon a time', speechMs);
    call.modelEnds();
    call.receive({ goAway: { timeLeft: '20s' } });
    const start = call.clock.now();
    // Goes in steps of 100 ms to find the moment at which the call leaves "connected".
    while (call.engine.snapshot().connectionState === 'connected') {
      await call.clock.pass(100);
      // A new link would miss the beginning of the user's answer.
      if (call.clock.now() - start === answersAt) expect(call.speak()).toBe(true);
    }
    const waited = call.clock.now() - start;
    // Lets the reconnect finish before the next measurement.
    await call.clock.pass(3000);
    return waited;
  };
  // The link is replaced after 3000 ms of quiet. Speech of 4000 ms gives 7000. With an answer at
  // 6000, the user's phase lasts 2500 ms more, so 6000 + 2500 + 3000 = 11,500. Speech of 60
  // seconds leaves no pause, so the call stops waiting one second before the 20 are over.
  expect([await renewedAfter(4000), await renewedAfter(4000, 6000), await renewedAfter(60_000)]).toEqual([
    7000, 11_500, 19_000,
  ]);
  // Only the third reply was cut off, so there is a single note about it.
  expect(call.notes()).toEqual([expect.stringContaining('in the middle of your last answer')]);
});

// The 20 loud chunks arrive with the 3 quiet ones just before them, so the first word isn't
// clipped. After 50, the held sound is given up as a whole.
test.each([
  ['what the user begins to say', 20, 23],
  ['nothing if the user has spoken for so long that they will repeat it', 50, 0],
  ['no silence', 0, 0],
])('a connection that replaces another in a pause gets %s meanwhile', async (_what, spoken, sent) => {
  const call = await startCall();
  call.allowResuming();
  call.receive({ goAway: { timeLeft: '20s' } });
  // Keeps the call between two links while the microphone goes on recording.
  const release = call.block('token');
  await call.clock.pass(1000);
  expect(call.engine.snapshot().connectionState).toBe('connecting');
  const before = call.seen.sent.length;
  // Quiet chunks come first. They must not fill the store or be sent as silence.
  for (let chunk = 0; chunk < 30; chunk++) call.speak(0.001);
  for (let chunk = 0; chunk < spoken; chunk++) call.speak();
  await release();
  await settle();
  const sounds = call.seen.sent.slice(before).filter(({ realtimeInput }) => realtimeInput?.audio);
  expect([call.engine.snapshot().connectionState, sounds.length]).toEqual(['connected', sent]);
  // Once the held sound is delivered, the microphone sends directly again.
  expect(call.speak()).toBe(true);
  await call.engine.disconnect();
  await expectAllReleased(call);
});

test('after a reconnect, unanswered texts are sent again as one, and shown only once', async () => {
  const { engine, seen, allowResuming, drop, clock } = await startCall();
  allowResuming();
  engine.sendText('When is high tide?');
  engine.sendText('And low tide?');
  drop();
  await clock.pass(1000);
  // The first two entries went over the old link. The third is what the new one gets: both texts,
  // joined by a line break.
  expect(seen.sent.flatMap(({ realtimeInput }) => realtimeInput?.text ?? [])).toEqual([
    'When is high tide?',
    'And low tide?',
    'When is high tide?\nAnd low tide?',
  ]);
  // Sending the words again must not add a turn to the two on screen.
  expect(engine.snapshot().turns).toHaveLength(2);
});

test('if a task may have been started for the words that are sent again, the model is told to check that', async () => {
  const activeTask = createStore<VoiceTask | null>(null);
  const call = createTestGeminiCall({
    createTaskBridge: () => ({
      onCustomToolCall: async () => ({ status: 'accepted' }),
      activeTask,
      close: () => {},
    }),
  });
  await call.engine.connect();
  call.allowResuming();
  call.engine.sendText('Send Anna the report');
  // The task appears after the text and before the drop, so it may belong to exactly the words
  // that are about to be repeated.
  activeTask.set(
    newTask('t1', 0, { title: 'Report', request: 'Report', origin: 'voice', status: 'starting' }),
  );
  call.drop();
  await call.clock.pass(1000);
  expect(call.notes()).toEqual([expect.stringContaining('get_task_status')]);
});

test('typed texts are saved word for word, even if they repeat earlier ones', async () => {
  const { engine, seen } = await startCall();
  for (const text of ['I play the piano', 'No', 'No', 'No.']) engine.sendText(text);
  await engine.disconnect();
  // Texts without a reply in between form one turn. Transcripts may overlap, but typed repetitions
  // are deliberate, so "No" has to appear three times.
  expect(seen.saves[0]?.turns).toMatchObject([{ transcript: 'I play the piano No No No.' }]);
});

test('sources for which the model has no search get one in the next pause, and only once', async () => {
  const { engine, seen, allowResuming, clock } = await startCall();
  allowResuming();
  // The test's service only offers a search in meetings.
  for (const [id, count] of [
    ['boats', 2],
    ['tides', 3],
  ] as const) {
    engine.setConversation(testConversation({}, id));
    await engine.addContext({ projectIds: [id] });
    // Long enough for several pauses. The new session has no search for these sources either, so
    // without a limit the call would reconnect again and again.
    await clock.pass(20_000);
    expect(seen.requests).toHaveLength(count);
    expect(seen.requests.at(-1)?.projectIds).toEqual([id]);
  }
});

test('the model learns of a selection that changes during a reconnect, even if a request fails', async () => {
  const { engine, seen, allowResuming, drop, clock, gates, block, notes } = await startCall();
  allowResuming();
  // Holds the new link between its opened socket and the confirmed setup.
  const finishSetup = block('setup');
  drop();
  await clock.pass(600);
  engine.setConversation(testConversation({}, 'boats'));
  await engine.addContext({ projectIds: ['boats'] });
  engine.addOperationalContext('Step two is done');
  await clock.pass(1000);
  // Gemini would refuse a message that arrives before the setup is complete.
  const sentCount = seen.sent.length;
  engine.sendVideoFrame('frame');
  engine.flushAudio();
  // The typed text is reported as not sent, while the note and the new selection wait until the
  // link can take them.
  expect([await engine.sendText('Hello'), notes(), seen.contextRequests]).toEqual([false, [], []]);
  expect(seen.sent).toHaveLength(sentCount);
  // Makes the first request for the new context fail, once the link is ready.
  gates.context = refuse(new Error('Busy'));
  await finishSetup();
  await clock.pass(1000);
  gates.context = undefined;
  // The waiting note arrives although the context has failed, so one doesn't hold up the other.
  expect(notes()).toEqual([expect.stringContaining('Step two')]);
  // Time enough for another request, whose context then follows as the second note.
  await clock.pass(11_000);
  expect(seen.contextRequests.at(-1)).toMatchObject({ sessionProjectIds: ['boats'] });
  expect(notes()).toEqual([expect.anything(), expect.stringContaining('Context 2')]);
});
