/*
 * Runs prompt rewrites against a mocked streaming request, whose answer each test writes and ends
 * by hand. The tests cover the context that is sent, how long undo is offered, and that the user's
 * own text survives a failed, repeated or interrupted rewrite. `begin` leaves a rewrite half done,
 * with "Build" received and the stream still open.
 */
import { storedDraftOf } from '@/chat/composer/data/draft';
import { type ChatSession, createChatSession, startChatSession } from './chatSession';
import { openConversation } from './conversation/openConversation';
import { enhanceDraft, removeUndoLater } from './enhancement';

type Answer = { write: (text: string) => void; end: () => void };
/**
 * Jest moves `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with `mock`.
 */
let mockRequests: { body: { prompt: string; conversationContext?: string }; signal: AbortSignal }[] = [];
let mockAnswer: Answer;

jest.mock('@/services/fetchAsUser', () => ({
  async fetchAsUser(_path: string, request: (typeof mockRequests)[number]) {
    mockRequests.push(request);
    const body = new ReadableStream({
      start(stream) {
        // `start` runs while the stream is constructed, so `mockAnswer` belongs to the latest
        // request before its response is returned.
        mockAnswer = {
          write: (text) => stream.enqueue(new TextEncoder().encode(text)),
          end: () => stream.close(),
        };
      },
    });
    return new Response(body);
  },
}));
// Always in the foreground, so `removeUndoLater` starts its countdown at once.
jest.mock('@/services/device/system/foreground', () => ({
  isInForeground: () => true,
  onForegroundChange: () => () => {},
}));

const settle = () => new Promise((resolve) => setTimeout(resolve, 5));

async function begin() {
  mockRequests = [];
  const chat = createChatSession();
  const stop = startChatSession(chat);
  chat.draft.type(' a kite ');
  void enhanceDraft(chat);
  await settle();
  mockAnswer.write('Build');
  await settle();
  return { chat, stop };
}

test('a rewrite gets the end of the conversation, and can be undone for eight seconds', async () => {
  const chat = createChatSession();
  mockRequests = [];
  chat.messages.replaceAll(
    [...'abcdefgh'].map((id) => ({ id, role: 'user', content: id + '😀'.repeat(700) })),
  );
  chat.draft.type(' a kite ');
  void enhanceDraft(chat);
  await settle();
  // Of eight messages, the last six remain. Each is cut to 600 characters: its letter and 599
  // emoji. An emoji is two UTF-16 units, so this also proves that none is counted twice or split.
  const conversationContext = [...'cdefgh'].map((id) => `user: ${id}${'😀'.repeat(599)}`).join('\n\n');
  expect(mockRequests[0]?.body).toEqual({ prompt: 'a kite', conversationContext });
  mockAnswer.write('Build');
  mockAnswer.end();
  await settle();

  // `settle` needs the real clock, so time is faked only after the rewrite has ended, but before
  // the countdown starts.
  jest.useFakeTimers();
  removeUndoLater(chat.draft);
  jest.advanceTimersByTime(7999);
  expect(chat.draft.rewriteStatus()).toBe('done');
  jest.advanceTimersByTime(1);
  expect(chat.draft.rewriteStatus()).toBe('none');
  jest.useRealTimers();
});

test('undo restores the user’s own text, even after a failed and a second rewrite', async () => {
  const { chat, stop } = await begin();
  mockAnswer.end();
  await settle();
  // The empty answer counts as a failure and leaves "Build" in place, still undoable.
  for (const [rewrite, shown] of [
    ['', 'Build'],
    ['Build a box', 'Build a box'],
  ]) {
    void enhanceDraft(chat);
    await settle();
    if (rewrite) mockAnswer.write(rewrite);
    mockAnswer.end();
    await settle();
    expect([chat.draft.text(), chat.draft.rewriteStatus()]).toEqual([shown, 'done']);
  }
  // One undo goes back past both successful rewrites, not just to "Build".
  chat.draft.undoRewrite();
  expect(chat.draft.text()).toBe('a kite');
  stop();
});

test('an unfinished rewrite never replaces what the user wrote', async () => {
  const { chat, stop } = await begin();
  // The field shows the partial rewrite, while the draft to be stored still holds the user's text,
  // spaces included.
  expect([chat.draft.text(), storedDraftOf(chat.draft.snapshot()).text]).toEqual(['Build', ' a kite ']);
  // There is no `settle` after this: the switch has to restore the text and abort the request
  // synchronously.
  openConversation(chat, '00000000-0000-4000-8000-000000000000');
  expect(chat.draft.text()).toBe(' a kite ');
  expect(mockRequests[0]?.signal.aborted).toBe(true);
  stop();
});

// A suggestion goes above the user's text, so both are sent and nothing is left. The others take
// the field over, and the user's text comes back after sending.
test.each<[string, (chat: ChatSession) => void, shown: string, afterSend: string]>([
  ['a suggestion', ({ draft }) => draft.suggest('Plan my day'), 'Plan my day\n\n a kite ', ''],
  ['a message to be sent again', ({ draft }) => draft.putBack('Ahoy'), 'Ahoy', ' a kite '],
  ['typing', ({ draft }) => draft.type('Build it'), 'Build it', ' a kite '],
])('%s ends the rewrite, and the user’s text isn’t lost', async (_, act, shown, afterSend) => {
  const { chat, stop } = await begin();
  act(chat);
  // The mocked stream ignores the abort signal, so this late text does arrive and must not reach
  // the field.
  mockAnswer.write(' a box kite');
  await settle();
  expect([chat.draft.text(), mockRequests[0]?.signal.aborted]).toEqual([shown, true]);
  chat.draft.beginSending().removeFromField();
  expect(chat.draft.text()).toBe(afterSend);
  stop();
});
