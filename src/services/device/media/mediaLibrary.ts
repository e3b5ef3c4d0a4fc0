import { Album, Asset, getPermissionsAsync, requestPermissionsAsync } from 'expo-media-library';
import { Platform } from 'react-native';
import { ensurePermission } from '../screen/systemWindows';
import type { SaveToLibrary } from './mediaLibrary.types';

/** Whether the user can save a picture from a tab of its own if the app can't download it. */
export const canSaveInTab = () => false;

const WRITE_ONLY = true;

export const saveImage: SaveToLibrary = async ({ uri }, { album } = {}) => {
  const mayWrite = await ensurePermission(
    () => getPermissionsAsync(WRITE_ONLY),
    () => requestPermissionsAsync(WRITE_ONLY),
  );
  if (!mayWrite) return 'refused';
  const asset = await Asset.create(uri);
  if (album) {
    await fileIntoAlbum(asset, album).catch((error) =>
      console.warn('[Library] Saved, but could not file into album:', error),
    );
  }
  return 'saved';
};

/** Albums need full access, which isn't worth asking the user for. */
async function fileIntoAlbum(asset: Asset, name: string) {
  const { granted, accessPrivileges } = await getPermissionsAsync();
  if (!granted || accessPrivileges === 'limited') return;
  const album = await Album.get(name);
  await (album ? album.add(asset) : Album.create(name, [asset], true));
}

export const saveSound: SaveToLibrary = async ({ uri }) => {
  // On iOS, the library only takes pictures and videos, so asking for permission would be pointless.
  if (Platform.OS === 'ios') return 'refused';
  const mayWrite = await ensurePermission(
    () => getPermissionsAsync(!WRITE_ONLY, ['audio']),
    () => requestPermissionsAsync(!WRITE_ONLY, ['audio']),
  );
  if (!mayWrite) return 'refused';
  await Asset.create(uri);
  return 'saved';
};
