/*
 * Checks how the composer's draft survives restarts, closed tabs, chat changes and stacked
 * screens, against a device simulated in memory. The `mock…` variables are that device: storage,
 * files, locks and listeners are shared by the simulated tabs, while session storage belongs to
 * one tab and its reloads. `openTab` loads the modules anew and starts a screen in them, and
 * `openScreen` adds further screens within the same modules. Time is fake, so nothing is loaded,
 * saved or copied until a test awaits `pass`. Most tests therefore alternate between an action, a
 * `pass` long enough for its effect, and a look at the field or the stored records.
 */
import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { createStore } from '@/services/createStore';
import { noteSignedInUser } from '@/services/session/userChange';
import { NO_BELONGINGS } from '../data/nextMessage';
import type { keepNextMessage } from './keepNextMessage';
import { armSkill, createNextMessage, removeAttachments, selectRecipe, setAttachments } from './nextMessage';

/**
 * Records are stored under this prefix, a colon and the user's id. A `#` and more may follow,
 * which `storedText` cuts off.
 */
const KEY = 'marrowtide_chat_draft';
/**
 * Jest moves the `jest.mock` calls above the imports and lets their factories use outer variables
 * only if the names begin with `mock`, so the shared state has to keep that prefix.
 */
const mockStored = new Map<string, string>();
const mockFiles = new Set<string>();
let mockIsFull = false;
/**
 * `keepFile` waits for this promise before a copy exists. A test that needs a slow copy replaces
 * it before it attaches the file, as the promise is read when the copying begins.
 */
let mockCopying = Promise.resolve();
/**
 * Runs after each successful write, which lets a test make something happen in the middle of a
 * save.
 */
let mockOnWrite = () => {};
const mockHeld = new Set<string>();
/**
 * The session storage for the next tab to be loaded. `openTab` sets it before loading the modules.
 */
let mockMemory = new Map<string, string>();
/**
 * Isn't reset between tests, so each tab of the whole run gets a number of its own.
 */
let mockTabs = 0;
const mockListeners = new Set<(isActive: boolean) => void>();
/**
 * At 0, the next read of a draft is the slow one. `beforeEach` sets it to 1, so reads are quick
 * unless `begin` sets it back.
 */
let mockReads = 0;
/**
 * Reaches the screens of all open tabs at once, because they share one set of listeners. A closed
 * screen has removed its listener.
 */
