import fc from 'fast-check';
import { createStore } from '@/services/createStore';
import { keptOf } from '../data/draft';
import type { HandedText } from './chatDraft';
import type { keepNextMessage } from './keepNextMessage';
import { createNextMessage } from './nextMessage';

const mockStored = new Map<string, string>();
const mockHeld = new Set<string>();
let mockListeners = new Set<(isActive: boolean) => void>();

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    getItem: (key: string) =>
      new Promise((resolve) => setTimeout(() => resolve(mockStored.get(key) ?? null), 20)),
    setItem: async (key: string, value: string) => mockStored.set(key, value),
    removeItem: async (key: string) => mockStored.delete(key),
    getAllKeys: async () => [...mockStored.keys()],
  },
}));
jest.mock('@/services/device/storage/exclusive', () => ({
  async takeExclusively(name: string) {
    if (mockHeld.has(name)) return null;
    mockHeld.add(name);
    return () => mockHeld.delete(name);
  },
}));
jest.mock('@/services/device/system/foreground', () => {
  const listeners = mockListeners;
  return {
    onForegroundChange(listener: (isActive: boolean) => void) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
});

const ACTIONS = [
  ...['type', 'type', 'type on', 'erase', 'suggest', 'dismiss the suggestion', 'open a link'],
  ...['edit and resend', 'get a follow-up back'],
  ...['enhance', 'see more of the rewrite', 'see the whole rewrite', 'undo', 'accept'],
  ...['send', 'answer', 'arrive', 'fail'],
  ...['write for a call', 'end the call'],
  ...['open another chat', 'reload'],
] as const;
type Action = (typeof ACTIONS)[number];
const TAB_ACTIONS = ['start the tab again', 'close the tab', 'look at the other tab', 'sleep'] as const;
type TabAction = (typeof TAB_ACTIONS)[number];

const wordsIn = (text: string) => text.match(/word\d+/g) ?? [];
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

/** Each tab of the app has modules of its own, and so a number. */
function loadApp(tab: number) {
  const listeners = new Set<(isActive: boolean) => void>();
  mockListeners = listeners;
  let keep: typeof keepNextMessage | undefined;
  jest.isolateModules(() => {
    require('@/services/session/userChange').noteSignedInUser('asha');
    keep = require('./keepNextMessage').keepNextMessage;
  });
  if (!keep) throw new Error('The app didn’t load.');
  return { keep, listeners, lock: `marrowtide_chat_draft ${tab}` };
}
type App = ReturnType<typeof loadApp>;

const written = new Set<string>();
const arrived: string[] = [];
/** Every word that is written is another one, so that each can be looked for. */
let words = 0;

/** A person at the composer of one tab. */
function openTab({ keep, listeners, lock }: App) {
  const conversation = createStore({ chatId: null, isMinted: false });
  let { next, draft } = createNextMessage();
  let stop = keep({ next, draft, conversation });
  let rewrite: ReturnType<typeof draft.beginRewrite> | undefined;
  let prompt = '';
  let forCall = '';
  let sending: (HandedText & { isKept: boolean })[] = [];

  function write(into: (word: string) => void) {
    const word = `word${words++}`;
    written.add(word);
    into(word);
  }
  const handOver = (isKept: boolean) => sending.push({ ...draft.handOver({ isKept }), isKept });
  /** The field is locked meanwhile. */
  const isRewriting = () => draft.rewriteStatus() === 'running';
  /** And so are its buttons. */
  const isLocked = () => isRewriting() || sending.some(({ isKept }) => isKept);

  /** The outbox does, after an end of the app. */
  function bringBack() {
    for (const { text, isKept } of sending) if (isKept) arrived.push(text);
  }

  const acts: Record<Action, () => void> = {
    type: () => isRewriting() || write((word) => draft.type(word + draft.text())),
    'type on': () => isRewriting() || write((word) => draft.type(`${draft.text()} ${word}`)),
    erase() {
      if (isRewriting()) return;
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

    'open another chat': () => draft.dropSuggestion(),
    reload() {
      stop();
      bringBack();
      sending = [];
      forCall = '';
      rewrite = undefined;
      ({ next, draft } = createNextMessage());
      stop = keep({ next, draft, conversation });
    },
  };

  return {
    act: (action: Action) => acts[action](),
    show(isActive: boolean) {
      for (const listener of listeners) listener(isActive);
    },
    findWords() {
      const { text, waiting } = keptOf(draft.snapshot());
      return wordsIn([text, waiting, ...sending.map((one) => one.text)].join());
    },
    giveBack() {
      for (const one of sending) one.giveBack();
    },
    stop: () => stop(),
    /** The system ends it, and asks nobody. */
    end() {
      bringBack();
      listeners.clear();
      mockHeld.delete(lock);
    },
  };
}

/** A person with two tabs, of which they look at one. */
function createPerson(apps: App[]) {
  const open = (at: number) => openTab(apps[at] as App);
  const tabs: (ReturnType<typeof openTab> | null)[] = [open(0), open(1)];
  let at = 0;
  const tab = () => tabs[at] as ReturnType<typeof openTab>;

  async function end() {
    tab().show(false);
    await pass(3000);
    tab().end();
    tabs[at] = null;
  }
  async function start() {
    const { lock } = apps[at] as App;
    // The other tab may just be looking at what this one has left.
    while (mockHeld.has(lock)) await pass(20);
    mockHeld.add(lock);
    tabs[at] = open(at);
  }
  async function lookAtOther() {
    tabs[at]?.show(false);
    at = 1 - at;
    if (tabs[at]) tab().show(true);
    else await start();
  }
  const acts: Record<TabAction, () => Promise<void>> = {
    async 'start the tab again'() {
      await end();
      await start();
    },
    async 'close the tab'() {
      await end();
      await lookAtOther();
    },
    'look at the other tab': lookAtOther,
    async sleep() {
      await pass(3000);
      // What no tab shows is dropped after a day.
      const shown = new Set(tabs.flatMap((one) => one?.findWords() ?? []));
      for (const word of written) if (!shown.has(word)) written.delete(word);
      tab().show(false);
      await pass(25 * 3_600_000);
      tab().show(true);
    },
  };

  const isOfTabs = (action: Action | TabAction): action is TabAction => action in acts;
  return {
    act: async (action: Action | TabAction) => (isOfTabs(action) ? acts[action]() : tab().act(action)),
    async findLost() {
      const left = tabs.flatMap((one) => one ?? []);
      for (const one of left) one.giveBack();
      await pass(3000);
      for (const one of left) one.stop();
      await pass(3000);
      const kept = left.flatMap((one) => one.findWords());
      const found = new Set([...kept, ...wordsIn([...arrived, ...mockStored.values()].join())]);
      return [...written].filter((word) => !found.has(word));
    },
  };
}

test('whatever happens around a text, every word is sent, in the field or in a chat’s draft', async () => {
  jest.useFakeTimers();
  const apps = [loadApp(0), loadApp(1)];
  // Each takes its number.
  await createPerson(apps).findLost();
  const step = fc.tuple(fc.constantFrom(...ACTIONS, ...TAB_ACTIONS), fc.constantFrom(0, 30, 1500));
  await fc.assert(
    fc.asyncProperty(fc.array(step, { minLength: 2, maxLength: 25 }), async (steps) => {
      for (const left of [mockStored, written]) left.clear();
      arrived.length = 0;
      for (const { lock } of apps) mockHeld.add(lock);
      const person = createPerson(apps);
      for (const [action, pause] of steps) {
        await person.act(action);
        await pass(pause);
      }
      expect(await person.findLost()).toEqual([]);
    }),
    {
      numRuns: 1000,
      examples: [
        [
          [
            ['close the tab', 0],
            ['type on', 0],
            ['close the tab', 1500],
            ['look at the other tab', 0],
            ['type on', 0],
            ['close the tab', 0],
            ['type on', 0],
            ['type on', 0],
          ],
        ],
        [
          [
            ['type', 0],
            ['sleep', 0],
            ['reload', 0],
          ],
        ],
      ],
    },
  );
  jest.useRealTimers();
});
