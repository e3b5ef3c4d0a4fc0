import { keptPath } from './keptAddress';
import type { PickedDocument } from './pickers.types';

// Files in browsers are Blobs, which end with the page. Those that `keepFile` stores are in IndexedDB, and have
// addresses such as "kept:outgoing/1/0".

/** Browsers on iPhones and iPads show and save files differently. */
export const isApplePhoneOrPad = () =>
  /iPhone|iPad|iPod/.test(navigator.userAgent) ||
  // iPads identify themselves as Macs, but no Mac has a touch screen.
  (navigator.userAgent.includes('Macintosh') && navigator.maxTouchPoints > 1);

/** Types that browsers show or play but never run as a page. The pattern excludes types with "+xml", such as SVG. */
const HARMLESS_TYPE = /^(?:(?:image|audio|video)\/[\w.-]+|application\/pdf)$/;

/**
 * Returns a safe address for the blob. A page or an SVG at a plain `blob:` address could run scripts with access to the
 * session. An SVG gets a `data:` address, which has no origin; other types that might run scripts can only be
 * downloaded.
 */
export async function safeBlobUrl(blob: Blob): Promise<string> {
  const type = blob.type.replace(/;.*/s, '').trim();
  if (type === 'image/svg+xml') return `data:${type};base64,${await toBase64(blob)}`;
  const shownAs = HARMLESS_TYPE.test(type) ? type : 'application/octet-stream';
  return URL.createObjectURL(blob.slice(0, blob.size, shownAs));
}

/** Describes a file that the user has picked, pasted or dropped. `bytes` may be an edited copy of the file. */
export async function describeFile(name: string, bytes: Blob): Promise<PickedDocument> {
  // On Windows with Excel, browsers report a CSV file as an Excel workbook.
  const mimeType = /\.csv$/i.test(name) ? 'text/csv' : bytes.type || undefined;
  return { uri: await safeBlobUrl(bytes), name, mimeType, size: bytes.size };
}

export function toBase64(blob: Blob) {
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*,/, ''));
    reader.onerror = () => reject(reader.error);
    reader.readAsDataURL(blob);
  });
}

/** The error code for a picked file that has been changed, moved or deleted since. */
const FILE_CHANGED = 'FILE_CHANGED';

/**
 * Throws if the file no longer exists. In Firefox, a kept file's Blob, and everything made from it, can't be read after
 * the file is deleted. If the Blob must outlive the file, copy it with `copyOfBlob`.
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

/** Copies through a stream, because a slice would still depend on the first Blob. */
export const copyOfBlob = (blob: Blob) => new Response(blob.stream()).blob();

/** WebKit refuses to store Blobs in private windows, but accepts their bytes. */
type KeptFile = Blob | { type: string; bytes: ArrayBuffer };

/** Phone browsers kill a page that loads too much into memory. */
const MAX_BYTES_IN_MEMORY = 100 * 1024 * 1024;

export async function keepBlob(blob: Blob, path: string) {
  const put = (file: KeptFile) => withKeptFiles('readwrite', (files) => files.put(file, path));
  await put(blob).catch(async (error) => {
    if (blob.size > MAX_BYTES_IN_MEMORY) throw error;
    await put({ type: blob.type, bytes: await blob.arrayBuffer() });
  });
}

const STORE = 'files';

/** Resolves once the transaction is committed, because a full disk causes no error before. */
export async function withKeptFiles<Result>(
  mode: IDBTransactionMode,
  makeRequest: (files: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result> {
  const database = await new Promise<IDBDatabase>((resolve, reject) => {
    const opening = indexedDB.open('marrowtide_files');
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => reject(opening.error);
  });
  return new Promise<Result>((resolve, reject) => {
    const transaction = database.transaction(STORE, mode);
    const request = makeRequest(transaction.objectStore(STORE));
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  }).finally(() => database.close());
}
