import { keyValueStore } from './device/storage/keyValueStore';
import { asNumber, asText, isRecord, parseJson } from './parse';
import { signedInUserId } from './session/userChange';
import { createTaskQueue } from './taskQueue';

const DAY_MS = 86_400_000;

export type RecordOptions = {
  /** After how many days without a write a record expires. */
  days: number | ((fields: Record<string, unknown>) => number);
  /** Removes what belongs to an expired record. */
  onExpiry?: (fields: Record<string, unknown>) => Promise<void>;
  /** Runs `task`, which may delete the record, only if no open tab uses it. */
  ifUnused?: (id: string, task: () => Promise<unknown>) => Promise<unknown>;
};

/**
 * Stores records on the device: `deviceRecords('draft:', { days: 3 }).at(chatId).write({ text })`. Only its `owner` can
 * read a record: by default, the user who is signed in when `at` is called. If the storage fails, this behaves as if
 * there were no record.
 */
export function deviceRecords(
  prefix: string,
  { days, onExpiry, ifUnused = (_id, task) => task() }: RecordOptions,
) {
  const enqueue = createTaskQueue();
  let hasSwept = false;

  /** Returns any user's record. Deletes an expired one. */
  async function load(key: string) {
    const record = parseJson(await keyValueStore.getItem(key));
    if (!isRecord(record)) return null;
    const { keptBy, keptAt, ...fields } = record;
    const time = asNumber(keptAt);
    const limit = typeof days === 'number' ? days : days(fields);
    if (time !== null && Date.now() - time > limit * DAY_MS) {
      await keyValueStore.removeItem(key);
      await onExpiry?.(fields);
      return null;
    }
    // Earlier versions stored no time, so it begins now.
    if (time === null) await keyValueStore.setItem(key, JSON.stringify({ ...record, keptAt: Date.now() }));
    return { keptBy: asText(keptBy), fields };
  }

  const runInOrder = <Result>(task: () => Promise<Result>, fallback: Result) =>
    enqueue(task).catch((error) => {
      console.warn(`[Kept] The device failed with "${prefix}":`, error);
      return fallback;
    });

  /** Includes the records of other users. */
  const ids = () =>
    runInOrder<string[]>(async () => {
      const keys = await keyValueStore.getAllKeys();
      return keys.filter((key) => key.startsWith(prefix)).map((key) => key.slice(prefix.length));
    }, []);

  /** Deletes all expired records, once per start of the app. */
  async function sweep() {
    if (hasSwept) return;
    hasSwept = true;
    for (const id of await ids()) await ifUnused(id, () => runInOrder(() => load(prefix + id), null));
  }

  return {
    ids,
    sweep,

    at(id: string, owner = signedInUserId() ?? '') {
      const key = prefix + id;

      async function loadIfOwned() {
        const record = await load(key);
        // A record without an owner, from an earlier version, belongs to the user who reads it.
        return record && (record.keptBy ?? owner) === owner ? record.fields : null;
      }

      return {
        read: () => runInOrder(loadIfOwned, null),
        /** Resolves to false if the record couldn't be stored. */
        write: (fields: object) =>
          runInOrder(async () => {
            await keyValueStore.setItem(
              key,
              JSON.stringify({ ...fields, keptBy: owner, keptAt: Date.now() }),
            );
            void sweep();
            return true;
          }, false),
        /** Restarts the time of a record that is on screen, even if it has expired. */
        renew: () =>
          runInOrder(async () => {
            const record = parseJson(await keyValueStore.getItem(key));
            if (isRecord(record))
              await keyValueStore.setItem(key, JSON.stringify({ ...record, keptAt: Date.now() }));
          }, undefined),
        remove: () =>
          runInOrder(async () => {
            if (await loadIfOwned()) await keyValueStore.removeItem(key);
          }, undefined),
      };
    },
  };
}
