import * as ExpoSecureStore from 'expo-secure-store';
import type { SecureStore } from './secureStore.types';

/** A recording renews its session while the phone is locked; another phone signs in by itself. */
const options = { keychainAccessible: ExpoSecureStore.AFTER_FIRST_UNLOCK_THIS_DEVICE_ONLY };

export const secureStore: SecureStore = {
  isAvailable: () => undefined,
  getItem: async (key) => (await ExpoSecureStore.getItemAsync(key, options)) ?? null,
  setItem: (key, value) => ExpoSecureStore.setItemAsync(key, value, options),
  deleteItem: (key) => ExpoSecureStore.deleteItemAsync(key, options),
};
