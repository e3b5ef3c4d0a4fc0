import { createStore, type ReadOnlyStore, useStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asOneOf } from '@/services/parse';

export const CAPTIONS_MODES = ['off', 'minimal', 'full'] as const;

export type CaptionsMode = (typeof CAPTIONS_MODES)[number];

export const CAPTIONS_STORAGE_KEY = 'marrowtide.voiceCaptions';

const mode = createStore<CaptionsMode>('off');
let origin: 'default' | 'storage' | 'user' = 'default';

async function load() {
  origin = 'storage';
  const stored = asOneOf(CAPTIONS_MODES, await keyValueStore.getItem(CAPTIONS_STORAGE_KEY).catch(() => null));
  // A choice made while the storage was being read is the newer one.
  if (stored && origin === 'storage') mode.set(stored);
}

/** How much of a call is shown as text, on this device. The stored mode is read for the first subscriber. */
export const captionsMode: ReadOnlyStore<CaptionsMode> = {
  snapshot: mode.snapshot,
  subscribe(listener) {
    if (origin === 'default') load();
    return mode.subscribe(listener);
  },
};

export function writeCaptionsMode(next: CaptionsMode) {
  origin = 'user';
  mode.set(next);
  keyValueStore.setItem(CAPTIONS_STORAGE_KEY, next).catch(() => {});
}

export const useCaptionsMode = () => ({ mode: useStore(captionsMode), setMode: writeCaptionsMode });
