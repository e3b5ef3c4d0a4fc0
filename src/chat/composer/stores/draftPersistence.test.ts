/*
 * Checks how typed text is saved on the device, restored and dropped, with a map in place of the
 * device's storage and fake timers in place of real waiting. Each test calls begin, which writes a
 * saved draft and its owner into the map and then starts the keeper on a new draft store. From
 * there a test types, changes chats or hides the app, lets time pass, and compares the field with
 * the map. Stored values outlive a test, as begin overwrites just the two shared keys.
 */
import { createStore } from '@/services/createStore';
import { noteSignedInUser } from '@/services/session/userChange';
import { createChatDraftStore } from './chatDraft';
import { keepDraftOnDevice } from './draftPersistence';

const mockStored = new Map<string, string>();
/**
 * Counts readings of the shared draft only: the keys of chats end in the chat's id and the owner's
 * key in "owner", so those are answered without the delay.
 */
let mockReads = 0;
const mockListeners = new Set<(isActive: boolean) => void>();
const showApp = (isActive: boolean) => {
  for (const listener of mockListeners) listener(isActive);
};

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    // The first reading is slower than a save is due.
    getItem: (key: string) =>
      new Promise((resolve) =>
        setTimeout(
          () => resolve(mockStored.get(key) ?? null),
          key.endsWith('draft') && mockReads++ === 0 ? 1500 : 0,
        ),
      ),
    setItem: async (key: string, value: string) => mockStored.set(key, value),
    removeItem: async (key: string) => mockStored.delete(key),
    getAllKeys: async () => [...mockStored.keys()],
  },
}));
jest.mock('@/services/device/system/foreground', () => ({
  onForegroundChange(listener: (isActive: boolean) => void) {
    mockListeners.add(listener);
    return () => mockListeners.delete(listener);
  },
}));

const HOUR = 3_600_000;
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const storedText = (chatId?: string) =>
  JSON.parse(mockStored.get(`marrowtide_chat_draft${chatId ? `:asha:${chatId}` : ''}`) ?? '{}').text;

function begin({ owner = 'asha', age = 0, chatId = null as string | null } = {}) {
  jest.useFakeTimers();
  mockReads = 0;
  mockListeners.clear();
  mockStored.set('marrowtide_chat_draft', JSON.stringify({ text: 'Saved ', savedAt: Date.now() - age }));
  mockStored.set('marrowtide_chat_draft_owner', owner);
  const draft = createChatDraftStore();
  const chat = createStore({ visit: {}, chatId, isMinted: false });
  noteSignedInUser('asha');
  const stop = keepDraftOnDevice(draft, chat);
  // Each call gives a new visit object, which the keeper takes for another chat being opened. With
  // the same visit it would take the id for the one that a new conversation has just got, and move
  // the whole draft there.
  return { draft, stop, open: (id: string | null) => chat.set({ visit: {}, chatId: id, isMinted: false }) };
}

afterEach(async () => {
  // What is still being saved would hold up the next test.
  await pass(3000);
  jest.useRealTimers();
});

// A draft is dropped only when it is older than 24 hours. The second case gets there because the
// reading itself takes 1.5 seconds, and the age is worked out after it.
test.each([
  [{ age: 23 * HOUR }, 'Saved ', 'Saved '],
  [{ age: 24 * HOUR }, '', undefined],
  [{ owner: 'ravi' }, '', 'Saved '],
  [{ chatId: 'a' }, '', 'Saved '],
])('with %j the field gets %j, and %j stays stored', async (situation, shown, stored) => {
  const { draft } = begin(situation);
  await pass(5000);
  expect([draft.text(), storedText()]).toEqual([shown, stored]);
});

test('nothing is saved before the restore has ended, and it gives way to what has arrived', async () => {
  const { draft } = begin();
  draft.offer('Prompt');
  // By now the one-second save delay is over but the 1.5-second reading is not, so a save that
  // came too early would show here.
  await pass(1400);
  expect(storedText()).toBe('Saved ');
  await pass(2000);
  expect(draft.text()).toBe('Prompt');
  draft.handOver().leave();
  expect(draft.text()).toBe('Saved ');
});

test('a screen that goes away saves its last words', async () => {
  const { draft, stop } = begin();
  await pass(3000);
  draft.type('One more');
  stop();
  await pass(10);
  expect(storedText()).toBe('One more');
});

test('what another tab has sent leaves this one, unless it was typed again', async () => {
  const { draft } = begin();
  await pass(3000);
  const other = createChatDraftStore();
  keepDraftOnDevice(other, createStore({ visit: {}, chatId: null, isMinted: false }));
  await pass(3000);
  other.handOver().leave();
  // A reload, too, says goodbye first.
  showApp(false);
  await pass(3000);
  expect(storedText()).toBe('');
  expect([...mockStored.values()].join()).not.toContain('Saved');
  showApp(true);
  await pass(3000);
  expect(draft.text()).toBe('');

  other.type('Thanks');
  other.handOver().leave();
  await pass(3000);
  // Typed three seconds after the other tab sent the same words, so the last change is newer than
  // the sending and the text stays.
  draft.type('Thanks');
  showApp(true);
  await pass(3000);
  expect([draft.text(), storedText()]).toEqual(['Thanks', 'Thanks']);
});

test('a text comes back into its own chat, goes along to the next one, and is stored once', async () => {
  const first = begin({ chatId: 'a' });
  await pass(3000);
  first.draft.type('Within a chat');
  first.stop();
  await pass(10);
  expect([storedText(), storedText('a')]).toEqual(['Saved ', 'Within a chat']);

  const { draft, open } = begin();
  await pass(3000);
  draft.type('');
  open('a');
  await pass(10);
  expect(draft.text()).toBe('Within a chat');
  open('b');
  await pass(10);
  expect([draft.text(), storedText('a'), storedText('b')]).toEqual([
    'Within a chat',
    undefined,
    'Within a chat',
  ]);
});

test('what had to wait stays in its chat, and so does a suggestion', async () => {
  // The test before leaves a draft under chat b, which would turn up in the field here.
  mockStored.clear();
  const { draft, open } = begin({ chatId: 'a' });
  await pass(3000);
  draft.type('Half a thought');
  draft.offer('A prompt');
  open('b');
  await pass(3000);
  expect(draft.text()).toBe('');
  draft.type('Ahoy');
  draft.handOver().leave();
  expect(draft.text()).toBe('');
  open('a');
  await pass(3000);
  const shown = draft.text();
  draft.handOver().leave();
  expect([shown, draft.text()]).toEqual(['A prompt', 'Half a thought']);
});

test('what is left in a chat that nobody opens again is dropped after a day', async () => {
  const key = 'marrowtide_chat_draft:asha:a';
  mockStored.set(key, JSON.stringify({ text: 'Old', savedAt: Date.now() - 25 * HOUR }));
  begin();
  await pass(3000);
  expect(mockStored.has(key)).toBe(false);
});

test('a text is saved after a pause or on leaving the app, and a blank one is removed', async () => {
  const { draft } = begin({ owner: 'ravi' });
  await pass(3000);
  draft.type('One');
  await pass(900);
  expect(storedText()).toBe('Saved ');
  showApp(false);
  await pass(10);
  expect([storedText(), mockStored.get('marrowtide_chat_draft_owner')]).toEqual(['One', 'asha']);
  draft.type('  ');
  // One second for the delay, and 10 milliseconds for the readings that the save does first.
  await pass(1010);
  expect(storedText()).toBeUndefined();
});
