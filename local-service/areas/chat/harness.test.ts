/*
 * Runs whole turns of the harness route over real connections and compares the frames with the
 * stored rows and runs. Each test gets its own user and chat from `openChat`, and reads the stream
 * in portions with `readTo`. Many stop at a frame at which the turn waits, send a control request,
 * and read on from the same stream. The frames therefore have to be awaited in the order in which
 * the turn sends them.
 */
import { randomUUID } from 'node:crypto';
import { testClients } from '../../testClients';
import { type ReceivedFrame, readFrames } from '../../testStreams';

const origin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const { call, createUser, signIn } = testClients();

type Reading = AsyncGenerator<ReceivedFrame>;

/** Returns all frames up to the first one of this type. */
async function readTo(type: string, frames: Reading) {
  const read: ReceivedFrame[] = [];
  // Calls `next` by hand, because leaving a `for await` loop would close the generator, and the
  // tests go on reading from it.
  for (;;) {
    const { value, done } = await frames.next();
    // The last frame that was read shows in the message how far the turn came.
    if (done) throw new Error(`The stream ended before "${type}": ${JSON.stringify(read.at(-1))}`);
    read.push(value);
    if (value.type === type) return read;
  }
}
/**
 * `readTo` ends with a frame of the wanted type or throws, so the fallback just satisfies the type
 * checker.
 */
const lastOf = async (type: string, frames: Reading) => (await readTo(type, frames)).at(-1) ?? { type };

/**
 * Joins the pieces of the reply. Frames of other types add nothing.
 */
const textOf = (frames: ReceivedFrame[]) =>
  frames.map((frame) => (frame.type === 'text_delta' ? frame.content : '')).join('');

/** Returns helpers for a new chat, in which the assistant replies without pauses. */
async function openChat(options: object = {}) {
  // The options come after the pace, so a test can override it.
  const user = await createUser({ pace: 0, ...options });
  const { supabase, headers } = await signIn(user);
  // The test makes up the id as the app does. `chatMinted` tells the service that the chat may be
  // new.
  const chatId = randomUUID();
  return {
    supabase,
    headers,
    chatId,
    // Resolves when the response begins, not when the turn ends, so a test can act while the turn
    // is running. `more` comes last and can replace the other fields.
    say: async (message: string, more: object = {}) =>
      readFrames(
        await fetch(`${origin}/api/chat/harness`, {
          method: 'POST',
          headers: { ...headers, 'content-type': 'application/json' },
          body: JSON.stringify({ message, chatId, chatMinted: true, ...more }),
        }),
      ),
    rejoin: async (runId: unknown, query = '') =>
      readFrames(await fetch(`${origin}/api/chat/harness/stream/${runId}${query}`, { headers })),
    control: async (name: 'answer' | 'cancel', body: object) =>
      (await call('POST', `/api/chat/harness/${name}`, { chatId, ...body }, headers)).status,
    /** Lets a tool finish that is waiting because of the option `lingersAt`. */
    goOn: () => call('POST', '/local/go-on', { for: user.id }),
    dictate: (text: string) => call('POST', '/local/replies', { for: user.id, text }),
    runs: async () =>
      (await call('GET', `/api/chat/harness/runs?chatId=${chatId}`, undefined, headers)).body.runs,
    // The order by id settles the sequence of rows that share the same time.
    rows: async () =>
      (await supabase.from('messages').select().eq('chat_id', chatId).order('created_at').order('id')).data ??
      [],
  };
}

test('a turn begins with its ids, ends with the stored reply, and can be read again from any event', async () => {
  const { chatId, say, rejoin, rows, runs } = await openChat();
  const ids = { clientUserMessageId: randomUUID(), clientAssistantMessageId: randomUUID() };
  const frames = await readTo('[DONE]', await say('Research the ferries\n\n[CANVAS_CONTEXT type="x"]…', ids));

  expect(frames[0]).toMatchObject({
    type: 'run',
    eventId: 1,
    chatId,
    assistantMessageId: ids.clientAssistantMessageId,
  });
  // Event ids count 1, 2, 3 without gaps. The closing `[DONE]` is cut off, because it isn't
  // numbered.
  expect(frames.slice(0, -1).map(({ eventId }) => eventId)).toEqual(
    frames.slice(0, -1).map((_, index) => index + 1),
  );
  const [asked, reply, ...others] = await rows();
  // Shows that the turn stored exactly two rows.
  expect(others).toEqual([]);
  expect(asked).toMatchObject({
    id: ids.clientUserMessageId,
    role: 'user',
    content: expect.stringMatching(/^Research the ferries/),
  });
  // The ids chosen by the app become the ids of the rows, and the stored reply equals the joined
  // pieces of the stream.
  expect(reply).toMatchObject({
    id: ids.clientAssistantMessageId,
    role: 'assistant',
    content: textOf(frames),
  });
  expect(reply.content).toContain('[CITATIONS:[{');
  expect(reply.harness_metadata.closingNote.kind).toBe('grounding');
  expect(frames.at(-2)).toMatchObject({ type: 'done', content: reply.content, modelUsed: reply.model_used });

  const runId = frames[0]?.runId;
  expect(await runs()).toMatchObject([
    { runId, status: 'completed', text: reply.content, messageId: reply.id },
  ]);
  const reattached = { type: 'reattached' };
  // A finished run can still be replayed in full, after one additional frame that marks the new
  // connection.
  expect(await readTo('[DONE]', await rejoin(runId))).toEqual([reattached, ...frames]);
  // `from` includes the event that it names. Ids start at 1 and indexes at 0, so event 5 is at
  // index 4.
  expect(await readTo('[DONE]', await rejoin(runId, '?from=5'))).toEqual([reattached, ...frames.slice(4)]);

  // If the app sends the message again, it gets the same turn.
  expect(await readTo('[DONE]', await say('Research the ferries', ids))).toEqual(frames);
});

