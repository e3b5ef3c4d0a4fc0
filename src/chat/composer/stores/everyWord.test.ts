/*
 * Drives simulated tabs through random steps and then looks for the words that a person typed. Two
 * copies of the app's modules share one map of stored values and one set of locks, but each has
 * its own memory and listeners, as the tabs of a browser do. openTab turns an action's name into
 * calls on the screen on top, and createPerson switches, closes and restarts tabs. Words are
 * expected from the moment they are written until they are erased or may expire; at the end, each
 * must turn up in a sent text, a field or the storage.
 */
import fc from 'fast-check';
import { createStore } from '@/services/createStore';
import { storedDraftOf } from '../data/draft';
import type { TextBeingSent } from './chatDraft';
import type { keepNextMessage } from './keepNextMessage';
import { createNextMessage } from './nextMessage';

// Uses the composer at random, in two browser tabs, and checks that no typed word is ever lost.

const mockStored = new Map<string, string>();
const mockHeld = new Set<string>();
let mockListeners = new Set<(isActive: boolean) => void>();

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    // A reading takes 20 milliseconds, so a step without a pause can land in the middle of it.
    getItem: (key: string) =>
      new Promise((resolve) => setTimeout(() => resolve(mockStored.get(key) ?? null), 20)),
    setItem: async (key: string, value: string) => mockStored.set(key, value),
    removeItem: async (key: string) => mockStored.delete(key),
    getAllKeys: async () => [...mockStored.keys()],
  },
}));
jest.mock('@/services/device/storage/exclusive', () => ({
  async tryLock(name: string) {
    if (mockHeld.has(name)) return null;
    mockHeld.add(name);
    return () => mockHeld.delete(name);
  },
}));
jest.mock('@/services/device/system/foreground', () => {
  // Taken while the modules load, so that each copy of the app stays with its own set after
  // mockListeners has moved on to the next one.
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
  ...['open a', 'open b', 'open new', 'get a chat'],
  ...['open a screen on top', 'go back', 'reload'],
] as const;
type Action = (typeof ACTIONS)[number];
const TAB_ACTIONS = ['start the tab again', 'close the tab', 'look at the other tab', 'sleep'] as const;
type TabAction = (typeof TAB_ACTIONS)[number];

/**
 * Finds words that touch as well: "word3word2" gives word3 and word2. Taking all the digits keeps
 * word12 from passing for word1.
 */
const wordsIn = (text: string) => text.match(/word\d+/g) ?? [];
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

/** Loads the app's modules anew, so that each browser tab has its own number. */
function loadApp(tab: number) {
  const listeners = new Set<(isActive: boolean) => void>();
  mockListeners = listeners;
  let keep: typeof keepNextMessage | undefined;
  let signIn = (_userId: string | null) => {};
  jest.isolateModules(() => {
    signIn = require('@/services/session/userChange').noteSignedInUser;
    keep = require('./keepNextMessage').keepNextMessage;
  });
  if (!keep) throw new Error('The app didn’t load.');
  signIn('asha');
  /** Signing out and in again clears the tab's memory. */
  function forget() {
    signIn(null);
    signIn('asha');
  }
  return { keep, forget, listeners, lock: `marrowtide_chat_draft ${tab}` };
}
type App = ReturnType<typeof loadApp>;

/**
 * Words that must still be found at the end. Whatever may rightly vanish has to be taken out of
 * here.
 */
const written = new Set<string>();
const arrived: string[] = [];
/** Makes each word different. */
let words = 0;

type Conversation = { chatId: string | null; isChatUnconfirmed: boolean };

function openScreen(keep: App['keep'], chatId: string | null = null) {
  const { next, draft } = createNextMessage();
  const conversation = createStore<Conversation>({ chatId, isChatUnconfirmed: false });
  const stop = keep({ next, draft, conversation });
  const sending: (TextBeingSent & { isStoredElsewhere: boolean })[] = [];
  return {
    draft,
    conversation,
    sending,
    rewrite: undefined as ReturnType<typeof draft.beginRewrite> | undefined,
    prompt: '',
    forCall: '',
    /** Text that the outbox stores counts as sent. The rest has to be in the stored draft. */
    stop() {
      stop();
      for (const { text, isStoredElsewhere } of sending) if (isStoredElsewhere) arrived.push(text);
      sending.length = 0;
    },
  };
}

/** Simulates a person who uses the composer of a tab. */
function openTab({ keep, forget, listeners, lock }: App, chatId: string | null = null) {
  forget();
  let screen = openScreen(keep, chatId);
  const beneath: (typeof screen)[] = [];
  const screens = () => [...beneath, screen];

  function write(into: (word: string) => void) {
    const word = `word${words++}`;
    written.add(word);
    into(word);
  }
  const beginSending = (isStoredElsewhere: boolean) =>
    screen.sending.push({ ...screen.draft.beginSending({ isStoredElsewhere }), isStoredElsewhere });
  // Takes the oldest message of the lowest screen that has one, so an answer can reach a screen
  // that is covered by another.
  const takeSent = () =>
    screens()
      .find(({ sending }) => sending.length > 0)
      ?.sending.shift();
  /** The field is locked during a rewrite. */
  const isRewriting = () => screen.draft.rewriteStatus() === 'running';
  /** The buttons are locked during a rewrite and while a message is being sent. */
  const isLocked = () => isRewriting() || screen.sending.some(({ isStoredElsewhere }) => isStoredElsewhere);
  const open = (id: string | null) => screen.conversation.set({ chatId: id, isChatUnconfirmed: false });

  function goBack() {
    const below = beneath.pop();
    if (!below) return;
    screen.stop();
    screen = below;
  }
  function stop() {
    while (beneath.length > 0) goBack();
    screen.stop();
  }

  const acts: Record<Action, () => void> = {
    type: () => isRewriting() || write((word) => screen.draft.type(word + screen.draft.text())),
    'type on': () => isRewriting() || write((word) => screen.draft.type(`${screen.draft.text()} ${word}`)),
    erase() {
      if (isRewriting()) return;
      // Erasing is the user's own wish, so these words are no longer looked for.
      for (const word of wordsIn(screen.draft.text())) written.delete(word);
      screen.draft.type('');
    },
    // The pattern in wordsIn doesn't match "Plan 3", nor the text of a link, so these may
    // disappear without counting as lost.
    suggest: () => screen.draft.suggest(`Plan ${words}`),
    'dismiss the suggestion': () => screen.draft.dropSuggestion(),
    'open a link': () => screen.draft.showPrompt(`Prompt ${words}`),
    'edit and resend': () => write(screen.draft.putBack),
    'get a follow-up back': () => write(screen.draft.prepend),

    enhance() {
      if (!screen.draft.hasText() || isLocked()) return;
      // The finished rewrite repeats this prompt, so accepting it keeps the words. The partial
      // one, "Bet", holds none of them, so the typed text must survive a rewrite that is cut
      // short.
      screen.prompt = screen.draft.text();
      screen.rewrite = screen.draft.beginRewrite(new AbortController());
    },
    'see more of the rewrite': () => screen.rewrite?.('Bet'),
    'see the whole rewrite': () => screen.rewrite?.(`Better: ${screen.prompt}`, true),
    undo: () => screen.draft.rewriteStatus() === 'done' && screen.draft.undoRewrite(),
    accept: () => screen.draft.endRewrite(),

    send() {
      if (isLocked()) return;
      beginSending(true);
    },
    // Unlike send, this has no check for a lock, so it can happen during a rewrite or while
    // another message is under way.
    answer: () => void beginSending(false),
    arrive() {
      const sent = takeSent();
      if (!sent) return;
      arrived.push(sent.text);
      sent.removeFromField();
    },
    fail: () => takeSent()?.returnToField(),

    'write for a call': () =>
      write((word) => {
        // Grows with each word, since the other field is given its whole text each time. When the
        // call ends, the text goes into the message field before this is emptied; the other way
        // round, an empty text would be put there.
        screen.forCall += `${word} `;
        screen.draft.storeTextInOtherField(screen.forCall);
      }),
    'end the call'() {
      screen.draft.prepend(screen.forCall);
      screen.forCall = '';
      screen.draft.storeTextInOtherField(screen.forCall);
    },

    'open a': () => open('a'),
    'open b': () => open('b'),
    'open new': () => open(null),
    'get a chat': () => screen.conversation.set((now) => ({ ...now, chatId: now.chatId ?? 'c' })),

    'open a screen on top'() {
      // The covered screen isn't stopped: its draft and its messages under way go on, and
      // findWords looks there too.
      beneath.push(screen);
      screen = openScreen(keep, 'b');
    },
    'go back': goBack,
    reload() {
      // Read before the screens stop. A reload in chat a comes up in chat b, and a reload anywhere
      // else in a new conversation.
      const { chatId } = screen.conversation.snapshot();
      stop();
      forget();
      screen = openScreen(keep, chatId === 'a' ? 'b' : null);
    },
  };

  return {
    act: (action: Action) => acts[action](),
    show(isActive: boolean) {
      for (const listener of listeners) listener(isActive);
    },
    findWords: () =>
      screens().flatMap(({ draft, sending }) => {
        // Takes in the text that waits behind the shown one, but no suggestion: that isn't the
        // user's own.
        const { text, waiting } = storedDraftOf(draft.snapshot());
        return wordsIn([text, waiting, ...sending.map((one) => one.text)].join());
      }),
    failSending() {
      for (const { sending } of screens()) for (const one of sending.splice(0)) one.returnToField();
    },
    stop,
    /** Simulates that the system kills the app, which can't save anything. */
    async end() {
      // Stopping the screens may write to the storage, which a killed app couldn't do. So the
      // stored values are noted first, late writes get a second to land, and then the noted values
      // are put back.
      const stored = [...mockStored];
      stop();
      await pass(1000);
      mockStored.clear();
      for (const [key, value] of stored) mockStored.set(key, value);
      listeners.clear();
      mockHeld.delete(lock);
    },
  };
}

/** Simulates a person with two tabs. */
function createPerson(apps: App[]) {
  const open = (at: number, chatId?: string) => openTab(apps[at] as App, chatId);
  const tabs: (ReturnType<typeof openTab> | null)[] = [open(0), open(1)];
  let at = 0;
  const tab = () => tabs[at] as ReturnType<typeof openTab>;

  async function end() {
    tab().show(false);
    await pass(3000);
    await tab().end();
    tabs[at] = null;
  }
  async function start() {
    const { lock } = apps[at] as App;
    // The other tab may be reading this one's draft.
    while (mockHeld.has(lock)) await pass(20);
    // The lock is taken before the tab opens, so that the other one can't get hold of this tab's
    // draft meanwhile.
    mockHeld.add(lock);
    tabs[at] = open(at);
  }
  async function lookAtOther() {
    tabs[at]?.show(false);
    // Switches between 0 and 1. A tab that was closed is started again, so tab() finds an open one
    // after each action.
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
      // What no tab shows is dropped after a day, unless it was written in a chat.
      const inChats = [...mockStored.values()].filter((value) => JSON.parse(value).chatId);
      const shown = new Set([...tabs.flatMap((one) => one?.findWords() ?? []), ...wordsIn(inChats.join())]);
      // Words that stand in no tab and in no chat's stored draft may expire in the 25 hours that
      // follow, so they are no longer expected. Deleting from a Set during its own loop skips no
      // entry.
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
      // Messages under way go back into their fields, so their words must be found like the
      // others. The waits give saves time to land, before the screens stop and again after.
      for (const one of left) one.failSending();
      await pass(3000);
      for (const one of left) one.stop();
      await pass(3000);
      const kept = left.flatMap((one) => one.findWords());
      const found = new Set([...kept, ...wordsIn([...arrived, ...mockStored.values()].join())]);
      return [...written].filter((word) => !found.has(word));
    },
  };
}

