import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asOneOf } from '@/services/parse';

const KEY = 'marrowtide.autoMode';

/** Resolves to null if the user hasn't chosen, or if the device's storage can't be read. */
export const readAutoModePreference = async () =>
  asOneOf(['on', 'off'] as const, await keyValueStore.getItem(KEY).catch(() => null));

export const writeAutoModePreference = (value: 'on' | 'off') =>
  keyValueStore.setItem(KEY, value).catch(() => {});
