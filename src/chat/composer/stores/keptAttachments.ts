import type { PendingAttachment } from '@/attachments/data/pendingAttachment';
import { isOnWeb } from '@/attachments/data/webFiles';
import { withFileAddresses } from '@/recipes/data/recipeMessageMetadata';
import { keptPath } from '@/services/device/files/keptAddress';
import { deleteFile, keepFile, writeCacheFile } from '@/services/device/files/localFiles';
import { randomUuid } from '@/services/device/system/randomUuid';
import type { Belongings } from '../data/nextMessage';

// The device keeps copies of the composer's files: after a restart, a picked file may not be readable.

/** The address of each file's copy, by the file's id. Null during the copying, or if it has failed. */
const copies = new Map<string, string | null>();

/** Whether the file has a copy, or can be downloaded again. */
export const survivesRestart = (file: PendingAttachment) => isOnWeb(file) || Boolean(copies.get(file.id));

async function copy({ id, mimeType, uri }: PendingAttachment) {
  copies.set(id, null);
  try {
    // `keepFile` moves the file that it gets, so copy the picked one first.
    const cached = await writeCacheFile({ name: id, mimeType }, { copyOf: uri });
    copies.set(id, await keepFile(cached.uri, `draft/${randomUuid()}`));
  } catch (error) {
    console.warn('[DraftChat] A file can’t be kept:', error);
  }
}

/** Returns the newly copied files. */
export async function makeCopies(files: PendingAttachment[]) {
  const missing = files.filter((file) => !isOnWeb(file) && !copies.has(file.id));
  await Promise.all(missing.map(copy));
  return missing.filter(survivesRestart);
}

const storedFile = (file: PendingAttachment) => ({ ...file, uri: copies.get(file.id) ?? file.uri });

/** Leaves out files that don't survive a restart. The others get the addresses of their copies. */
export const storedBelongings = (belongings: Belongings): Belongings => ({
  ...belongings,
  attachments: belongings.attachments.filter(survivesRestart).map(storedFile),
  recipe: withFileAddresses(belongings.recipe, belongings.attachments, (id) => copies.get(id)),
});

async function restoreFile(file: PendingAttachment) {
  if (isOnWeb(file)) return [file];
  const { id, name, mimeType, uri } = file;
  try {
    // A folder for each, as photos often have the same name.
    const copied = await writeCacheFile({ name, mimeType, folder: id }, { copyOf: uri });
    copies.set(id, uri);
    return [{ ...file, uri: copied.uri }];
  } catch (error) {
    console.warn('[DraftChat] A kept file is gone:', error);
    return [];
  }
}

/** Copies the stored files to new addresses, where they can be used again. */
export async function restoredBelongings(belongings: Belongings): Promise<Belongings> {
  const attachments = (await Promise.all(belongings.attachments.map(restoreFile))).flat();
  const addressOf = (fileId: string) => attachments.find(({ id }) => id === fileId)?.uri;
  const recipe = withFileAddresses(belongings.recipe, belongings.attachments, addressOf);
  return { ...belongings, attachments, recipe };
}

/** Deletes the files' copies. Picked files without a copy stay: they have no `keptPath`. */
export async function dropCopies(files: PendingAttachment[]) {
  for (const { id, uri } of files.map(storedFile)) {
    copies.delete(id);
    if (keptPath(uri) !== null) await deleteFile(uri);
  }
}
