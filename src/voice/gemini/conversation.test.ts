/*
 * Tests a whole conversation through the engine, with a simulated service, microphone and clock.
 * Each test starts a call of its own, feeds it sounds and messages in a certain order, lets time
 * pass with `clock.pass`, and then compares what was sent, played and shown. Most of the expected
 * numbers are times in milliseconds, checked just before and just after a limit, so a changed
 * limit in the engine shows up here.
 */
import { createStore } from '@/services/createStore';
import { settle } from '@/testing/testClock';
import { testConversation } from '@/testing/testConversation';
import { createTestGeminiCall, speechOf } from '@/testing/testGeminiCall';
import type { LiveConnectOptions } from '@/voice/engine/liveVoice';
import type { BridgeOptions } from '@/voice/tasks/bridge/bridge';
import type { GeminiWorld } from './geminiWorld';

beforeEach(() => jest.spyOn(console, 'warn').mockImplementation(() => {}));

async function startCall(options?: LiveConnectOptions, world?: Partial<GeminiWorld>) {
  const call = createTestGeminiCall(world);
  await call.engine.connect(options);
  // Turns without words, such as one that was opened by a sound alone, are left out of the list.
  const said = () =>
    call.engine
      .snapshot()
      .turns.filter(({ transcript }) => transcript)
      .map(({ role, transcript }) => `${role}: ${transcript}`);
  const hear = (text: string) => call.receive({ serverContent: { inputTranscription: { text } } });
  return { ...call, said, hear };
}

test("the microphone isn't sent while the model is audible, and for 250 ms after that", async () => {
  const { speak, clock, modelSays, modelEnds, engine, meters } = await startCall();
  modelSays('Hello', 1000);
  modelEnds();
  await clock.pass(999);
  // The second of speech has 1 ms left to play. `speak` returns whether its sound was sent, so it
  // is also the way to ask if the microphone is open.
  expect([speak(), engine.getSpokenProgress()]).toEqual([false, { playedMs: 999, queuedMs: 1 }]);
  expect(meters.voiceOrbMicRef.current).toBeCloseTo(0.72);
  await clock.pass(1);
  expect(speak()).toBe(false);
  // The speech ended at 1000 ms. At 1249 ms the microphone is still closed, and at 1250 ms it is
  // open.
  await clock.pass(249);
  expect(speak()).toBe(false);
  await clock.pass(1);
  expect(speak()).toBe(true);
});

test("a tap opens the microphone at once, and the rest of the model's turn isn't played", async () => {
  const { engine, seen, speak, modelSays, modelEnds, hear, said } = await startCall();
  modelSays('Once', 1000);
  engine.tapToInterrupt();
  expect([seen.stops, speak()]).toEqual([1, true]);
  // This belongs to the interrupted reply, so neither its sound nor its words are used. The end of
  // that turn, two lines below, lets the next reply through again.
  modelSays('upon a time');
  hear('Stop');
  modelEnds();
  modelSays('Yes?');
  // The two sounds are "Once" and "Yes?".
  expect([seen.played.length, said()]).toEqual([2, ['model: Once', 'user: Stop', 'model: Yes?']]);
});

