import { deleteFile, keepFile, readFileBytes, writeCacheFile } from '@/services/device/files/localFiles';
import { withTabLock } from '@/services/device/storage/exclusive';
import { randomUuid } from '@/services/device/system/randomUuid';
import { deviceRecords } from '@/services/deviceRecords';
import { lazyModule } from '@/services/lazyModule';
import { asRecord, asText } from '@/services/parse';
import { onUserChange, untilUserChange } from '@/services/session/userChange';
import { pollUntil } from '@/services/timing';
import { trackUpload } from '@/services/unsentWork';
import type { CanvasWorkspace } from './canvasWorkspace';
import { allTabs } from './compareWorkspaces';
import { newPictures, pictureNamesIn } from './newPictures';

/**
 * Pictures that the user has pasted into documents, by their temporary names, such as "pasted:17". Each has a `file`
 * with its bytes, or an `address` (URL) once it is uploaded. They stay when the text is deleted, for an undo.
 */
const storedPictures = deviceRecords('marrowtide:newPicture:', {
  days: 1000,
  onExpiry: ({ file }) => deleteStoredFile(file),
});

const deleteStoredFile = async (file: unknown) => {
  if (typeof file === 'string') await deleteFile(file).catch(() => {});
};

type StoredPicture = ReturnType<typeof storedPictures.at>;

/** Returns false if the device has no room for the picture. */
async function storeOnDevice(picture: StoredPicture, name: string, dataUrl: string) {
  try {
    const { uri } = await writeCacheFile({ name: randomUuid(), mimeType: 'text/plain' }, { text: dataUrl });
    return await picture.write({ file: await keepFile(uri, `pasted/${name.slice('pasted:'.length)}`) });
  } catch (error) {
    console.warn('[canvas] a pasted picture can’t be kept', error);
    return false;
  }
}

async function findStored(picture: StoredPicture) {
  const { file, address } = asRecord(await picture.read());
  const bytes = typeof file === 'string' && (await readFileBytes(file).catch(() => null));
  return bytes ? new TextDecoder().decode(bytes) : asText(address);
}

export const findPastedPicture = async (name: string) =>
  newPictures.snapshot().get(name) ??
  (name.startsWith('pasted:') ? findStored(storedPictures.at(name)) : null);

const uploader = lazyModule(() => import('../panel/uploadCanvasImage'));

/**
 * Tries until the service has stored the picture, or refused it (null). The pauses grow, because each attempt sends all
 * of the bytes.
 */
async function upload(dataUrl: string, signal: AbortSignal) {
  const tryOnce = async () => (await uploader.load()).uploadPastedImage(dataUrl, signal);
  const address = await pollUntil(() => tryOnce().catch(() => undefined), {
    isDone: (outcome) => outcome !== undefined,
    intervalMs: (tries) => Math.min(1000 * 2 ** tries, 600_000),
    signal: signal,
  });
  return address ?? null;
}

async function showAndUpload(name: string, pasted: string | undefined, send: typeof upload) {
  const signal = untilUserChange();
  const picture = storedPictures.at(name);
  const show = (url: string) => newPictures.set((others) => new Map(others).set(name, url));
  const found = pasted || (await findStored(picture));
  // The picture was pasted on another device, which has the bytes.
  if (!found) return null;
  show(found);
  // A picture that wasn't just pasted is on the device already.
  const isOnDevice = !pasted || (await trackUpload(storeOnDevice(picture, name, pasted)));
  return withTabLock(name, async () => {
    const { file, address, isRefused } = asRecord(await picture.read());
    if (isRefused) return null;
    const url =
      asText(address) ??
      // "inMemory": closing the app would lose the picture, so the user is asked first.
      (await trackUpload(send(found, signal), isOnDevice ? 'sending' : 'inMemory'));
    await picture.write(url ? { address: url } : { file, isRefused: true });
    if (!url) return null;
    await deleteStoredFile(file);
    show(url);
    return url;
  });
}

const uploads = new Map<string, Promise<string | null>>();
onUserChange(() => uploads.clear());

/** Returns null if the picture can't be uploaded. Only the first call needs the bytes, as a `data:` URL (`pasted`). */
export function storePicture(name: string, pasted?: string, send = upload) {
  const earlierUpload = pasted ? undefined : uploads.get(name);
  const url = earlierUpload ?? showAndUpload(name, pasted, send).catch(() => null);
  uploads.set(name, url);
  return url;
}

export const storePictures = (workspace: CanvasWorkspace) =>
  Promise.all(
    allTabs(workspace).flatMap(({ code }) => pictureNamesIn(code).map((name) => storePicture(name))),
  );
