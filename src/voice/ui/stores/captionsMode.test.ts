/*
 * Loads the module anew in each case, because it reads the storage once, on import.
 */
import { wait } from '@/services/timing';

let mockStored: string;
jest.mock('@/services/device/storage/keyValueStore', () => ({
  keyValueStore: {
    getItem: async () => mockStored,
    // A chosen mode must hold even if it can't be stored.
    setItem: () => Promise.reject(new Error('The disk is full')),
  },
}));

test.each([
  ['full', null, 'full'],
  ['loud', null, 'off'],
  ['full', 'minimal', 'minimal'],
] as const)('with "%s" stored, and %s chosen while it is being read', async (stored, chosen, expected) => {
  mockStored = stored;
  jest.resetModules();
  const { captionsMode, writeCaptionsMode }: typeof import('./captionsMode') = require('./captionsMode');
  captionsMode.subscribe(() => {});
  // Runs before the stored value arrives, which must then not replace the choice.
  if (chosen) writeCaptionsMode(chosen);
  await wait(0);
  expect(captionsMode.snapshot()).toBe(expected);
});
