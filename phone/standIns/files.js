import path from 'node:path';
import { device, permission } from '../kit/device';
import { send } from '../kit/network';

let filesMade = 0;

/** A new file in the phone's cache, as a picker, camera or recorder leaves one. */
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

/** Android hands over a compressed copy, and tells the original's size with it. */
const pickImages = async (files) =>
  pick((fileName, size) => ({ fileName, fileSize: size * 9, width: 1200, height: 900 }), files);

export default {
  // The package brings a disk in memory. Here its transfers reach the network.
  'expo-file-system': () => {
    const real = jest.requireActual('expo-file-system');
    const native = jest.requireActual(
      path.join(require.resolve('expo-file-system'), '../ExpoFileSystem'),
    ).default;
    native.downloadFileAsync = async (url, target, { headers } = {}) => {
      const answer = await send(url, { headers });
      if (!answer.ok) throw new Error(`Unable to download a file: response has status: ${answer.status}`);
      target.write(new Uint8Array(await answer.arrayBuffer()));
      return target.uri;
    };
    native.FileSystemUploadTask.prototype.start = async (url, file, { httpMethod, headers }) => {
      const answer = await send(url, { method: httpMethod, headers, body: await file.bytes() });
      return {
        status: answer.status,
        body: await answer.text(),
        headers: Object.fromEntries(answer.headers),
      };
    };
    return real;
  },
  'expo-document-picker': () => ({ getDocumentAsync: async () => pick((name, size) => ({ name, size })) }),
  'expo-image-picker': () => ({
    requestCameraPermissionsAsync: permission('camera'),
    requestMediaLibraryPermissionsAsync: permission('photos'),
    launchCameraAsync: () => pickImages(),
    launchImageLibraryAsync: () => pickImages(),
    getPendingResultAsync: async () => (device.pickedBefore.length ? pickImages(device.pickedBefore) : null),
  }),
  'expo-image-manipulator': () => {
    const jpegHead = Uint8Array.of(0xff, 0xd8, 0xff, 0xe0);
    const image = {
      saveAsync: async () => ({ uri: makeCacheFile('image.jpg', jpegHead).uri }),
      release() {},
    };
    const context = { resize: () => context, renderAsync: async () => image, release() {} };
    return { ImageManipulator: { manipulate: () => context }, SaveFormat: { JPEG: 'jpeg', PNG: 'png' } };
  },
  'expo-media-library': () => ({
    getPermissionsAsync: permission('photos'),
    requestPermissionsAsync: permission('photos'),
    Asset: { create: async (uri) => ({ id: String(device.savedToLibrary.push(uri)) }) },
    Album: { get: async () => null, create: async () => ({}) },
  }),
  'expo-sharing': () => ({
    isAvailableAsync: async () => true,
    shareAsync: async (uri) => void device.shared.push(uri),
  }),
  // The real ones are assets of megabytes, which no page here would run.
  '@/services/device/pages/bundledScripts': () => ({
    readDiagramLibrary: async () => ({ code: '' }),
    readEditorScript: async () => ({ code: '' }),
  }),
};