// Transcripts come separately from the sound, and often late. Each case lists the events in the
// order of their arrival, and `said` is the dialogue that has to result, in which late words join
// the turn they belong to. For example, "The tide?" that is heard after the answer "High" has
// ended still stands before it. The words are joined without adding spaces, so a second space
// after the colon is part of the text.
test.each([
  {
    when: 'cut within words',
    order: ['heard: 東京', 'heard: の天気は', 'sound', 'said: It', "said: 's Mar", 'said: row', 'said: tide'],
    said: ['user: 東京の天気は', "model: It's Marrowtide"],
  },
  {
    when: 'after the answer has begun',
    order: ['heard: What is', 'sound', 'said: It is', 'heard:  the tide', 'said:  high', 'heard: ?'],
    said: ['user: What is the tide?', 'model: It is high'],
  },
  {
    when: 'after the answer has ended',
    order: ['sound', 'said: High', 'end', 'heard: The tide?'],
    said: ['user: The tide?', 'model: High'],
  },
  {
    when: 'after the second answer has begun',
    order: [
      'heard: Ahoy',
      'sound',
      'said: Ahoy!',
      'end',
      'speech',
      'sound',
      'said: High',
      'heard: The tide?',
    ],
    said: ['user: Ahoy', 'model: Ahoy!', 'user: The tide?', 'model: High'],
  },
  {
    when: 'right after a tap, which opens the microphone',
    order: [
      'heard: What is',
      'sound',
      'said: It is',
      'tap',
      'speech',
      'heard:  the tide?',
      'pause',
      'heard: Stop',
    ],
    said: ['user: What is the tide?', 'model: It is', 'user: Stop'],
  },
  {
    when: 'right after a tap that ends the wait for an answer',
    order: [
      'heard: Ahoy',
      'sound',
      'end',
      'speech',
      'heard: What is',
      'pause',
      'pause',
      'tap',
      'heard:  the tide?',
    ],
    said: ['user: Ahoy', 'user: What is the tide?'],
  },
  {
    when: 'after a text that was typed meanwhile',
    order: [
      'heard: What is',
      'typed: Quickly',
      'speech',
      'heard:  the tide?',
      'pause',
      'speech',
      'heard: Please',
    ],
    said: ['user: What is the tide?', 'user: Quickly', 'user: Please'],
  },
  {
    when: 'before their sound, and after its end',
    order: ['said: It', 'heard: The tide?', 'said: s hi', 'sound', 'said: g', 'end', 'said: h.'],
    said: ['user: The tide?', 'model: Its high.'],
  },
])('transcripts arrive $when', async ({ order, said: expected }) => {
  const { speak, receive, modelEnds, said, seen, engine, clock } = await startCall();
  // Opens the user's turn. Words that are heard while nobody has a turn count as late words of an
  // earlier one, and without this sound there would be none to add them to.
  speak();
  for (const step of order) {
    // The group takes all that follows the first colon and space, so "heard:  the tide" gives
    // "heard" and " the tide". A step without a colon, such as "tap", has an empty text.
    const [kind, text = ''] = step.split(/: (.*)/s);
    if (kind === 'heard') receive({ serverContent: { inputTranscription: { text } } });
    if (kind === 'said') receive({ serverContent: { outputTranscription: { text } } });
    if (kind === 'sound')
      receive({ serverContent: { modelTurn: { parts: [{ inlineData: { data: speechOf(100) } }] } } });
    if (kind === 'end') modelEnds();
    if (kind === 'tap') engine.tapToInterrupt();
    if (kind === 'typed') engine.sendText(text);
    // Longer than the 700 ms after a tap or a typed text in which words still count as the
    // previous turn's. So " the tide?" right after the tap joins "What is", but "Stop" after the
    // pause is a new turn.
    if (kind === 'pause') await clock.pass(800);
    if (kind === 'speech') {
      // Waits until the previous answer has finished playing.
      if (order.includes('end')) await clock.pass(1000);
      // In the cases without an "end", the microphone has to be open without any waiting, for
      // instance right after a tap.
      expect(speak()).toBe(true);
    }
  }
  await settle();
  expect(said()).toEqual(expected);
  modelEnds();
  expect(seen.bootstraps).toBe(1);
});

