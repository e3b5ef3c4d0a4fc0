import { createStore } from '@/services/createStore';
import { noteSignedInUser } from '@/services/session/userChange';
import { createChatDraftStore } from './chatDraft';
import { keepDraftOnDevice, noteDraftSent } from './draftPersistence';

const mockStored = new Map<string, string>();
let mockReads = 0;
let mockShowApp = (_isActive: boolean) => {};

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
    mockShowApp = listener;
    return () => {};
  },
}));

const HOUR = 3_600_000;
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const storedText = (chatId?: string) =>
  JSON.parse(mockStored.get(`marrowtide_chat_draft${chatId ? `:asha:${chatId}` : ''}`) ?? '{}').text;

function begin({ owner = 'asha', age = 0, chatId = null as string | null } = {}) {
  jest.useFakeTimers();
  mockReads = 0;
  mockStored.set('marrowtide_chat_draft', JSON.stringify({ text: 'Saved ', savedAt: Date.now() - age }));
  mockStored.set('marrowtide_chat_draft_owner', owner);
  const draft = createChatDraftStore();
  const chat = createStore({ chatId, isMinted: false });
  noteSignedInUser('asha');
  const stop = keepDraftOnDevice(draft, chat);
  return { draft, stop, open: (id: string | null) => chat.set({ chatId: id, isMinted: false }) };
}

afterEach(() => jest.useRealTimers());

test.each([
  [{ age: 23 * HOUR }, 'Saved ', 'Saved '],
  [{ age: 24 * HOUR }, '', undefined],
  [{ owner: 'ravi' }, '', 'Saved '],
  [{ chatId: 'a' }, '', 'Saved '],
])('with %j the field gets %j, and %j stays stored', async (situation, shown, stored) => {
  const { draft } = begin(situation);
  await pass(5000);
  expect([draft.getSnapshot(), storedText()]).toEqual([shown, stored]);
});

test('nothing is saved before the restore has ended, and it gives way to what has arrived', async () => {
  const { draft } = begin();
  draft.offer('Prompt');
  await pass(1400);
  expect(storedText()).toBe('Saved ');
  await pass(2000);
  expect([draft.getSnapshot(), storedText()]).toEqual(['Prompt', 'Prompt']);
  draft.next();
  expect(draft.getSnapshot()).toBe('Saved ');
});

test('a screen that goes away saves its last words', async () => {
  const { draft, stop } = begin();
  await pass(3000);
  draft.set('One more');
  stop();
  await pass(10);
  expect(storedText()).toBe('One more');
});

test('what another tab has sent leaves this one, unless it was typed again', async () => {
  const { draft } = begin();
  await pass(3000);
  const other = createChatDraftStore('Saved ');
  noteDraftSent(other, null);
  // A reload, too, says goodbye first.
  mockShowApp(false);
  await pass(3000);
  expect(storedText()).toBe('');
  mockShowApp(true);
  await pass(3000);
  expect(draft.getSnapshot()).toBe('');

  noteDraftSent(createChatDraftStore('Thanks'), null);
  await pass(3000);
  draft.set('Thanks');
  mockShowApp(true);
  await pass(3000);
  expect([draft.getSnapshot(), storedText()]).toEqual(['Thanks', 'Thanks']);
});

test('a text comes back into its own chat, goes along to the next one, and is stored once', async () => {
  const first = begin({ chatId: 'a' });
  await pass(3000);
  first.draft.set('Within a chat');
  first.stop();
  await pass(10);
  expect([storedText(), storedText('a')]).toEqual(['Saved ', 'Within a chat']);

  const { draft, open } = begin();
  await pass(3000);
  draft.set('');
  open('a');
  await pass(10);
  expect(draft.getSnapshot()).toBe('Within a chat');
  open('b');
  await pass(10);
  expect([draft.getSnapshot(), storedText('a'), storedText('b')]).toEqual([
    'Within a chat',
    undefined,
    'Within a chat',
  ]);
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
  draft.set('One');
  await pass(900);
  expect(storedText()).toBe('Saved ');
  mockShowApp(false);
  await pass(10);
  expect([storedText(), mockStored.get('marrowtide_chat_draft_owner')]).toEqual(['One', 'asha']);
  draft.set('  ');
  await pass(1010);
  expect(storedText()).toBeUndefined();
});
