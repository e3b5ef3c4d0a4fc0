import { keptPath } from './keptAddress';

/** What a browser shows or plays, and never runs. No type with "+xml" is among them. */
const HARMLESS_TYPE = /^(?:(?:image|audio|video)\/[\w.-]+|application\/pdf)$/;

/**
 * The only way to give bytes an address. A `blob:` address has the app's origin: a page or an SVG
 * opened from one would run its scripts beside the session. So an SVG gets a `data:` address, which
 * has no origin, and whatever else might run gets a type that can only be downloaded.
 */
export async function blobAddress(blob: Blob): Promise<string> {
  const type = blob.type.replace(/;.*/s, '').trim();
  if (type === 'image/svg+xml') return `data:${type};base64,${await toBase64(blob)}`;
  const shownAs = HARMLESS_TYPE.test(type) ? type : 'application/octet-stream';
  return URL.createObjectURL(blob.slice(0, blob.size, shownAs));
}

export function toBase64(blob: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

/** A picked file that was saved again, moved or deleted since: browsers don't read it any more. */
const FILE_CHANGED = 'FILE_CHANGED';

/**
 * The browser holds a Blob, on the disk when it is large. Fails when the file is gone. A kept file's Blob lives only
 * as long as the file: Firefox forgets it then, with all that was made of it. What is to live on takes `copyOfBlob`.
 */
export async function readBlob(uri: string, signal?: AbortSignal): Promise<Blob> {
  const path = keptPath(uri);
  if (path === null) {
    const reading = fetch(uri, { signal }).then((response) => response.blob());
    return reading.catch((error) => {
      if (signal?.aborted || !uri.startsWith('blob:')) throw error;
      throw Object.assign(new Error('The file has changed'), { code: FILE_CHANGED });
    });
  }
  const file: KeptFile | undefined = await withKeptFiles('readonly', (files) => files.get(path));
  if (!file) throw new Error(`There is no file at ${uri}`);
  return file instanceof Blob ? file : new Blob([file.bytes], { type: file.type });
}

/** Read byte by byte: a slice, another Blob made of it and an answer's `blob()` all lean on the first one. */
export const copyOfBlob = (blob: Blob) => new Response(blob.stream()).blob();

/** WebKit refuses Blobs in private windows, and takes their bytes. */
type KeptFile = Blob | { type: string; bytes: ArrayBuffer };

/** Bytes pass through the page's memory, which a phone's browser ends when it takes too much. */
const MAX_BYTES_IN_MEMORY = 100 * 1024 * 1024;

export async function keepBlob(blob: Blob, path: string) {
  const put = (file: KeptFile) => withKeptFiles('readwrite', (files) => files.put(file, path));
  await put(blob).catch(async (error) => {
    if (blob.size > MAX_BYTES_IN_MEMORY) throw error;
    await put({ type: blob.type, bytes: await blob.arrayBuffer() });
  });
}

const STORE = 'files';

/** Done only when the change is committed: a full disk shows no earlier. */
export async function withKeptFiles<Result>(
  mode: IDBTransactionMode,
  ask: (files: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result> {
  const database = await new Promise<IDBDatabase>((resolve, reject) => {
    const opening = indexedDB.open('marrowtide_files');
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => reject(opening.error);
  });
  return new Promise<Result>((resolve, reject) => {
    const transaction = database.transaction(STORE, mode);
    const request = ask(transaction.objectStore(STORE));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  }).finally(() => database.close());
}
