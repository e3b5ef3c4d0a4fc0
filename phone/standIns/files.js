// Replaces native packages in the tests of the phone app: files, pickers and storage.

import path from 'node:path';
import { askPermission, device, emitAppState, isAndroid, readPermission } from '../kit/device';
import { send } from '../kit/network';
import { setTimeout } from '../kit/phoneTimers';

let filesMade = 0;

/** Creates a file in the phone's cache, as a picker, the camera or a recorder does. */
export function makeCacheFile(name, content = 'bytes') {
  const { File, Paths } = require('expo-file-system');
  const file = new File(Paths.cache, `${++filesMade}-${name}`);
  file.write(content);
  return file;
}

function pick(describe, files = device.toPick) {
  const assets = files.splice(0).map(({ name, mimeType, content }) => {
    const { uri, size } = makeCacheFile(name, content);
    return { uri, mimeType, ...describe(name, size) };
  });
  return assets.length ? { canceled: false, assets } : { canceled: true, assets: null };
}

/** Creates the form of an upload that the phone's system sends without loading the file into memory. */
function toForm({ name }, bytes, { fieldName, mimeType, parameters }) {
  const { Blob, FormData } = globalThis.nodeWebPlatform;
  const form = new FormData();
  for (const [field, text] of Object.entries(parameters ?? {})) form.append(field, text);
  form.append(fieldName, new Blob([bytes], { type: mimeType }), name);
  return form;
}

const JPEG_HEAD = Uint8Array.of(0xff, 0xd8, 0xff, 0xe0);

/**
 * With a reduced quality, Android returns a JPEG copy of all but PNGs, with the name, type and size of the original.
 */
async function pickImages({ quality = 1 } = {}, files = device.toPick) {
  const isCopied = ({ mimeType }) => isAndroid() && quality < 1 && mimeType !== 'image/png';
  const asJpeg = ({ content = '' }) => new Uint8Array([...JPEG_HEAD, ...Buffer.from(content)]);
  const taken = files.splice(0).map((file) => (isCopied(file) ? { ...file, content: asJpeg(file) } : file));
  return pick((fileName, size) => ({ fileName, fileSize: size * 9, width: 1200, height: 900 }), taken);
}

/** Android's pickers are apps of their own, so the app is in the background while one is open. */
async function inOtherProgram(open) {
  if (!isAndroid()) return open();
  emitAppState('background');
  await new Promise((resolve) => setTimeout(resolve, 20));
  emitAppState('active');
  await new Promise((resolve) => setTimeout(resolve, 20));
  return open();
}

/** In bytes, the longest value that Android can read from its storage, although it also stores longer ones. */
const LONGEST_ROW = 2 * 1024 * 1024;

/** Phones close the picker first, and then prepare the photos. Those in iCloud are downloaded. */
const openImagePicker = async (options) => {
  device.cropped = Boolean(options.allowsEditing);
  const photos = await inOtherProgram(() => pickImages(options));
  await new Promise((resolve) => setTimeout(resolve, 300));
  return photos;
};

export default {
  '@react-native-async-storage/async-storage': () => {
    const storage = require('@react-native-async-storage/async-storage/jest/async-storage-mock');
    async function getItem(key) {
      const [[, value]] = await storage.multiGet([key]);
      if (isAndroid() && value && Buffer.byteLength(value) > LONGEST_ROW)
        throw new Error('Row too big to fit into CursorWindow');
      return value;
    }
    return { ...storage, getItem };
  },
  // Adds transfers over the network, and Android's errors for some paths, to the package's own mock, which keeps files
  // in memory.
  'expo-file-system': () => {
    const real = jest.requireActual('expo-file-system');
    const native = jest.requireActual(
      path.join(require.resolve('expo-file-system'), '../ExpoFileSystem'),
    ).default;
    for (const { prototype } of [native.FileSystemFile, native.FileSystemDirectory])
      prototype.validatePath = function () {
        if (isAndroid() && /^file:.*[[\]|]/.test(this.uri))
          throw new Error(`Illegal character in path: ${this.uri}`);
      };
    native.downloadFileAsync = async () => {
      throw new Error('On Android, this download fails after ten silent seconds: use a DownloadTask');
    };
    native.FileSystemDownloadTask.prototype.start = async (url, target, { headers }) => {
      const response = await send(url, { headers });
      if (!response.ok) throw new Error(`Unable to download a file: HTTP ${response.status}`);
      target.write(new Uint8Array(await response.arrayBuffer()));
      return target.uri;
    };
    native.FileSystemUploadTask.prototype.start = async (url, file, { httpMethod, headers, ...form }) => {
      const bytes = await file.bytes();
      const body = form.uploadType === real.UploadType.MULTIPART ? toForm(file, bytes, form) : bytes;
      const response = await send(url, { method: httpMethod, headers, body });
      return {
        status: response.status,
        body: await response.text(),
        headers: Object.fromEntries(response.headers),
      };
    };
    return real;
  },
  // Some of Android's apps don't tell a file's size.
  'expo-document-picker': () => ({
    getDocumentAsync: () =>
      inOtherProgram(() => pick((name, size) => ({ name, size: isAndroid() ? null : size }))),
  }),
  'expo-image-picker': () => ({
    requestCameraPermissionsAsync: askPermission('camera'),
    requestMediaLibraryPermissionsAsync: askPermission('photos'),
    launchCameraAsync: openImagePicker,
    launchImageLibraryAsync: openImagePicker,
    getPendingResultAsync: async () =>
      device.pickedBefore.length ? pickImages({ quality: 0.8 }, device.pickedBefore) : null,
  }),
  'expo-image-manipulator': () => {
    const image = {
      saveAsync: async () => ({ uri: makeCacheFile('image.jpg', JPEG_HEAD).uri }),
      release() {},
    };
    const context = { resize: () => context, renderAsync: async () => image, release() {} };
    return { ImageManipulator: { manipulate: () => context }, SaveFormat: { JPEG: 'jpeg', PNG: 'png' } };
  },
  'expo-media-library': () => ({
    getPermissionsAsync: readPermission('photos'),
    requestPermissionsAsync: askPermission('photos'),
    Asset: { create: async (uri) => ({ id: String(device.savedToLibrary.push(uri)) }) },
    Album: { get: async () => null, create: async () => ({}) },
  }),
  'expo-sharing': () => ({
    isAvailableAsync: async () => true,
    shareAsync: async (uri) => void device.shared.push(uri),
  }),
  // Not needed here, as no web page runs. The real scripts are assets of several megabytes.
  '@/services/device/pages/bundledScripts': () => ({
    readDiagramLibrary: async () => ({ code: '' }),
    readEditorScript: async () => ({ code: '' }),
  }),
};