test('a run goes on after its connection was lost', async () => {
  const { say, rejoin, rows } = await openChat();
  const broken = await say('Cut the line');
  const { runId } = await lastOf('run', broken);
  // With this message, the connection breaks in the middle of the turn. `terminated` is the error
  // of Node's `fetch` when a body ends too early.
  await expect(readTo('[DONE]', broken)).rejects.toMatchObject({ message: 'terminated' });

  // The replay starts at the first event, so its text is complete, although some frames were
  // already read from the broken stream.
  const frames = await readTo('[DONE]', await rejoin(runId));
  expect((await rows()).at(-1)).toMatchObject({ role: 'assistant', content: textOf(frames) });
});

test('the stored reply is announced after the stream has ended', async () => {
  const { supabase, chatId, say } = await openChat();
  const announced: string[] = [];
  const filter = `chat_id=eq.${chatId}`;
  // Waits until the subscription is active. A row inserted before that would not be announced, and
  // the loop below would wait in vain.
  await new Promise((resolve) => {
    supabase
      .channel(`chat-messages-${chatId}`)
      .on('postgres_changes', { event: 'INSERT', schema: 'public', table: 'messages', filter }, (change) =>
        announced.push(change.new.role),
      )
      // The service reports row changes only after this message.
      .on('system', {}, resolve)
      .subscribe();
  });

  await readTo('[DONE]', await say('Explain the tides'));
  // `[DONE]` has arrived, but the reply must not have been announced by now.
  expect(announced).not.toContain('assistant');
  // Two rows are expected, the message and the reply. If one never came, the time limit of the
  // test would end this loop.
  while (announced.length < 2) await new Promise((resolve) => setTimeout(resolve, 5));
  expect(announced).toEqual(['user', 'assistant']);
  await supabase.removeAllChannels();
});

test('a chat refuses a second turn while one is running', async () => {
  const { say, control, rows, runs } = await openChat();
  const clientUserMessageId = randomUUID();
  const first = await say('Ask me some questions', { clientUserMessageId });
  // At the question the turn waits for an answer, so it is certainly still running when the second
  // message is sent.
  await lastOf('question', first);
  // The refusal arrives as frames of a stream that ends with `[DONE]`, so the app can read it like
  // a turn.
  expect(await readTo('[DONE]', await say('Hello'))).toMatchObject([
    { type: 'error', kind: 'busy' },
    { type: '[DONE]' },
  ]);

  // Names the turn by the id of the user's message, which the app knows even before it has
  // received a run id.
  expect(await control('cancel', { clientUserMessageId })).toBe(200);
  expect(await lastOf('done', first)).toMatchObject({ reason: 'cancelled' });
  expect(await runs()).toMatchObject([{ status: 'cancelled' }]);
  // The cancelled turn still stores a reply, and the refused `Hello` leaves no row.
  expect((await rows()).map(({ role }) => role)).toEqual(['user', 'assistant']);
});

test('a turn that was cancelled before its request arrived sends no text', async () => {
  const { say, control } = await openChat();
  const clientUserMessageId = randomUUID();
  // There is no turn with this id yet. The service has to remember the cancellation until the
  // message arrives.
  await control('cancel', { clientUserMessageId });
  const frames = await readTo('[DONE]', await say('Explain the tides', { clientUserMessageId }));
  expect(frames.map(({ type }) => type)).toEqual(['run', 'done', '[DONE]']);
});