test('the progress of a reply continues after a stall and a reconnect', async () => {
  const { engine, clock, speak, hear, modelSays, modelEnds, allowResuming, drop } = await startCall();
  allowResuming();
  modelSays('Once', 1000);
  // Only 1000 ms of speech have arrived, so playback stalls for the other 2000 ms. They mustn't
  // count as played.
  await clock.pass(3000);
  modelSays(' upon', 1000);
  expect(engine.getSpokenProgress()).toEqual({ playedMs: 1000, queuedMs: 1000 });
  await clock.pass(3000);
  drop();
  await clock.pass(1000);
  // Both earlier pieces have been played in full on the lost connection, so 2000 ms are carried
  // over to the new one.
  modelSays('a time', 500);
  expect(engine.getSpokenProgress()).toEqual({ playedMs: 2000, queuedMs: 500 });

  modelEnds();
  await clock.pass(3000);
  speak();
  hear('Go on');
  modelSays('Then', 500);
  // The user has spoken in between, so this is a new reply, and its progress starts at 0.
  expect(engine.getSpokenProgress()).toEqual({ playedMs: 0, queuedMs: 500 });
});

test("after a long silence, the user's words have the service's time at which they began to speak", async () => {
  const { engine, clock, speak, hear, modelSays, modelEnds } = await startCall(undefined, {
    findClockCorrection: async () => 600_000,
  });
  // Silence opens the user's turn.
  speak(0.001);
  await clock.pass(30 * 60_000);
  const beginning = clock.now();
  speak();
  await clock.pass(2000);
  hear('What is');
  hear(' the tide?');
  modelSays('High.');
  modelEnds();
  // The user's turn has the time of the first loud sound plus the correction of 600,000 ms:
  // neither the time when silence opened the turn, 30 minutes before, nor the time when the words
  // arrived. The model's turn begins 2000 ms later.
  expect(engine.snapshot().turns.map(({ timestamp }) => timestamp - beginning)).toEqual([600_000, 602_000]);
});

test('a typed text silences the model and is a finished turn', async () => {
  const { engine, seen, speak, hear, modelSays, modelEnds, said, clock } = await startCall();
  // Nobody has a turn yet, and there is no earlier one that these words could belong to, so they
  // appear nowhere in the dialogue.
  hear('Before any sound');
  modelSays('Long', 5000);
  // The turn has ended, but most of its 5000 ms are still to be played. The typed text has to stop
  // that too.
  modelEnds();
  engine.sendText('Enough');
  expect([seen.stops, seen.sent.at(-1)]).toEqual([1, { realtimeInput: { text: 'Enough' } }]);
  await clock.pass(300);
  speak();
  engine.sendText('More');
  // A text of spaces only is refused, and leaves no turn.
  engine.sendText('  ');
  expect(said()).toEqual(['model: Long', 'user: Enough', 'user: More']);
  expect([engine.snapshot().turns.some(({ isActive }) => isActive), seen.bootstraps]).toEqual([false, 1]);
});

test('once the user has finished speaking, a tone plays until the answer begins', async () => {
  const { engine, seen, speak, hear, clock, modelSays } = await startCall();
  speak();
  hear('Ahoy');
  await clock.pass(1000);
  // A further sound starts the wait anew: the 600 ms until `isWaiting` are counted from here, not
  // from the first sound.
  speak();
  await clock.pass(599);
  expect(engine.snapshot().isWaiting).toBe(false);
  await clock.pass(1);
  expect([engine.snapshot().isWaiting, seen.played.length]).toEqual([true, 0]);
  // The tone begins 400 ms after the wait does, and its second note follows 520 ms later. It has a
  // player of its own beside the one for speech.
  await clock.pass(400 + 520);
  expect([seen.played.length, seen.players.size]).toEqual([2, 2]);
  // The first sound of the answer ends the wait, which also closes the tone's player.
  modelSays('Hello');
  expect([engine.snapshot().isWaiting, seen.players.size]).toEqual([false, 1]);
});

test('levels fall in quarter steps, without updating the state', async () => {
  const { engine, speak, clock, meters } = await startCall();
  const levels: number[] = [];
  const wake = jest.fn();
  // Comes before the two subscriptions, so that only the effects of the louder sound are counted.
  speak(0);
  meters.levels.subscribe(() => levels.push(meters.levels.snapshot().inputLevel));
  engine.subscribe(wake);
  speak(0.4);
  await clock.pass(900);
  // The levels have a store of their own. Subscribers of the engine aren't woken by them, or
  // screens would render at every step.
  expect([levels, wake.mock.calls.length]).toEqual([[1, 0.75, 0.5, 0.25, 0], 0]);
});

