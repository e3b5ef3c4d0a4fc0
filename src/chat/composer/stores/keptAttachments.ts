import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { isOnWeb } from '@/attachments/data/webFiles';
import { keptPath } from '@/services/device/files/keptAddress';
import { deleteFile, keepFile, writeCacheFile } from '@/services/device/files/localFiles';
import { randomUuid } from '@/services/device/system/randomUuid';
import type { Belongings } from '../data/nextMessage';

// A picked file may be gone with the app, so what waits in the composer has a copy on the device.

/** By the file's id: the address of its copy; null while it is being made, and when that has failed. */
const copies = new Map<string, string | null>();

/** What lies on the web can be fetched again. */
export const isKept = (file: PendingAttachment) => isOnWeb(file) || Boolean(copies.get(file.id));

async function copy({ id, mimeType, uri }: PendingAttachment) {
  copies.set(id, null);
  try {
    const written = await writeCacheFile({ name: id, mimeType }, { copyOf: uri });
    copies.set(id, await keepFile(written.uri, `draft/${randomUuid()}`));
  } catch (error) {
    console.warn('[DraftChat] A file can’t be kept:', error);
  }
}

/** Gives those that have a copy now and had none before. */
export async function makeCopies(files: PendingAttachment[]) {
  const missing = files.filter((file) => !isOnWeb(file) && !copies.has(file.id));
  await Promise.all(missing.map(copy));
  return missing.filter(isKept);
}

const storedFile = (file: PendingAttachment) => ({ ...file, uri: copies.get(file.id) ?? file.uri });

/** As they may be stored: with the addresses of the copies, and without files that have none yet. */
export const storedBelongings = (belongings: Belongings): Belongings => ({
  ...belongings,
  attachments: belongings.attachments.filter(isKept).map(storedFile),
});

async function bring(file: PendingAttachment) {
  if (isOnWeb(file)) return [file];
  const { id, name, mimeType, uri } = file;
  try {
    // Photos often have one name, and would take each other's place.
    const brought = await writeCacheFile({ name, mimeType, folder: id }, { copyOf: uri });
    copies.set(id, uri);
    return [{ ...file, uri: brought.uri }];
  } catch (error) {
    console.warn('[DraftChat] A kept file is gone:', error);
    return [];
  }
}

/** With addresses for this run of the app. */
export async function broughtBelongings(belongings: Belongings): Promise<Belongings> {
  return { ...belongings, attachments: (await Promise.all(belongings.attachments.map(bring))).flat() };
}

/** Deletes the copies of files that nobody waits with any more. The picked file itself may be wanted again. */
export async function dropCopies(files: PendingAttachment[]) {
  for (const { id, uri } of files.map(storedFile)) {
    copies.delete(id);
    if (keptPath(uri) !== null) await deleteFile(uri);
  }
}
