import { createStore } from '@/services/createStore';
import { createChatDraftStore } from './chatDraft';
import { keepDraftOnDevice } from './draftPersistence';

const mockStored = new Map<string, string>();
let mockLeaveApp = () => {};

jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    // Slower than a save is due.
    getItem: (key: string) =>
      new Promise((resolve) =>
        setTimeout(resolve, key.endsWith('draft') ? 1500 : 0, mockStored.get(key) ?? null),
      ),
    setItem: async (key: string, value: string) => mockStored.set(key, value),
    removeItem: async (key: string) => mockStored.delete(key),
  },
}));
jest.mock('@/services/device/system/foreground', () => ({
  onForegroundChange(listener: (isActive: boolean) => void) {
    mockLeaveApp = () => listener(false);
    return () => {};
  },
}));

const HOUR = 3_600_000;
const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
const storedText = () => JSON.parse(mockStored.get('marrowtide_chat_draft') ?? '{}').text;

function begin({ owner = 'asha', age = 0, chatId = null as string | null } = {}) {
  jest.useFakeTimers();
  mockStored.set('marrowtide_chat_draft', JSON.stringify({ text: 'Saved ', savedAt: Date.now() - age }));
  mockStored.set('marrowtide_chat_draft_owner', owner);
  const draft = createChatDraftStore();
  const chat = createStore({ chatId });
  keepDraftOnDevice(draft, chat, 'asha');
  return { draft, open: (id: string | null) => chat.set({ chatId: id }) };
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

test('nothing is saved before the restore has ended, and it gives way to typing', async () => {
  const { draft } = begin();
  draft.set('Typed');
  await pass(1400);
  expect(storedText()).toBe('Saved ');
  await pass(2000);
  expect([draft.getSnapshot(), storedText()]).toEqual(['Typed', 'Typed']);
});

test('a chat that opens during the restore gets no draft, and none of its text is saved', async () => {
  const { draft, open } = begin();
  open('a');
  await pass(2000);
  expect(draft.getSnapshot()).toBe('');
  draft.set('Within a chat');
  await pass(2000);
  expect(storedText()).toBe('Saved ');
});

test('a text is saved after a pause or on leaving the app, and a blank one is removed', async () => {
  const { draft } = begin({ owner: 'ravi' });
  await pass(3000);
  draft.set('One');
  await pass(900);
  expect(storedText()).toBe('Saved ');
  mockLeaveApp();
  await pass(10);
  expect([storedText(), mockStored.get('marrowtide_chat_draft_owner')]).toEqual(['One', 'asha']);
  draft.set('  ');
  await pass(1010);
  expect(storedText()).toBeUndefined();
});