test('notes wait until nobody is speaking, and until the previous note is answered', async () => {
  const { engine, clock, modelSays, modelEnds, notes, seen } = await startCall();
  modelSays('Hello', 1000);
  modelEnds();
  engine.announceOperationalEvent('Done');
  engine.addOperationalContext('Secret');
  // The speech ends at 1000 ms, and the notes follow only after a short quiet, between 1200 and
  // 1300 ms.
  await clock.pass(1200);
  expect(notes()).toEqual([]);
  await clock.pass(100);
  // Both notes go out in one message. The silent context comes first although it was added last,
  // and the event at the end asks the model to reply.
  expect([notes(), seen.sent.at(-1)?.clientContent?.turnComplete]).toEqual([
    [expect.stringMatching(/Secret\|.*Done$/s)],
    true,
  ]);
  engine.addOperationalContext('Later');
  await clock.pass(2000);
  expect(notes()).toHaveLength(1);
  // Even a turn without any speech counts as the answer to the previous note.
  modelEnds();
  await clock.pass(400);
  expect(notes()).toHaveLength(2);
});

test("a task hears when its request is sent to the model, which is only after the user's words are answered", async () => {
  const onSent = jest.fn();
  let tasks: BridgeOptions | undefined;
  const { clock, speak, hear, modelSays, modelEnds, notes } = await startCall(undefined, {
    createTaskBridge(options) {
      // Keeps the functions that the engine offers to tasks, so that the test can announce
      // something as a task would.
      tasks = options;
      return { onCustomToolCall: async () => ({ status: 'ok' }), activeTask: createStore(null), close() {} };
    },
  });
  speak();
  hear('Great, thanks');
  tasks?.announceOperationalEvent('May I?', 'mail', onSent);
  // The user's words are still unanswered, so the request is held back, and the task mustn't be
  // told that it was sent.
  await clock.pass(5000);
  expect([notes().length, onSent.mock.calls.length]).toEqual([0, 0]);
  modelSays('Sure');
  modelEnds();
  await clock.pass(1000);
  expect([notes().length, onSent.mock.calls.length]).toEqual([1, 1]);
});

test('a note that the user interrupts before it is spoken is repeated once', async () => {
  const { engine, clock, modelSays, modelEnds, notes } = await startCall();
  engine.announceOperationalEvent('May I?');
  await clock.pass(400);
  // The first text interrupts the note, which is then sent again. The second interrupts the
  // repetition, after which it is given up: two notes in all, not three.
  for (const text of ['Wait', 'No, wait']) {
    engine.sendText(text);
    modelSays('Yes?');
    modelEnds();
    await clock.pass(1000);
  }
  expect(notes()).toEqual([expect.stringContaining('May I?'), expect.stringContaining('May I?')]);
});

test("a note waits for the answer to the user's words, however long the model thinks", async () => {
  const { engine, clock, speak, hear, modelSays, modelEnds, notes } = await startCall();
  speak();
  hear('What is the tide?');
  engine.addOperationalContext('News');
  // Turning the camera on and off without a single frame neither ends the wait for the answer nor
  // adds a note of its own.
  engine.startCamera();
  engine.stopVideo();
  await clock.pass(10_000);
  // The beginning of the answer isn't enough. The note waits until the model's turn has ended.
  modelSays('High');
  await clock.pass(2000);
  expect(notes()).toEqual([]);
  modelEnds();
  await clock.pass(400);
  expect(notes()).toHaveLength(1);
});

