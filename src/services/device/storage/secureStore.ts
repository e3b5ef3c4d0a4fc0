import * as ExpoSecureStore from 'expo-secure-store';
import type { SecureStore } from './secureStore.types';

/** Readable while the phone is locked, so that a recording can renew its session. Not copied to another phone. */
const options = { keychainAccessible: ExpoSecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

export const secureStore: SecureStore = {
  isAvailable: () => undefined,
  getItem: async (key) => (await ExpoSecureStore.getItemAsync(key, options)) ?? null,
  setItem: (key, value) => ExpoSecureStore.setItemAsync(key, value, options),
  deleteItem: (key) => ExpoSecureStore.deleteItemAsync(key, options),
};
