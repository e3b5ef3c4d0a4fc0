import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import type { SaveToLibrary } from './mediaLibrary.types';

export const saveImage: SaveToLibrary = async ({ uri }) => {
  const { granted } = await requestPermissionsAsync(true);
  if (!granted) return 'refused';
  await Asset.create(uri);
  return 'saved';
};

export const saveSound: SaveToLibrary = async ({ uri }) => {
  // There the library holds pictures and videos only: to ask for it would get the user nothing.
  if (Platform.OS === 'ios') return 'refused';
  const { granted } = await requestPermissionsAsync(false, ['audio']);
  if (!granted) return 'refused';
  await Asset.create(uri);
  return 'saved';
};
