import { downloadRemoteToCache } from '@/library/data/downloadRemoteToCache';
import { getFileSize, readFileBytes, writeCacheFile } from '@/services/device/files/localFiles';
import { randomUuid } from '@/services/device/system/randomUuid';
import { textDocument } from './textDocument';
import { getUploadLimit } from './uploadLimits';
import { isUploadType, resolveMimeType } from './uploadTypes';

/** A file from the library is on the web until it is downloaded. */
export const isOnWeb = ({ uri }: { uri: string }) => /^https?:/i.test(uri);

/** The service already has a file that is `uploaded`. */
export const needsDownload = (file: { uri: string; uploaded?: object }) => isOnWeb(file) && !file.uploaded;

/** The address of each downloaded copy, by the file's URL. */
const copies = new Map<string, Promise<string>>();

type NamedFile = { uri: string; name?: string; mimeType?: string; size?: number };

const TEXT_TYPE = /^text\/(?!rtf)|json|yaml|toml|graphql|python|php|(?:java|ecma|type)script|(?:x-sh|xml)$/;

/** Programs on Windows may write UTF-16, which begins with the byte 0xff, or one byte for each letter. */
function decodeText(bytes: Uint8Array) {
  for (const encoding of ['utf-8', bytes[0] === 0xff ? 'utf-16le' : 'windows-1252']) {
    try {
      return new TextDecoder(encoding, { fatal: true }).decode(bytes);
    } catch {}
  }
  // Phones only know UTF-8.
  return new TextDecoder().decode(bytes);
}

/** The service accepts no text files except CSV, so others, such as Markdown, become Word documents. */
async function convertText<File extends NamedFile>(file: File): Promise<File> {
  const type = resolveMimeType(file);
  // Browsers have no type for most text files, or a wrong one: "App.ts" is a video.
  const isText = TEXT_TYPE.test(type) || getUploadLimit(file.name).label === 'text';
  if (isUploadType(type) || !isText) return file;
  const text = decodeText(await readFileBytes(file.uri));
  const { extension, mimeType, base64 } = textDocument(text);
  const place = { name: `text${extension}`, mimeType, folder: randomUuid() };
  return { ...file, ...(await writeCacheFile(place, { base64 })), name: `${file.name ?? ''}${extension}` };
}

/** Returns a file that can be uploaded. The composer and the upload both call this, but it is downloaded only once. */
export async function downloadIfNeeded<File extends NamedFile>(file: File): Promise<File> {
  if (!isOnWeb(file)) return convertText(file);
  const { uri, name = '' } = file;
  const copy = copies.get(uri) ?? downloadRemoteToCache(uri, name);
  copies.set(uri, copy);
  try {
    const local = await copy;
    // The library doesn't know the size of each file, and large ones are uploaded in another way.
    return await convertText({ ...file, uri: local, size: (await getFileSize(local)) ?? file.size });
  } catch (error) {
    copies.delete(uri);
    throw error;
  }
}
