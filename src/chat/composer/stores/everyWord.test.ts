import fc from 'fast-check';
import { createStore } from '@/services/createStore';
import { noteSignedInUser } from '@/services/session/userChange';
import { keptOf } from '../data/draft';
import type { HandedText } from './chatDraft';
import { keepNextMessage } from './keepNextMessage';
import { createNextMessage } from './nextMessage';

const mockStored = new Map<string, string>();

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    getItem: (key: string) =>
      new Promise((resolve) => setTimeout(() => resolve(mockStored.get(key) ?? null), 20)),
    setItem: async (key: string, value: string) => mockStored.set(key, value),
    removeItem: async (key: string) => mockStored.delete(key),
    getAllKeys: async () => [...mockStored.keys()],
  },
}));
jest.mock('@/services/device/system/foreground', () => ({ onForegroundChange: () => () => {} }));

const ACTIONS = [
  ...['type', 'type', 'type on', 'erase', 'suggest', 'dismiss the suggestion', 'open a link'],
  ...['edit and resend', 'get a follow-up back'],
  ...['enhance', 'see more of the rewrite', 'see the whole rewrite', 'undo', 'accept'],
  ...['send', 'answer', 'arrive', 'fail'],
  ...['write for a call', 'end the call'],
  ...['open a', 'open b', 'open new', 'get a chat', 'reload'],
] as const;
type Action = (typeof ACTIONS)[number];

const wordsIn = (text: string) => text.match(/word\d+/g) ?? [];
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

/** A person at the composer. Every word of theirs is another one, so that each can be looked for. */
function createPerson() {
  const chat = createStore({ visit: {}, chatId: null as string | null, isMinted: false });
  let { next, draft } = createNextMessage();
  let stop = keepNextMessage({ next, draft, conversation: chat });
  let words = 0;
  let rewrite: ReturnType<typeof draft.beginRewrite> | undefined;
  let prompt = '';
  let forCall = '';
  const written = new Set<string>();
  const arrived: string[] = [];
  let sending: (HandedText & { isKept: boolean })[] = [];

  function write(into: (word: string) => void) {
    const word = `word${words++}`;
    written.add(word);
    into(word);
  }
  const handOver = (isKept: boolean) => sending.push({ ...draft.handOver({ isKept }), isKept });
  const open = (chatId: string | null) => chat.set({ visit: {}, chatId, isMinted: false });
  /** The field is locked meanwhile. */
  const isLocked = () => draft.rewriteStatus() === 'running' || sending.some(({ isKept }) => isKept);

  const acts: Record<Action, () => void> = {
    type: () => isLocked() || write((word) => draft.type(word + draft.text())),
    'type on': () => isLocked() || write((word) => draft.type(`${draft.text()} ${word}`)),
    erase() {
      if (isLocked()) return;
      for (const word of wordsIn(draft.text())) written.delete(word);
      draft.type('');
    },
    suggest: () => draft.suggest(`Plan ${words}`),
    'dismiss the suggestion': () => draft.dropSuggestion(),
    'open a link': () => draft.offer(`Prompt ${words}`),
    'edit and resend': () => write(draft.putBack),
    'get a follow-up back': () => write(draft.prepend),

    enhance() {
      if (!draft.hasText() || isLocked()) return;
      prompt = draft.text();
      rewrite = draft.beginRewrite(new AbortController());
    },
    'see more of the rewrite': () => rewrite?.('Bet'),
    'see the whole rewrite': () => rewrite?.(`Better: ${prompt}`, true),
    undo: () => draft.rewriteStatus() === 'done' && draft.undoRewrite(),
    accept: () => draft.endRewrite(),

    send() {
      if (isLocked()) return;
      handOver(true);
    },
    answer: () => void handOver(false),
    arrive() {
      const sent = sending.shift();
      if (!sent) return;
      arrived.push(sent.text);
      sent.leave();
    },
    fail: () => sending.shift()?.giveBack(),

    'write for a call': () =>
      write((word) => {
        forCall += `${word} `;
        draft.keepToo(forCall);
      }),
    'end the call'() {
      draft.prepend(forCall);
      forCall = '';
      draft.keepToo(forCall);
    },

    'open a': () => open('a'),
    'open b': () => open('b'),
    'open new': () => open(null),
    'get a chat': () => chat.set((now) => ({ ...now, chatId: now.chatId ?? 'c' })),
    reload() {
      stop();
      // The outbox brings these back.
      for (const { text, isKept } of sending) if (isKept) arrived.push(text);
      sending = [];
      forCall = '';
      rewrite = undefined;
      ({ next, draft } = createNextMessage());
      stop = keepNextMessage({ next, draft, conversation: chat });
    },
  };

  return {
    act: (action: Action) => acts[action](),
    async findLost() {
      for (const one of sending) one.giveBack();
      await pass(3000);
      stop();
      await pass(3000);
      const { text, waiting } = keptOf(draft.snapshot());
      const found = new Set(wordsIn([...arrived, text, waiting, ...mockStored.values()].join()));
      return [...written].filter((word) => !found.has(word));
    },
  };
}

test('whatever happens around a text, every word is sent, in the field or in a chat’s draft', async () => {
  jest.useFakeTimers();
  noteSignedInUser('asha');
  const hour = fc.array(fc.tuple(fc.constantFrom(...ACTIONS), fc.constantFrom(0, 30, 1500)), {
    minLength: 2,
    maxLength: 25,
  });
  await fc.assert(
    fc.asyncProperty(hour, async (actions) => {
      mockStored.clear();
      const person = createPerson();
      for (const [action, pause] of actions) {
        person.act(action);
        await pass(pause);
      }
      expect(await person.findLost()).toEqual([]);
    }),
    { numRuns: 1000 },
  );
  jest.useRealTimers();
});
