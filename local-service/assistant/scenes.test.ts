/*
 * Plays the scenes over HTTP as a client would, and checks the choice of scenes and the text
 * helpers by direct calls. The first test takes its words from the reply to "help", so a scene
 * that is listed there is covered without a change here. It needs the service to be running at
 * `origin`.
 */
import { testClients } from '../testClients';
import { readFrames } from '../testStreams';
import { pickScene, scenesFor } from './scenes';
import { unwrap } from './script';
import { writeWords } from './writeWords';

const origin = process.env.EXPO_PUBLIC_WEB_ORIGIN;
const { call, createUser, signIn } = testClients();

test('every scene in the list of "help" can be played to its end', async () => {
  const { supabase, headers } = await signIn(await createUser({ pace: 0 }));
  // Sends one message and follows the stream to its end. It has to reply to questions and requests
  // for permission on the way, because the scene waits for them.
  const play = async (message: string) => {
    const response = await fetch(`${origin}/api/chat/harness`, {
      method: 'POST',
      headers: { ...headers, 'content-type': 'application/json' },
      body: JSON.stringify({ message }),
    });
    // Filled by the "run" event, which must arrive before the first question: each answer names
    // the chat and the run.
    const run = { chatId: '', runId: '' };
    let ending = '';
    const answer = (body: object) => call('POST', '/api/chat/harness/answer', { ...run, ...body }, headers);
    try {
      for await (const frame of readFrames(response)) {
        if (frame.type === 'run') Object.assign(run, frame);
        // An empty object still counts as an answer, so the scene continues with its next part
        // instead of parking the questions.
        if (frame.type === 'question') await answer({ requestId: frame.requestId, answers: {} });
        if (frame.type === 'approval_request') await answer({ callId: frame.callId, decision: 'allow' });
        // The closing "[DONE]" is skipped to keep the event before it. An error is recorded by its
        // message, and a normal end by its type, "done".
        if (frame.type !== '[DONE]') ending = String(frame.message ?? frame.type);
      }
    } catch {
      ending = 'cut';
    }
    return { chatId: run.chatId, ending };
  };

  const { data } = await supabase
    .from('messages')
    .select('content')
    .eq('chat_id', (await play('help')).chatId)
    .eq('role', 'assistant');
  // Takes "inbox" from a line such as "- **inbox** – work in a connected app".
  const words = [...(data?.[0]?.content ?? '').matchAll(/^- \*\*(.+?)\*\*/gm)].map(([, word]) => word ?? '');
  expect(words.length).toBeGreaterThan(20);
  const endings = await Promise.all(
    words.map(async (word) => [word, (await play(`Show me: ${word}!`)).ending]),
  );
  // `Promise.all` keeps the order of the words, so these exceptions must stand in the order of the
  // list.
  expect(endings.filter(([, ending]) => ending !== 'done')).toEqual([
    ['error', 'The model is overloaded. Please try again in a moment.'],
    ['break off', 'The model stopped answering.'],
    ['timeout', 'The task took too long. What I found until then is kept.'],
    ['cut', 'cut'],
  ]);
});

// A word sent alone matches at position 0 in every scene that has it, and the stable sort then
// prefers the earlier scene. The later one doesn't get its own word back, and is reported.
test.each([false, true])('no two scenes have the same word (agent mode: %s)', (isAgent) => {
  const taken = scenesFor(isAgent).flatMap((scene) =>
    scene.triggerWords.filter((word) => pickScene(word, { isAgent }) !== scene),
  );
  expect(taken).toEqual([]);
});

test('replies don’t contain the line breaks of the script’s code', () => {
  const script = `
    One paragraph
    in two lines.

    - a point that goes on
      in the next line
    - another

    \`\`\`
    a
      b
    \`\`\`
  `;
  expect(unwrap(script)).toBe(
    'One paragraph in two lines.\n\n- a point that goes on in the next line\n- another\n\n```\na\n  b\n```',
  );
});

test('a long reply has exactly the requested number of words', () => {
  // Heading marks are removed first, since "##" would otherwise count as a word.
  const count = (text: string) => text.replace(/^## /gm, '').split(/\s+/).length;
  expect([1, 45, 20_000].map((length) => count(writeWords(length)))).toEqual([1, 45, 20_000]);
});