test.each([
  ['a sound without words', 1, 3],
  ['a room that is never silent', 20, 6],
])('%s holds up a note for some seconds only', async (_case, sounds, seconds) => {
  const { engine, clock, speak, notes } = await startCall();
  engine.announceOperationalEvent('May I?');
  // Returns the second in which the note went out, or undefined if 20 seconds weren't enough,
  // which fails the test. `sounds` is the number of seconds, from the first, that begin with a
  // sound.
  const sentAfter = async () => {
    for (let second = 1; second <= 20; second++) {
      if (second <= sounds) speak();
      await clock.pass(1000);
      if (notes().length > 0) return second;
    }
  };
  expect(await sentAfter()).toBe(seconds);
});

test('waiting for an answer has a time limit', async () => {
  const { engine, clock, speak, hear, notes } = await startCall();
  speak();
  hear('Hm');
  engine.announceOperationalEvent('May I?');
  // The limit lies between 19.9 and 20.4 seconds. Once it has passed, the engine stops waiting and
  // the note may go out.
  await clock.pass(19_900);
  expect([engine.snapshot().isWaiting, notes().length]).toEqual([true, 0]);
  await clock.pass(500);
  expect([engine.snapshot().isWaiting, notes().length]).toEqual([false, 1]);
});

test("if the user interrupts by a tap and says nothing, a waiting note is sent even if the old turn hasn't ended", async () => {
  const { engine, clock, receive, seen, modelSays, modelEnds, notes } = await startCall();
  modelSays('Once', 1000);
  engine.tapToInterrupt();
  engine.announceOperationalEvent('May I?');
  await clock.pass(2400);
  expect(notes()).toEqual([]);
  // The note is sent between 2.4 and 3 seconds after the tap, while the old reply is still
  // unfinished.
  await clock.pass(600);
  modelSays('upon a time');
  receive({ serverContent: { interrupted: true } });
  modelEnds();
  modelSays('May I go on?');
  // The rest of the old reply wasn't played, and its end didn't cause the note to be sent a second
  // time. The two sounds are "Once" and the answer to the note.
  expect([notes().length, seen.played.length]).toEqual([1, 2]);
});

test('a text that interrupts the model drops the rest of the old answer and waits for a new one', async () => {
  const { engine, clock, seen, receive, modelSays, modelEnds, said, notes } = await startCall();
  modelSays('Once', 1000);
  engine.sendText('Enough');
  engine.addOperationalContext('News');
  modelSays('upon a time');
  receive({ serverContent: { interrupted: true } });
  // This ends the interrupted reply and isn't the answer to "Enough", so the engine goes on
  // waiting and the note stays in the queue for the next 5 seconds.
  modelEnds();
  await clock.pass(5000);
  expect([seen.played.length, notes()]).toEqual([1, []]);
  modelSays('Yes?');
  expect([seen.played.length, said()]).toEqual([2, ['model: Once', 'user: Enough', 'model: Yes?']]);
});

test('a context that is added while the model is speaking is fetched after its turn, and the scope before it', async () => {
  const { engine, clock, modelSays, modelEnds, notes, seen } = await startCall();
  engine.setConversation(testConversation({}, 'boats'));
  modelSays('Hello');
  // The repeated and the empty id are dropped, which leaves a single "boats" in the request.
  await engine.addContext({ projectIds: ['boats', 'boats', ''] });
  expect(seen.contextRequests).toEqual([]);
  modelEnds();
  await clock.pass(800);
  // The request for the conversation's scope uses up "scope-0" and brings "scope-1", which the
  // request for the added context needs. Sent the other way round or at the same time, the second
  // would have an old token.
  expect(seen.contextRequests).toMatchObject([
    { sessionScopeToken: 'scope-0', sessionProjectIds: ['boats'] },
    { sessionScopeToken: 'scope-1', projectIds: ['boats'] },
  ]);
  expect(notes()).toEqual([expect.stringContaining('1. Context 1\n2. Context 2')]);
});

