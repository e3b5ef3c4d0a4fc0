/*
 * Tests the draft store against an in-memory secure store with a size limit, which can be switched
 * off to imitate a device without one. The tests cover the order of writes, the separation of
 * users, expiry, and the move of drafts from older places.
 */
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { clearDraft, loadDraft, saveDraft } from './draftStore';
import { getDefaultDraft } from './recipeDraft';

/**
 * Jest hoists `jest.mock` above the imports and lets its factory use outer variables only if their
 * names start with `mock`. They are read when a method is called, by which time they are set.
 */
const mockSecure = new Map<string, string>();
let mockIsAvailable = true;
jest.mock('@/services/device/storage/secureStore', () => ({
  secureStore: {
    isAvailable: () => mockIsAvailable,
    getItem: async (key: string) => mockSecure.get(key) ?? null,
    setItem: async (key: string, value: string) => {
      if (new TextEncoder().encode(value).length > 2048) throw new Error('Too long');
      mockSecure.set(key, value);
    },
    deleteItem: async (key: string) => void mockSecure.delete(key),
  },
}));

const draft = (prompt: string) => ({ ...getDefaultDraft(), prompt });

afterEach(() => jest.restoreAllMocks());

test('writes run in order, Hindi text fits, and each user of the device has their own draft', async () => {
  // Takes 3,500 characters but 9,500 bytes in UTF-8, so slices measured in characters could exceed
  // the limit.
  const hindi = draft('नमस्ते '.repeat(500));
  void saveDraft(draft('x'.repeat(20_000)), 'asha');
  void saveDraft(hindi, 'asha');
  expect(await loadDraft('ben')).toBeNull();
  await saveDraft(draft('Of Ben'), 'ben');
  await clearDraft('ben');
  expect(await loadDraft('asha')).toEqual(hindi);
  await clearDraft('asha');
  expect(mockSecure.size).toBe(0);
});

test('a draft lasts for seven days', async () => {
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  await saveDraft(draft('Old'), 'asha');
  // Exactly seven days after the save, which still counts as fresh. One millisecond more deletes
  // the draft.
  now.mockReturnValue(604_800_000);
  expect(await loadDraft('asha')).not.toBeNull();
  now.mockReturnValue(604_800_001);
  expect([await loadDraft('asha'), mockSecure.size]).toEqual([null, 0]);
});

test('an unencrypted draft moves into the secure store once that is available', async () => {
  mockIsAvailable = false;
  await saveDraft(draft('Plain'), 'asha');
  expect(mockSecure.size).toBe(0);
  mockIsAvailable = true;
  expect(await loadDraft('asha')).toEqual(draft('Plain'));
  expect([await keyValueStore.getItem('marrowtide_recipe_draft_asha'), mockSecure.size]).toEqual([null, 2]);
});

test('a draft that an older version stored for all users is only loaded for its author', async () => {
  const key = 'marrowtide_recipe_draft';
  await keyValueStore.setItem(
    key,
    JSON.stringify({ ...draft('Early'), userId: 'carla', savedAt: Date.now() }),
  );
  expect(await loadDraft('ben')).toBeNull();
  expect(await loadDraft('carla')).toEqual(draft('Early'));
  // Clears only Carla's own key, so the null below also shows that the shared copy went when her
  // draft was moved.
  await clearDraft('carla');
  expect(await loadDraft('carla')).toBeNull();
});
