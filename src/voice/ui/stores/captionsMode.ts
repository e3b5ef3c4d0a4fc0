import { createStore, type ReadOnlyStore, useStore } from '@/services/createStore';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asOneOf } from '@/services/parse';

export const CAPTIONS_MODES = ['off', 'minimal', 'full'] as const;

export type CaptionsMode = (typeof CAPTIONS_MODES)[number];

export const CAPTIONS_STORAGE_KEY = 'marrowtide.voiceCaptions';

const mode = createStore<CaptionsMode>('off');
let isChosen = false;

/** How much of a call is shown as text. Stored on this device. */
export const captionsMode: ReadOnlyStore<CaptionsMode> = mode;

const restore = (stored: unknown) => {
  const known = asOneOf(CAPTIONS_MODES, stored);
  // A mode that the user has chosen while the storage was being read takes precedence.
  if (known && !isChosen) mode.set(known);
};
keyValueStore.getItem(CAPTIONS_STORAGE_KEY).then(restore, () => {});

export function writeCaptionsMode(next: CaptionsMode) {
  isChosen = true;
  mode.set(next);
  keyValueStore.setItem(CAPTIONS_STORAGE_KEY, next).catch(() => {});
}

export const useCaptionsMode = () => ({ mode: useStore(captionsMode), setMode: writeCaptionsMode });