test('each of several contexts that are added quickly is fetched with the token that the one before has brought', async () => {
  const { engine, seen } = await startCall();
  // The additions aren't awaited one by one, so all three are under way together, and the engine
  // itself has to put their requests in order.
  const added = ['boats', 'tides', 'crew'].map((id) => {
    engine.setConversation(testConversation({}, id));
    return engine.addContext({ projectIds: [id] });
  });
  await Promise.all(added);
  // `toMatchObject` also compares the length of a list, so the three changes of conversation cause
  // no requests beyond these.
  expect(seen.contextRequests).toMatchObject([
    { sessionScopeToken: 'scope-0', projectIds: ['boats'] },
    { sessionScopeToken: 'scope-1', projectIds: ['tides'] },
    { sessionScopeToken: 'scope-2', projectIds: ['crew'] },
  ]);
});

describe('custom tools', () => {
  async function startWithTool() {
    // Each running tool waits here until `finish` lets the oldest one return, so a test can repeat
    // or cancel a call, or lose the connection, while a tool is at work.
    const running: (() => void)[] = [];
    const onCustomToolCall = jest.fn(
      () => new Promise<object>((resolve) => running.push(() => resolve({ status: 'ok' }))),
    );
    const call = await startCall({
      customFunctionDeclarations: [{ name: 'set_name' }],
      onCustomToolCall,
      suppressBackgroundTaskTools: true,
      suppressRetrievalTools: true,
    });
    return {
      ...call,
      onCustomToolCall,
      // The id "odd" asks for a tool that wasn't declared in this call.
      ask: (...ids: string[]) =>
        call.receive({
          toolCall: {
            functionCalls: ids.map((id) => ({ id, name: id === 'odd' ? 'start_task' : 'set_name' })),
          },
        }),
      finish: async () => {
        running.shift()?.();
        await settle();
      },
      answers: () =>
        call.seen.sent
          .flatMap(({ toolResponse }) => toolResponse?.functionResponses ?? [])
          .map(({ id, response }) => `${id} ${response?.status}`),
    };
  }

  test('are declared alone, run once if a call is repeated, and send no result if it is cancelled', async () => {
    const { ask, finish, answers, receive, onCustomToolCall, seen } = await startWithTool();
    expect(seen.sent[0]?.setup?.tools).toEqual([
      { googleSearch: {} },
      { functionDeclarations: [{ name: 'set_name' }] },
    ]);
    ask('a', 'b', 'odd');
    ask('a');
    receive({ toolCallCancellation: { ids: ['b'] } });
    await finish();
    ask('a');
    // The tool has run only once, for "a": the calls run one after another, and "b" was cancelled
    // while it was still waiting. Neither repetition of "a", during its run or after its answer,
    // starts it again. The undeclared tool is answered with an error, so the model isn't left
    // waiting.
    expect([answers(), onCustomToolCall.mock.calls.length]).toEqual([['a ok', 'odd error'], 1]);
  });

  test("after a reconnect, the results of earlier tool calls aren't sent, and notes don't wait for them", async () => {
    const { ask, finish, answers, allowResuming, drop, clock, engine, notes } = await startWithTool();
    allowResuming();
    ask('a');
    engine.addOperationalContext('News');
    await clock.pass(1000);
    // An open tool call holds the note back, as the model is still busy with it.
    expect(notes()).toEqual([]);
    drop();
    await clock.pass(1000);
    // The tool returns only after the reconnect. The new connection never asked for this result,
    // so it is discarded.
    await finish();
    expect([answers(), notes().length]).toEqual([[], 1]);
  });
});

