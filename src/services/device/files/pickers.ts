import { getDocumentAsync } from 'expo-document-picker';
import {
  getPendingResultAsync,
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
} from 'expo-image-picker';
import { Platform } from 'react-native';
import { toJpegFile } from '../media/jpeg';
import { convertHeifPhotos, ensureJpegImage } from '../media/readableImage';
import { delayModalsDuring } from '../screen/systemWindows';
import { getFileSize } from './localFiles';
import type { PickDocuments, PickedPhoto, PickPhotos, RecoverPhotos, TakePhoto } from './pickers.types';

/** Lets the user pick photos and files on phones. Converts HEIC photos, which not every AI model can read. */

/** In pixels, as in browsers. */
const SQUARE_SIZE = 640;
/** A square in another format than JPEG may have this size. Larger ones would be refused as profile photos. */
const MAX_OTHER_BYTES = 2 * 1024 * 1024;

/** Whether a pick always ends. In older browsers, one that the user cancels never does. */
export const reportsCancelledPick = true;

export const pickPhotos: PickPhotos = async ({ limit = 1, asksPermission = true, ...options } = {}) => {
  // The system takes a limit of 0 for no limit.
  if (limit < 1) return [];
  if (asksPermission && !(await delayModalsDuring(requestMediaLibraryPermissionsAsync())).granted)
    return 'refused';
  const result = await delayModalsDuring(
    launchImageLibraryAsync({
      ...photoOptions(options),
      allowsMultipleSelection: limit > 1,
      selectionLimit: Number.isFinite(limit) ? limit : 0,
      orderedSelection: limit > 1,
    }),
  );
  // Older Android pickers ignore the limit.
  return readPhotos(result, { ...options, limit });
};

export const takePhoto: TakePhoto = async (options) => {
  if (!(await delayModalsDuring(requestCameraPermissionsAsync())).granted) return 'refused';
  const photos = await readPhotos(await delayModalsDuring(launchCameraAsync(photoOptions(options))), options);
  // On Android, the name is that of a temporary file: a random id.
  return photos.map((photo) => ({ ...photo, name: undefined }));
};

export const recoverPhotos: RecoverPhotos = async () => {
  const result = await getPendingResultAsync();
  return result && 'assets' in result ? readPhotos(result, { asPicked: true }) : [];
};

export const pickDocuments: PickDocuments = async ({ types = ['*/*'], multiple = false } = {}) => {
  const { assets } = await delayModalsDuring(
    getDocumentAsync({ type: [...types], multiple, copyToCacheDirectory: true }),
  );
  const reading = (assets ?? []).map(async ({ uri, name, mimeType, size }) => ({
    uri,
    name,
    mimeType: mimeType || undefined,
    // Some of Android's apps don't tell a file's size.
    size: (await getFileSize(uri)) ?? size ?? undefined,
  }));
  return convertHeifPhotos(await Promise.all(reading));
};

const photoOptions = ({ quality, crop }: Parameters<TakePhoto>[0] = {}): ImagePickerOptions => ({
  mediaTypes: ['images'],
  // iPhones can only crop to a square.
  allowsEditing: crop === 'square' || (crop === 'free' && Platform.OS === 'android'),
  ...(quality !== undefined && { quality }),
  ...(crop === 'square' && { aspect: [1, 1] }),
});

async function readPhotos(
  { assets }: ImagePickerResult,
  { limit = Infinity, asPicked, crop }: Parameters<PickPhotos>[0] = {},
): Promise<PickedPhoto[]> {
  const reading = (assets ?? []).slice(0, limit).map(async ({ uri, fileName, mimeType, fileSize }) => ({
    uri,
    name: fileName || undefined,
    mimeType: mimeType || undefined,
    // Android reports the original's size for a compressed photo.
    size: (await getFileSize(uri)) ?? fileSize ?? undefined,
  }));
  const photos = await Promise.all(reading);
  if (asPicked) return photos;
  const readable = await convertHeifPhotos(photos);
  return crop === 'square' ? Promise.all(readable.map(scaleSquare)) : readable;
}

/**
 * Android's cropper keeps the camera's full resolution, and in the file the place where the photo was taken. A new JPEG
 * has neither. A small PNG stays as it is, because a JPEG has no transparent areas.
 */
async function scaleSquare(photo: PickedPhoto) {
  if (photo.mimeType !== 'image/jpeg' && (photo.size ?? 0) <= MAX_OTHER_BYTES) return photo;
  const jpeg = await toJpegFile(photo.uri, { quality: 0.8, width: SQUARE_SIZE });
  return ensureJpegImage({ ...photo, ...jpeg });
}