test('whatever the user does, each word that they typed was sent, or is in the field or a chat’s draft', async () => {
  jest.useFakeTimers();
  const apps = [loadApp(0), loadApp(1)];
  // Open both tabs once, so that each gets its number.
  await createPerson(apps).findLost();
  // The pauses end before a 20-millisecond reading is done, soon after it, or long after several.
  const step = fc.tuple(fc.constantFrom(...ACTIONS, ...TAB_ACTIONS), fc.constantFrom(0, 30, 1500));
  await fc.assert(
    fc.asyncProperty(fc.array(step, { minLength: 2, maxLength: 25 }), async (steps) => {
      // The runs share these, so each starts empty. The word counter goes on instead, so that a
      // word left from an earlier run can't pass for one of this run.
      for (const left of [mockStored, written]) left.clear();
      arrived.length = 0;
      // A tab that was ended in an earlier run has given up its lock.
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
            ['open a screen on top', 0],
            ['type', 1500],
            ['go back', 0],
            ['type', 0],
            ['type', 0],
          ],
        ],
        [
          [
            ['type', 0],
            ['start the tab again', 0],
            ['open a screen on top', 0],
            ['go back', 30],
            ['type', 0],
            ['type', 0],
          ],
        ],
        [
          [
            ['write for a call', 0],
            ['send', 0],
            ['open a screen on top', 0],
            ['type', 1500],
            ['go back', 0],
            ['open a screen on top', 0],
            ['type', 0],
            ['type', 1500],
          ],
        ],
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
