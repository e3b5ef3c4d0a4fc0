import { isOnWeb } from '@/chat/data/attachments/webFiles';
import { deleteFile, keepFile, writeCacheFile } from '@/services/device/files/localFiles';
import { randomUuid } from '@/services/device/system/randomUuid';
import type { Belongings } from '../data/nextMessage';
import type { PendingAttachment } from '../data/pendingAttachment';

// A picked file may be gone with the app, so what waits in the composer has a copy on the device.

/** By the file's id: the address of its copy. */
const copies = new Map<string, string>();

export const isKept = (file: PendingAttachment) => isOnWeb(file) || copies.has(file.id);

async function keep(file: PendingAttachment) {
  // What lies on the web can be fetched again.
  if (isOnWeb(file)) return file;
  const { id, mimeType, uri } = file;
  let copy = copies.get(id);
  if (!copy) {
    const written = await writeCacheFile({ name: id, mimeType }, { copyOf: uri });
    copy = await keepFile(written.uri, `draft/${randomUuid()}`);
    copies.set(id, copy);
  }
  return { ...file, uri: copy };
}

async function bring(file: PendingAttachment) {
  if (isOnWeb(file)) return file;
  const { id, name, mimeType, uri } = file;
  const brought = await writeCacheFile({ name, mimeType }, { copyOf: uri });
  copies.set(id, uri);
  return { ...file, uri: brought.uri };
}

/** Without those that can't be read or written. */
async function withFiles(
  belongings: Belongings,
  change: (file: PendingAttachment) => Promise<PendingAttachment>,
) {
  const files = belongings.attachments.map((file) =>
    change(file).then(
      (changed) => [changed],
      (error) => {
        console.warn('[DraftChat] A file got lost:', error);
        return [];
      },
    ),
  );
  return { ...belongings, attachments: (await Promise.all(files)).flat() };
}

/** With the addresses of the copies, which may be stored. */
export const keepFiles = (belongings: Belongings) => withFiles(belongings, keep);

/** With addresses for this run of the app. */
export const bringFiles = (belongings: Belongings) => withFiles(belongings, bring);

/** Deletes the copies of files that nobody waits with any more. */
export async function dropCopies(files: PendingAttachment[]) {
  for (const file of files) {
    if (isOnWeb(file)) continue;
    if (copies.get(file.id) === file.uri) copies.delete(file.id);
    await deleteFile(file.uri);
  }
}
