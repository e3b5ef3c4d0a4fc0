import { keptAddress, keptPath } from '@/services/device/files/keptAddress';
import { deleteFile } from '@/services/device/files/localFiles';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { asRecord, parseJson } from '@/services/parse';
import { wait } from '@/services/timing';
import { textsIn } from '@/services/unsent';

/** What the user has typed may look like an address, and must lead nowhere else. */
const deleteKept = async (path: string) => deleteFile(keptAddress(path));

/** True if there was something. */
async function forgetRecords(user: string) {
  let wasThere = false;
  for (const key of await keyValueStore.getAllKeys()) {
    // Each record names its owner, or its key does. Some lists hold those of all users.
    const isTheirs = (record: unknown) => {
      const { keptBy, userId } = asRecord(record);
      return `${keptBy ?? userId ?? key}`.includes(user);
    };
    const records = [parseJson(await keyValueStore.getItem(key))].flat();
    const others = records.filter((record) => !isTheirs(record));
    if (others.length === records.length) continue;
    wasThere = true;
    // Before their record: without it, nobody would find them again.
    for (const path of textsIn(records.filter(isTheirs)).map(keptPath))
      if (path) await deleteKept(path).catch(() => {});
    if (others.length > 0) await keyValueStore.setItem(key, JSON.stringify(others));
    else await keyValueStore.removeItem(key);
  }
  return wasThere;
}

/** Deletes what waits on the device for a user who won't come back, with its files. */
export async function forgetUser(user: string) {
  // Signed out, screens and other tabs keep what they hold a last time.
  while (await forgetRecords(user)) await wait(1000);
  // A phone's unfinished recipe lies in its secure store.
  const { clearDraft } = await import('@/recipes/editor/data/draftStore');
  await clearDraft(user);
}