const showApp = (isActive: boolean) => {
  for (const listener of mockListeners) listener(isActive);
};

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    // After `begin`, the first read of a draft takes longer than the delay after which a change is saved.
    getItem: (key: string) =>
      new Promise((resolve) =>
        setTimeout(
          () => resolve(mockStored.get(key) ?? null),
          key.startsWith('marrowtide_chat_draft:') && mockReads++ === 0 ? 1500 : 0,
        ),
      ),
    async setItem(key: string, value: string) {
      // Throws before the map is touched, so a failed write leaves the earlier value in place.
      if (mockIsFull) throw new Error('It is full.');
      mockStored.set(key, value);
      mockOnWrite();
    },
    removeItem: async (key: string) => mockStored.delete(key),
    getAllKeys: async () => [...mockStored.keys()],
  },
}));
jest.mock('@/services/device/storage/exclusive', () => ({
  async tryLock(name: string) {
    // Doesn't wait for a held lock but returns null at once, which tells a tab that the name is
    // taken.
    if (mockHeld.has(name)) return null;
    mockHeld.add(name);
    return () => mockHeld.delete(name);
  },
}));
jest.mock('@/services/device/storage/tabMemory', () => {
  // Read once, while the factory runs for a tab's modules. Reading `mockMemory` inside `get` and
  // `set` instead would give every open tab the storage of the latest one.
  const ofThisTab = mockMemory;
  return {
    tabMemory: {
      get: (key: string) => ofThisTab.get(key) ?? null,
      set: (key: string, value: string) => ofThisTab.set(key, value),
      countTabs: () => mockTabs++,
      isInUse: () => false,
    },
  };
});
jest.mock('@/services/device/files/localFiles', () => ({
  async writeCacheFile({ name }: { name: string }, { copyOf }: { copyOf: string }) {
    // A kept copy that has been deleted can't be restored, so a test notices if a copy goes too
    // early. Other addresses, such as `blob:1`, aren't checked.
    if (copyOf.startsWith('kept:') && !mockFiles.has(copyOf)) throw new Error('There is no such file.');
    return { uri: `cache:${name}` };
  },
  async keepFile(_uri: string, path: string) {
    // The file counts as stored only after this wait. Until then the draft refers to a file that
    // wouldn't survive a restart.
    await mockCopying;
    mockFiles.add(`kept:${path}`);
    return `kept:${path}`;
  },
  deleteFile: async (uri: string) => mockFiles.delete(uri),
}));
jest.mock('@/services/device/system/foreground', () => ({
  onForegroundChange(listener: (isActive: boolean) => void) {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

const HOUR = 3_600_000;
/**
 * The async variant also lets promise callbacks run between timers. Saving and loading are chains
 * of promises and timers, and would get stuck halfway with the synchronous one.
 */
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
/** Reads the stored text, whichever tab has written it. */
function storedText() {
  // Looks for the records of `asha` only and takes the first one. With `asha#2`, for example, the
  // part before `#` still matches. A draft of `ravi` gives undefined, like no draft at all.
  const found = [...mockStored].find(([key]) => key.split('#')[0] === `${KEY}:asha`);
  return found && JSON.parse(found[1]).text;
}
const file: PendingAttachment = {
  id: 'f1',
  type: 'document',
  uri: 'blob:1',
  name: 'boats.csv',
  mimeType: '',
};

/** Loads the app's modules anew, as each browser tab has its own number. */
function openTab(chatId: string | null = null, userId = 'asha', memory = new Map<string, string>()) {
  let keep: typeof keepNextMessage | undefined;
  let work: typeof import('@/services/unsentWork') | undefined;
  let pasted: typeof import('@/chat/messages/data/pastedTexts') | undefined;
  // Has to come before the modules are loaded, since the `tabMemory` mock takes the map at that
  // moment.
  mockMemory = memory;
  // Gives the tab its own module state, above all its own `screens` stack. Without this, a second
  // tab would count as a screen laid over the first and take its draft.
  jest.isolateModules(() => {
    // The isolated modules don't share the user noted in `beforeEach`. This has to come before
    // `keep` is called, because `keepNextMessage` reads the user once and saves nothing without
    // one.
    require('@/services/session/userChange').noteSignedInUser(userId);
    keep = require('./keepNextMessage').keepNextMessage;
    work = require('@/services/unsentWork');
    pasted = require('@/chat/messages/data/pastedTexts');
  });
  // Locks that aren't in this snapshot count as this tab's when it closes, including those of tabs
  // opened later.
  const before = new Set(mockHeld);
  const screen = openScreen(keep, chatId);
  return {
    ...screen,
    paste(text: string) {
      // Remembers the text before typing it, so that the save which the typing sets off can
      // already know it as pasted.
      pasted?.rememberPasted(text);
      screen.draft.type(text);
    },
    containsPasted: () => pasted?.hasInsertedPart(screen.draft.text()),
    isEndangered: () => work?.endangeredWork().length !== 0,
    /** Reloads the tab, which keeps its session storage. */
    startAgain: (place: string | null = null) => openTab(place, userId, memory),
    /** Opens a second chat screen on top, as a notification does. */
    layAnotherOver: (place: string | null = 'b') => openScreen(keep, place),
    /** Closes the tab and releases its locks, as a reload does. */
    async close() {
      // The last save has to finish while the tab still holds its locks. Only then may another tab
      // take the record over.
      await screen.close();
      for (const name of mockHeld) if (!before.has(name)) mockHeld.delete(name);
    },
  };
}

/**
 * Each screen has stores of its own, but screens opened with the same `keep` share one stack and
 * hand the draft to one another.
 */
function openScreen(keep: typeof keepNextMessage | undefined, chatId: string | null) {
  const { next, draft } = createNextMessage();
  const conversation = createStore({ chatId, isChatUnconfirmed: false });
  const stop = keep?.({ next, draft, conversation });
  return {
    next,
    draft,
    // Changes the chat within the open screen, unlike `startAgain`, which loads everything anew in
    // another place.
    open: (id: string | null) => conversation.set({ chatId: id, isChatUnconfirmed: false }),
    async close() {
      // Stopping starts a last save without the usual delay, so the 100 ms that follow are enough
      // even for text typed just before.
      stop?.();
      await pass(100);
    },
  };
}

/** Starts the app with a stored draft. */
function begin({
  owner = 'asha',
  age = 0,
  chatId = null as string | null,
  earlier = null as object | null,
} = {}) {
  // Makes the read of this draft take 1500 ms, longer than the save delay of 1000 ms. Tests can
  // act in between.
  mockReads = 0;
  const saved = { text: 'Saved ', chatId: null, earlier, keptBy: owner, keptAt: Date.now() - age };
  // The key has no `#` part, so this record belongs to the user but to no particular tab.
  mockStored.set(`${KEY}:${owner}`, JSON.stringify(saved));
  return openTab(chatId);
}

beforeEach(() => {
  jest.useFakeTimers();
  for (const device of [mockStored, mockFiles, mockHeld, mockListeners]) device.clear();
  // Any number but 0 makes the first read quick. Only `begin` asks for the slow one.
  mockReads = 1;
  // Covers the modules imported at the top. Those that `openTab` loads are told separately.
  noteSignedInUser('asha');
});
afterEach(async () => {
  // Finish pending saves.
  await pass(3000);
  jest.useRealTimers();
});

/** Whether the draft from `begin` is still stored. */
const isStillStored = () => [...mockStored.values()].join().includes('Saved ');

// A draft from a new conversation lasts 24 hours: one millisecond more and it is deleted. A draft
// with an `earlier` message is still there after 29 days. The last two are hidden but kept, as
// they belong to another user or to a different place than chat `a`.
test.each([
  [{ age: 23 * HOUR }, 'Saved ', true],
  [{ age: 24 * HOUR + 1 }, '', false],
  [{ age: 29 * 24 * HOUR, earlier: { id: 'm1', replyId: 'm2' } }, 'Saved ', true],
  [{ owner: 'ravi' }, '', true],
  [{ chatId: 'a' }, '', true],
])('with %j the field gets %j, and that it stays stored is %j', async (situation, shown, isStored) => {
  const { draft } = begin(situation);
  await pass(5000);
  expect([draft.text(), isStillStored()]).toEqual([shown, isStored]);
});

test('nothing is saved before the draft is restored, and a prompt that has arrived meanwhile goes first', async () => {
  const { draft } = begin();
  draft.showPrompt('Prompt');
  // By now the save delay of 1000 ms is over, but the read of 1500 ms isn't. A save at this point
  // would replace the stored draft with the prompt.
  await pass(1400);
  expect(storedText()).toBe('Saved ');
  await pass(2000);
  expect(draft.text()).toBe('Prompt');
  draft.beginSending().removeFromField();
  expect(draft.text()).toBe('Saved ');
});

test('a text is saved after a pause or on leaving the app, and a blank one is removed', async () => {
  // The stored draft belongs to `ravi`, so it must neither fill the field nor vanish when `asha`
  // empties hers.
  const { draft } = begin({ owner: 'ravi' });
  await pass(3000);
  draft.type('One');
  // 900 ms is less than the save delay, so typing alone has stored nothing yet. Leaving the app
  // saves without waiting for the rest.
  await pass(900);
  expect(storedText()).toBeUndefined();
  showApp(false);
  await pass(100);
  expect(storedText()).toBe('One');
  draft.type('  ');
  // A blank text doesn't wait for the delay: `noteChange` flushes when the draft is empty, so 100
  // ms are enough.
  await pass(100);
  expect([storedText(), isStillStored()]).toEqual([undefined, true]);
});

test('text that returns to the field is stored at once', async () => {
  const { draft } = openTab();
  await pass(100);
  // This isn't typing, so `noteChange` flushes the save. The text may be stored nowhere else at
  // this moment.
  draft.prepend('And the gulls?');
  await pass(100);
  expect(storedText()).toBe('And the gulls?');
});

test.each([
  ['typed', false],
  ['pasted', true],
])('the app knows after a restart that two lines were %s', async (how, isPasted) => {
  const lines = 'A page about the harbour\nwith blue letters';
  const before = openTab();
  await pass(100);
  if (how === 'pasted') before.paste(lines);
  else before.draft.type(lines);
  // No pause comes before this, so the text reaches the device through the save on closing. The
  // modules are then loaded anew, and what was pasted can be known only from what was stored.
  await before.close();
  const { draft, containsPasted } = before.startAgain();
  await pass(100);
  expect([draft.text(), containsPasted()]).toEqual([lines, isPasted]);
});

test('the user is warned before they close the page if the device is too full to store the draft', async () => {
  const { draft, isEndangered } = openTab();
  await pass(100);
  mockIsFull = true;
  draft.type('Half a letter');
  await pass(1500);
  expect(isEndangered()).toBe(true);
  mockIsFull = false;
  // Nothing has changed since the failed save. Leaving the app tries again, and its success also
  // withdraws the warning.
  showApp(false);
  await pass(100);
  expect([isEndangered(), storedText()]).toEqual([false, 'Half a letter']);
});

test('each user of a device has a draft of their own', async () => {
  // Each round appends the user's id to what it finds: `asha` reads `asha ` in the third round and
  // leaves `asha asha `. Two records at the end show that later tabs reuse a user's record.
  for (const userId of ['asha', 'ravi', 'asha', 'ravi']) {
    const { draft, close } = openTab(null, userId);
    await pass(100);
    const found = draft.text();
    draft.type(`${found}${userId} `);
    await pass(1500);
    await close();
  }
  const texts = [...mockStored.values()].map((value) => JSON.parse(value).text);
  expect(texts).toEqual(['asha asha ', 'ravi ravi ']);
});

test('files, skills and the folder come back with the text after a restart', async () => {
  const first = openTab();
  await pass(100);
  first.draft.type('Which tide?');
  setAttachments(first.next, [file]);
  armSkill(first.next, { id: 's', name: 'Sums' });
  first.next.set((now) => ({ ...now, newChat: { ...now.newChat, folderId: 'trips' } }));
  await pass(1500);
  await first.close();

  // This tab has new session storage, so it gets the draft by taking over the closed tab's record,
  // not by a reload.
  const { next, draft } = openTab();
  await pass(100);
  expect(draft.text()).toBe('Which tide?');
  expect(next.snapshot()).toMatchObject({
    attachments: [{ id: 'f1', name: 'boats.csv', uri: 'cache:boats.csv' }],
    skills: [{ id: 's' }],
    newChat: { folderId: 'trips' },
  });
  removeAttachments(next, [file]);
  await pass(1500);
  // `mockFiles` doesn't list the cache file that was made for the field. That it is empty shows
  // that the kept copy went with the attachment.
  expect([...mockFiles]).toEqual([]);
});

test('a recipe chosen before the stored one is restored goes first, and the stored one waits', async () => {
  const [first, second] = ['one', 'two'].map((id) => ({
    metadata: { id, name: id, icon: '', color: '', variables: [] },
    prompt: id,
  }));
  const before = openTab();
  await pass(100);
  selectRecipe(before.next, first ?? null, []);
  await pass(1500);
  await before.close();

  const { next } = openTab();
  // No time passes after `openTab`, so this choice comes before the stored recipe has been read.
  // The stored one must then go to `later` instead of replacing it.
  selectRecipe(next, second ?? null, []);
  await pass(100);
  expect(next.snapshot()).toMatchObject({ recipe: second, later: { recipe: first } });
});

test('the copy of a file is deleted once its message is sent, and the file itself stays', async () => {
  const { next, draft } = openTab();
  // Puts the original on the device as well, so the set goes from one file to two when the copy is
  // made, and back to one after sending.
  mockFiles.add(file.uri);
  await pass(100);
  draft.type('Here');
  setAttachments(next, [file]);
  await pass(1500);
  const sentText = draft.beginSending({ isStoredElsewhere: true });
  next.set((now) => ({ ...now, beingSent: { ...NO_BELONGINGS, attachments: [file] } }));
  await pass(1500);
  // While the message is being sent, the copy has to stay: sending might fail, and the draft would
  // need it again.
  expect(mockFiles.size).toBe(2);
  sentText.removeFromField();
  next.set((now) => ({ ...now, attachments: [], beingSent: NO_BELONGINGS }));
  await pass(1500);
  expect([...mockFiles]).toEqual([file.uri]);
});

test('each tab has its own draft, and an empty one takes over that of a closed tab', async () => {
  const first = openTab();
  await pass(100);
  const second = openTab();
  await pass(100);
  second.draft.type('Half a letter');
  await pass(1500);
  // The first tab is empty, but the second is still open and holds its lock, so its draft isn't
  // free to take.
  showApp(false);
  await pass(1500);
  expect(first.draft.text()).toBe('');
  await second.close();
  showApp(true);
  await pass(1500);
  expect(first.draft.text()).toBe('Half a letter');
  await first.close();
  // One match means that the draft has moved. A record left behind could appear again in another
  // tab.
  expect([...mockStored.values()].join().match(/Half a letter/g)).toHaveLength(1);

  // A tab that has taken over a draft keeps it through reloads.
  const heir = openTab();
  await pass(100);
  await heir.close();
  const again = heir.startAgain();
  await pass(100);
  expect(again.draft.text()).toBe('Half a letter');
});

test('after a restart of the browser, each tab has its own draft again', async () => {
  const tabs: ReturnType<typeof openTab>[] = [];
  while (tabs.length < 3) {
    tabs.push(openTab());
    // Lets each tab claim its record before the next one looks for a free one.
    await pass(100);
  }
  for (const [index, text] of ['', 'One', 'Two'].entries()) tabs[index]?.draft.type(text);
  await pass(1500);
  for (const tab of tabs) await tab.close();

  const back = [];
  for (const tab of tabs) {
    // When the first, empty tab returns, the other two are still closed and their locks are free.
    // It must leave their drafts alone, or `One` would turn up in the wrong tab.
    back.push(tab.startAgain());
    await pass(2000);
  }
  expect(back.map(({ draft }) => draft.text())).toEqual(['', 'One', 'Two']);

  // An empty tab takes over a closed tab's draft as soon as the user looks at it.
  await back[1]?.close();
  showApp(true);
  await pass(1500);
  expect(back[0]?.draft.text()).toBe('One');
});

test('a tab that the browser restores is empty if another has taken over its draft', async () => {
  const ended = openTab();
  await pass(100);
  ended.draft.type('Half a letter');
  await pass(1500);
  await ended.close();

  // Unlike a restored tab, this one has new session storage and takes over a free draft as it
  // starts. The restored tab then finds that its own is gone and must not bring back a second
  // copy.
  const other = openTab();
  await pass(1500);
  const back = ended.startAgain();
  await pass(1500);
  expect([back.draft.text(), other.draft.text()]).toEqual(['', 'Half a letter']);
  expect([...mockStored.values()].join().match(/Half a letter/g)).toHaveLength(1);
});

// The first number is the hours spent in the open tab, the others are the hours closed before each
// restart. With 23 and 23, 46 hours pass in all, but no single gap reaches 24, and each start
// renews the draft.
test.each([
  ['is there after a day in the app and a restart', [25, 1], 'Half a letter'],
  ['begins its day anew with each restart', [0, 23, 23], 'Half a letter'],
  ['is gone after a day without the app', [0, 25], ''],
])('half a letter with a file %s', async (_, [inApp = 0, ...closed], left) => {
  let tab = openTab();
  await pass(100);
  tab.draft.type('Half a letter');
  setAttachments(tab.next, [file]);
  await pass(1500);
  showApp(false);
  await pass(inApp * HOUR);
  // Opening another tab deletes expired drafts.
  const other = openTab();
  await pass(100);
  await other.close();
  // Returning to the app saves again. As nothing has changed, `save` only renews the record, so
  // the hours closed count from here and not from the last letter.
  showApp(true);
  await pass(100);
  await tab.close();
  for (const hours of closed) {
    await pass(hours * HOUR);
    tab = tab.startAgain();
    await pass(1500);
    await tab.close();
  }
  // The closed tab's stores keep their last content, so they can still be read here.
  expect([tab.draft.text(), tab.next.snapshot().attachments.length]).toEqual([left, left ? 1 : 0]);
});

test('a file that has waited in an open tab over the weekend is still there after the next letter and a restart', async () => {
  let tab = openTab();
  await pass(100);
  setAttachments(tab.next, [file]);
  // Far more than a day, but the tab is open all the time. The save that `D` sets off must keep
  // the file's copy although the file was attached so long ago.
  await pass(64 * HOUR);
  tab.draft.type('D');
  await pass(1500);
  await tab.close();
  tab = tab.startAgain();
  await pass(1500);
  expect(tab.next.snapshot().attachments).toHaveLength(1);
});

test.each([
  ['goes on there', 'Half a letter, and more', 'Half a letter, and more'],
  ['is gone below once it has been sent there', null, ''],
])('what is being written when another screen is laid over %s', async (_, typed, left) => {
  const below = openTab();
  await pass(100);
  below.draft.type('Half a letter');
  const above = below.layAnotherOver();
  await pass(100);
  // The lower screen was idle and its draft stored, so the draft has moved up along with the tab's
  // own record.
  expect(above.draft.text()).toBe('Half a letter');
  if (typed) above.draft.type(typed);
  else above.draft.beginSending().removeFromField();
  await above.close();
  expect(below.draft.text()).toBe(left);
  await below.close();
  // An empty draft leaves no record, so `storedText` gives undefined and not an empty string.
  expect(storedText()).toBe(left || undefined);
});

test('text that returns to a covered screen stays there, and the upper screen’s draft waits behind it', async () => {
  const below = openTab();
  await pass(100);
  below.draft.type('To be sent');
  // From here on the lower screen isn't idle, so its draft can't move up. It goes to the spare
  // record and the upper screen starts empty.
  const sentText = below.draft.beginSending({ isStoredElsewhere: true });
  below.draft.type('Half a letter');
  const above = below.layAnotherOver();
  await pass(100);
  expect(above.draft.text()).toBe('');
  above.draft.type('Another');
  sentText.returnToField();
  await pass(1500);
  const stored = [...mockStored.values()].map((value) => JSON.parse(value).text);
  // Two records are expected, one per screen. They are sorted because their order in storage
  // doesn't matter.
  expect(stored.sort()).toEqual(['Another', 'To be sent\n\nHalf a letter']);
  await above.close();
  expect(below.draft.snapshot()).toMatchObject({
    userText: 'To be sent\n\nHalf a letter',
    waiting: 'Another',
  });
});

test('a draft that stays on a covered screen doesn’t appear on the upper one', async () => {
  const below = openTab();
  await pass(100);
  below.draft.type('To be sent');
  below.draft.beginSending({ isStoredElsewhere: true });
  below.draft.type('Half a letter');
  // Both screens show a new conversation, so the chat alone wouldn't keep the lower draft from
  // being loaded above.
  const above = below.layAnotherOver(null);
  await pass(1500);
  expect([above.draft.text(), below.draft.text()]).toEqual(['', 'Half a letter']);
});

test('a draft returns from the upper screen to its own chat, also after a restart', async () => {
  const below = openTab('a');
  await pass(100);
  below.draft.type('Half a letter');
  const above = below.layAnotherOver('b');
  await pass(100);
  // While the upper screen had the draft, it was stored with chat `b`. On uncovering, `lastSaved`
  // becomes null so that the next save writes it with `a` again. Otherwise the restart in `a`
  // wouldn't find it.
  await above.close();
  await below.close();
  const { draft } = below.startAgain('a');
  await pass(100);
  expect(draft.text()).toBe('Half a letter');
});

test('text typed while the upper screen closes isn’t merged with the draft that was changed there', async () => {
  const below = openTab();
  await pass(100);
  below.draft.type('Half a letter');
  const above = below.layAnotherOver();
  await pass(100);
  above.draft.type('Half a letter, and more');
  // Not awaited: stopping clears the lower field at once, but the stored draft is loaded later.
  // The next line types in between, giving `New` and not `Half a letterNew`. As the field is then
  // in use, the loaded draft waits behind it.
  const closing = above.close();
  below.draft.type(`${below.draft.text()}New`);
  await closing;
  expect(below.draft.snapshot()).toMatchObject({ userText: 'New', waiting: 'Half a letter, and more' });
});

test('a file that is still being copied when its screen closes moves to the one below, which keeps its text', async () => {
  const below = openTab();
  await pass(100);
  const above = below.layAnotherOver();
  await pass(100);
  mockCopying = new Promise((resolve) => setTimeout(resolve, 3000));
  setAttachments(above.next, [file]);
  // The copy needs 3000 ms and closing waits for only 100, so the file isn't stored yet. When it
  // is, `copyFiles` finds the screen below and hands over just the file, since saving the closed
  // screen's text would overwrite newer text.
  await above.close();
  below.draft.type('Half a letter');
  await pass(5000);
  await below.close();
  const { draft, next } = below.startAgain();
  await pass(100);
  expect([draft.text(), next.snapshot().attachments]).toMatchObject(['Half a letter', [{ id: 'f1' }]]);
});

test('a file chosen right after the upper screen has closed stays', async () => {
  const below = begin();
  // Closing takes 100 ms, while the first read takes 1500. The file is therefore chosen before the
  // lower screen has finished loading, and the clearing still to come must skip a field that has
  // changed.
  await below.layAnotherOver().close();
  mockCopying = new Promise((resolve) => setTimeout(resolve, 3000));
  setAttachments(below.next, [file]);
  await pass(5000);
  expect(below.next.snapshot().attachments).toEqual([file]);
});

test('after a restart a draft comes back in its own chat or in a new conversation', async () => {
  const first = openTab();
  await pass(100);
  first.draft.type('Within a chat');
  // Happens before the save delay is over, so the draft moves along and is stored with chat `a`.
  first.open('a');
  await pass(1500);
  await first.close();

  let tab = first.startAgain('b');
  await pass(100);
  expect(tab.draft.text()).toBe('');
  tab.draft.type('Elsewhere');
  await pass(1500);
  // The draft follows the user into the other chat.
  tab.open('a');
  await pass(1500);
  expect(tab.draft.text()).toBe('Elsewhere');
  tab.draft.beginSending({ isStoredElsewhere: true }).removeFromField();
  await pass(1500);
  for (const [place, found] of [
    ['b', ''],
    ['a', 'Within a chat'],
  ] as const) {
    tab.open(place);
    showApp(true);
    await pass(1500);
    expect(tab.draft.text()).toBe(found);
  }
  await tab.close();
  // The place is a new conversation this time, and a recent draft from a chat may appear there.
  // After two weeks it may not, as a later test shows.
  tab = first.startAgain();
  await pass(100);
  expect(tab.draft.text()).toBe('Within a chat');
});

test('a page that opens another chat leaves the draft for the next page that opens its chat', async () => {
  let tab = openTab('a');
  await pass(100);
  tab.draft.type('Within a chat');
  await pass(1500);
  for (const [place, found] of [
    ['b', ''],
    ['a', 'Within a chat'],
  ] as const) {
    await tab.close();
    tab = tab.startAgain(place);
    await pass(1500);
    expect(tab.draft.text()).toBe(found);
  }
});

test('a draft in a chat waits there for two weeks, and doesn’t appear in a new conversation', async () => {
  let tab = openTab('a');
  await pass(100);
  tab.draft.type('Within a chat');
  await pass(1500);
  for (const [place, found] of [
    [null, ''],
    ['a', 'Within a chat'],
  ] as const) {
    await tab.close();
    // Each round adds 14 days, so 28 have passed since the typing when chat `a` is opened again.
    await pass(14 * 24 * HOUR);
    tab = tab.startAgain(place);
    await pass(1500);
    expect(tab.draft.text()).toBe(found);
  }
});

test.each([
  ['in a tab that stays open', async (tab: ReturnType<typeof openTab>) => tab],
  [
    'through a restart',
    async (tab: ReturnType<typeof openTab>) => {
      await tab.close();
      return tab.startAgain('b');
    },
  ],
])('what a chat has had for a day stays there, until it is changed, %s', async (_, goOn) => {
  let tab = openTab('a');
  await pass(100);
  tab.draft.type('Tell Ines that I');
  await pass(23 * HOUR);
  // After 23 hours the draft still follows the user, and the move sets `changedAt` anew. The 25
  // hours that come next are therefore counted in chat `b`, and tie the draft to it.
  tab.open('b');
  expect(tab.draft.text()).toBe('Tell Ines that I');
  await pass(25 * HOUR);
  tab = await goOn(tab);
  await pass(1500);
  tab.open(null);
  // No time has passed since the chat changed: the field is cleared in the same step, so the user
  // can't type into the old chat's text.
  expect(tab.draft.text()).toBe('');
  tab.draft.type('Plan my trip');
  await pass(1500);
  expect(tab.draft.snapshot()).toMatchObject({ userText: 'Plan my trip', waiting: '' });
  tab.draft.beginSending({ isStoredElsewhere: true }).removeFromField();

  tab.open('b');
  await pass(1500);
  expect(tab.draft.text()).toBe('Tell Ines that I');
  tab.draft.type('Tell Ines that I am late');
  // The edit just before this makes the draft recent again, so it follows to `a` instead of
  // staying in `b`.
  tab.open('a');
  await pass(1500);
  expect(tab.draft.text()).toBe('Tell Ines that I am late');
});

test('the text of another field is stored with the draft', async () => {
  const { draft, close } = openTab();
  await pass(100);
  draft.type('Found');
  draft.storeTextInOtherField('For a call');
  await pass(1500);
  expect(storedText()).toBe('Found\n\nFor a call');
  // Only the other field's text goes. The last save, on closing, has to store the draft without
  // it.
  draft.storeTextInOtherField('');
  await close();
  expect(storedText()).toBe('Found');
});

test('a text that waited for a sent message is the next draft', async () => {
  const before = openTab();
  await pass(100);
  before.draft.type('Half a thought');
  setAttachments(before.next, [file]);
  await pass(1500);
  before.draft.showPrompt('A prompt');
  // The prompt is being sent and is stored elsewhere, so it must not come back. The text and file
  // that it had pushed aside become the draft itself, with nothing left waiting.
  before.draft.beginSending({ isStoredElsewhere: true });
  await before.close();

  const { draft } = openTab();
  await pass(100);
  expect(draft.snapshot()).toMatchObject({ userText: 'Half a thought', waiting: '' });
  expect(draft.snapshot().attachments).toMatchObject([{ id: 'f1' }]);
});

test('a file that is set aside while it is being copied is stored, too', async () => {
  const before = openTab();
  await pass(100);
  before.draft.type('Half a thought');
  setAttachments(before.next, [file]);
  // Comes right after attaching, so the file moves to `later` while its copy is still being made.
  // Until the copy exists, closing the page would lose the file, hence the warning.
  before.draft.putBack('An earlier message');
  expect(before.isEndangered()).toBe(true);
  await pass(1500);
  expect(before.isEndangered()).toBe(false);
  await before.close();
  const { next } = before.startAgain();
  await pass(100);
  expect(next.snapshot().later.attachments).toMatchObject([{ id: 'f1' }]);
});

test('a file that is copied while its message is being stored isn’t lost', async () => {
  const before = openTab();
  await pass(100);
  before.draft.type('Here');
  await pass(1500);
  // The copy finishes as soon as a record is written, in the middle of a save that began without
  // it. `save` then leaves `lastSaved` null because a file was missing, so the next save writes
  // the message again with the copy.
  mockCopying = new Promise((resolve) => {
    mockOnWrite = resolve;
  });
  setAttachments(before.next, [file]);
  await pass(1500);
  await before.close();
  const { next } = before.startAgain();
  await pass(100);
  expect(next.snapshot().attachments).toMatchObject([{ id: 'f1' }]);
});

test('a draft is deleted after a day even if its user doesn’t return', async () => {
  const key = `${KEY}:ravi`;
  // Here 25 hours have passed for `ravi`, but the tab below is opened by `asha`. Starting the app
  // has to clear expired drafts of other users, too.
  mockStored.set(key, JSON.stringify({ text: 'Old', keptAt: Date.now() - 25 * HOUR }));
  openTab();
  await pass(3000);
  expect(mockStored.has(key)).toBe(false);
});