test('video frames are limited in rate and skipped if the socket is full, and the model is told once when they end', async () => {
  const { engine, clock, seen, socket, speak, notes } = await startCall();
  // No video is on yet, so this mustn't tell the model that one has ended.
  engine.stopVideo();
  engine.startCamera();
  for (const [frame, pause, buffered] of [
    ['a', 200, 0],
    ['b', 100, 0],
    ['c', 300, 0],
    ['d', 0, 65_537],
  ] as const) {
    socket().buffered = buffered;
    engine.sendVideoFrame(frame);
    await clock.pass(pause);
  }
  // "b" comes 200 ms after "a", which is too soon, while "c" comes 300 ms after it and is sent.
  // "d" is late enough as well, but is skipped because 65,537 bytes are still waiting in the
  // socket.
  expect(seen.sent.flatMap(({ realtimeInput }) => realtimeInput?.video?.data ?? [])).toEqual(['a', 'c']);
  // Speech has a higher limit than video: it still passes with 65,537 bytes waiting, but not with
  // 196,609.
  expect(speak()).toBe(true);
  socket().buffered = 196_609;
  expect(speak()).toBe(false);
  engine.stopVideo();
  // The camera is on again before a note could go out, so the model hears nothing of the short
  // break.
  engine.startCamera();
  await clock.pass(4000);
  expect(notes()).toEqual([]);
  engine.stopVideo();
  await clock.pass(400);
  expect(notes()).toEqual([expect.stringContaining('the camera is turned off')]);
});

test('a shared screen sends frames until the system ends the broadcast', async () => {
  const system = { frame: (_: { base64: string }) => {}, state: (_: { active: boolean }) => {} };
  const remove = jest.fn();
  const { engine, seen, notes, clock } = await startCall(undefined, {
    screenBroadcast: {
      isScreenBroadcastSupported: true,
      // `Object.assign` returns its target, which is truthy, so the expression stores the listener
      // and gives back the subscription.
      addScreenFrameListener: (frame) => Object.assign(system, { frame }) && { remove },
      addBroadcastStateListener: (state) => Object.assign(system, { state }) && { remove },
      requestNotificationPermission: async () => false,
      // The first frame arrives while the picker is still open. It reaches the engine only if the
      // listener was added before the picker was shown.
      presentBroadcastPicker: async () => system.frame({ base64: 'screen' }),
      stopBroadcast: async () => {},
    },
  });
  engine.startScreenShare();
  await settle();
  expect(seen.sent.at(-1)?.realtimeInput?.video?.data).toBe('screen');
  system.state({ active: false });
  await clock.pass(400);
  // Both listeners, for frames and for the state, share `remove`, so two calls mean that neither
  // is left behind.
  expect([engine.snapshot().videoMode, remove.mock.calls.length, notes()]).toEqual([
    'off',
    2,
    [expect.stringContaining('screen sharing has ended')],
  ]);
});

test('the lock screen follows the call, limits how often it updates the level, and can be dismissed without ending the call', async () => {
  const { engine, seen, listeners, speak, clock } = await startCall();
  // Forgets the updates that were made while connecting.
  seen.activity.length = 0;
  for (let tenth = 0; tenth < 9; tenth++) {
    speak(tenth / 20);
    await clock.pass(100);
  }
  // Nine different levels within 900 ms lead to only two updates.
  expect(seen.activity).toHaveLength(2);
  listeners.actions.get('voice_mute')?.();
  // A second press neither unmutes the microphone nor causes another update.
  listeners.actions.get('voice_mute')?.();
  speak();
  await clock.pass(1000);
  listeners.actions.get('voice_dismiss')?.();
  expect(engine.snapshot().connectionState).toBe('connected');
  await engine.disconnect();
  // Dismissing finishes the activity at once. The later end of the call adds nothing to it.
  expect(seen.activity.slice(2)).toMatchObject([{ title: 'Muted', level: 0 }, 'finished']);
});

test('after several changes of the language, the model is told only the last one', async () => {
  const { locale, notes, clock } = await startCall();
  // The last language equals the first, but is still the one that counts, as a newer note about
  // the language takes the place of the one that is waiting.
  for (const language of ['hi', 'ne', 'hi']) locale.set(language);
  await clock.pass(400);
  expect(notes()).toEqual([expect.stringContaining('interface language is Hindi.')]);
});
