import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import type { SaveImage, SaveSound } from './mediaLibrary.types';

export const saveImage: SaveImage = async ({ uri }) => {
  const { granted } = await requestPermissionsAsync(true);
  if (!granted) return 'refused';
  await Asset.create(uri);
  return 'saved';
};

export const saveSound: SaveSound = async ({ uri }) => {
  // There the library holds pictures and films only; asking for it would get the user nothing.
  if (Platform.OS === 'ios') return false;
  const { granted } = await requestPermissionsAsync(false, ['audio']);
  if (granted) await Asset.create(uri);
  return granted;
};
