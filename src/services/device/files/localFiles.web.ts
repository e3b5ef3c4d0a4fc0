import { copyOfBlob, keepBlob, readBlob, safeBlobUrl, withKeptFiles } from './browserFiles';
import { keptAddress, keptPath } from './keptAddress';
import type {
  DeleteFile,
  GetFileSize,
  IsTemporaryFile,
  KeepFile,
  ReadFileBytes,
  SystemAddress,
  WriteCacheFile,
  WriteDocumentFile,
} from './localFiles.types';

// Files in browsers have a `blob:` address (SVGs a `data:` one), and end with the page. Only those that `keepFile` has
// stored ("kept:") survive a reload.

export const writeCacheFile: WriteCacheFile = async ({ name, mimeType }, content) => {
  // A copy, because the original may be deleted.
  const bytes =
    'text' in content
      ? content.text
      : await copyOfBlob(
          await readBlob('base64' in content ? `data:;base64,${content.base64}` : content.copyOf),
        );
  const blob = new Blob([bytes], { type: mimeType });
  return { uri: await safeBlobUrl(blob), name, mimeType, size: blob.size };
};

export const writeDocumentFile: WriteDocumentFile = (file, text) => writeCacheFile(file, { text });

export const keepFile: KeepFile = async (uri, path) => {
  const address = keptAddress(path);
  await keepBlob(await readBlob(uri), path);
  if (uri !== address) await deleteFile(uri);
  return address;
};

/** Players and pictures can't read a "kept:" address. */
export const systemAddress: SystemAddress = async (uri) =>
  keptPath(uri) === null ? uri : safeBlobUrl(await readBlob(uri));

export const readFileBytes: ReadFileBytes = async (uri, length) =>
  new Uint8Array(await (await readBlob(uri)).slice(0, length).arrayBuffer());

export const getFileSize: GetFileSize = (uri) =>
  readBlob(uri).then(
    ({ size }) => size,
    () => null,
  );

export const deleteFile: DeleteFile = async (uri) => {
  const path = keptPath(uri);
  if (path === null) URL.revokeObjectURL(uri);
  else await withKeptFiles('readwrite', (files) => files.delete(path));
};

export const isTemporaryFile: IsTemporaryFile = (uri) => uri.startsWith('blob:');
