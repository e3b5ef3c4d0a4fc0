import { keptAddress, keptPath } from '@/services/device/files/keptAddress';
import { deleteFile } from '@/services/device/files/localFiles';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asRecord, parseJson } from '@/services/parse';
import { wait } from '@/services/timing';
import { textsIn } from '@/services/unsent';
import { EXPORT_FILE } from './exportData';

/** `keptAddress` throws if the path, which may be any text from a record, leads out of the app's folder. */
const deleteStoredFile = async (path: string) => deleteFile(keptAddress(path));

async function forgetRecords(user: string) {
  let hadRecords = false;
  for (const key of await keyValueStore.getAllKeys()) {
    // The owner's id is in the record or its key.
    const isTheirs = (record: unknown) => {
      const { keptBy, userId } = asRecord(record);
      return `${keptBy ?? userId ?? key}`.includes(user);
    };
    // A value is one record, or a list with records of several users.
    const records = [parseJson(await keyValueStore.getItem(key))].flat();
    const others = records.filter((record) => !isTheirs(record));
    if (others.length === records.length) continue;
    hadRecords = true;
    // Any text of a record may be a file's address. Files are deleted first, as only the records have their addresses.
    for (const path of textsIn(records.filter(isTheirs)).map(keptPath))
      if (path) await deleteStoredFile(path).catch(() => {});
    if (others.length > 0) await keyValueStore.setItem(key, JSON.stringify(others));
    else await keyValueStore.removeItem(key);
  }
  return hadRecords;
}

/** Deletes a deleted account's records and files from this device. */
export async function forgetUser(user: string) {
  await deleteStoredFile(EXPORT_FILE.name).catch(() => {});
  // Repeated because screens and other tabs still save their contents during a sign-out.
  while (await forgetRecords(user)) await wait(1000);
  // On phones, an unfinished recipe is in the secure storage.
  const { clearDraft } = await import('@/recipes/editor/data/draftStore');
  await clearDraft(user);
}
