/*
 * Passes each call straight to AsyncStorage, so its failures reach the caller. The Android store
 * takes its type from this object.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';

/** Stores values without encryption. */
export const keyValueStore = {
  getItem: (key: string) => AsyncStorage.getItem(key),
  setItem: (key: string, value: string) => AsyncStorage.setItem(key, value),
  removeItem: (key: string) => AsyncStorage.removeItem(key),
  getAllKeys: () => AsyncStorage.getAllKeys(),
};
