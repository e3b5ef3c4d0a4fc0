import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asOneOf } from '@/services/parse';

const KEY = 'marrowtide.autoMode';

/** Null when the user hasn't chosen, or the device can't say. */
export const readAutoModePreference = async () =>
  asOneOf(['on', 'off'] as const, await keyValueStore.getItem(KEY).catch(() => null));

export const writeAutoModePreference = (value: 'on' | 'off') =>
  keyValueStore.setItem(KEY, value).catch(() => {});