test('a run accepts the answers that it is waiting for, and only once', async () => {
  const { say, control } = await openChat();
  const questions = await say('Ask me some questions');
  // The run frame comes before the question, and the stream can't be read backwards, so its id is
  // taken first.
  const { runId } = await lastOf('run', questions);
  const { requestId } = await lastOf('question', questions);
  const answers = { island: 'Skerry' };
  expect(await control('answer', { runId, requestId, answers })).toBe(200);
  // The first answer settled the request, so the same answer is refused when it is repeated.
  expect(await control('answer', { runId, requestId, answers })).toBe(409);
  expect(await lastOf('question_resolved', questions)).toMatchObject({ requestId, outcome: 'answered' });
  // Reads on from where the previous line stopped, so the text is what the turn wrote after the
  // answer.
  expect(textOf(await readTo('[DONE]', questions))).toContain('Skerry');

  const approvals = await say('With my approval, please');
  const run = { runId: (await lastOf('run', approvals)).runId };
  const { callId } = await lastOf('approval_request', approvals);
  expect(await control('answer', { ...run, callId, decision: 'deny' })).toBe(200);
  expect(await lastOf('approval_resolved', approvals)).toMatchObject({ callId });
  await readTo('[DONE]', approvals);
  // The call was already decided and the run has ended, so the later decision can't replace the
  // first.
  expect(await control('answer', { ...run, callId, decision: 'allow' })).toBe(409);
});

test('an unanswered question stays below its reply, and answering it starts a new turn', async () => {
  const { say, control, rows } = await openChat();
  // This turn ends although its question is open, unlike the one above, which waits for the
  // answer.
  expect(await lastOf('done', await say('Later'))).toMatchObject({ reason: 'awaiting_answer' });
  const { requestId } = (await rows()).at(-1).harness_metadata.pendingQuestion;

  const questionnaireAnswer = { requestId, answers: { island: 'Far Holm' } };
  const frames = await readTo('[DONE]', await say('Continue', { questionnaireAnswer }));
  expect(textOf(frames)).toContain('Far Holm');
  // Four rows: the first message, its reply, the message with the answers, and the new reply. The
  // first reply has lost its pending question, and the third row names the question that it
  // answered.
  expect((await rows()).map(({ harness_metadata }) => harness_metadata)).toEqual([
    null,
    {},
    { question: { answered: requestId } },
    null,
  ]);
  // The question was answered by the new turn, so there is nothing left to dismiss.
  expect(await control('answer', { requestId, dismiss: true })).toBe(409);
});

test('a test can set the text of the next replies', async () => {
  const { dictate, say, rows } = await openChat();
  // Blank lines, indentation, a tab and a final line break show that the text is sent and stored
  // unchanged.
  const texts = ['One\n\n  ```js\n\ta()', 'Two\n'];
  for (const text of texts) await dictate(text);
  const told = [];
  for (const message of ['Research', 'Help', 'Hello']) {
    told.push(textOf(await readTo('[DONE]', await say(message))));
  }
  // Each dictated text serves for one reply. Two were set for three messages, so the third gets
  // the usual scripted reply.
  expect(told).toEqual([...texts, expect.stringContaining('scripted assistant')]);
  expect((await rows())[1]?.content).toBe(texts[0]);
});

test('a plan can be paused and changed, and a message that is sent meanwhile is read', async () => {
  // The search tool waits until `goOn` is called, which gives the test time to intervene in the
  // middle of the turn.
  const { say, control, rows, goOn } = await openChat({ lingersAt: ['research.web_search'] });
  const frames = await say('Make a plan');
  const { runId } = await lastOf('run', frames);
  const { todos } = await lastOf('plan', frames);
  expect(todos).toContainEqual({ content: 'Check the boats', status: 'pending' });
  await readTo('tool_start', frames);

  // Both requests are accepted while the tool is still waiting. If `goOn` came first, the turn
  // could be over before they arrived.
  const steer = { content: 'Ines brings her dog', messageId: randomUUID() };
  expect(await control('answer', { runId, steer })).toBe(200);
  expect(await control('answer', { runId, plan: { action: 'hold' } })).toBe(200);
  await goOn();
  // The new message has to be read before the turn pauses, so its frame is among those up to
  // `plan_hold`.
  const untilHeld = await readTo('plan_hold', frames);
  expect(untilHeld).toContainEqual(expect.objectContaining({ type: 'steer', id: steer.messageId }));
  expect(untilHeld.at(-1)).toMatchObject({ state: 'held' });

  // The sent list replaces the steps of the plan, so the last plan frame holds this one step, and
  // it is completed.
  const plan = { action: 'continue', todos: [{ content: 'Buy a leash', status: 'pending' }] };
  expect(await control('answer', { runId, plan })).toBe(200);
  const rest = await readTo('[DONE]', frames);
  expect(rest.findLast(({ type }) => type === 'plan')).toMatchObject({
    todos: [{ content: 'Buy a leash', status: 'completed' }],
  });
  // The run has ended, so there is no plan left to pause.
  expect(await control('answer', { runId, plan: { action: 'hold' } })).toBe(409);
  // The message sent meanwhile is stored as a row of its own, right after the one that began the
  // turn.
  expect((await rows()).map(({ content }) => content).slice(0, 2)).toEqual(['Make a plan', steer.content]);
});
