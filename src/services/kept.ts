import { keyValueStore } from './device/storage/keyValueStore';
import { asNumber, asText, isRecord, parseJson } from './parse';
import { signedInUserId } from './session/userChange';
import { createTaskQueue } from './taskQueue';

const DAY_MS = 86_400_000;

export type KeptOptions = {
  days: number | ((fields: Record<string, unknown>) => number);
  /** Called with a record that was deleted for its age, to remove what belongs to it. */
  onDrop?: (fields: Record<string, unknown>) => Promise<void>;
  /** Runs the task unless the record is in use. */
  ifUnused?: (id: string, task: () => Promise<unknown>) => Promise<unknown>;
};

/**
 * Stores records on the device, under keys that begin with `prefix`. Each belongs to the user who was signed
 * in when it was asked for, and nobody else can read it. It is deleted after so many `days` without a write.
 * Reads and writes run one after another. If the storage fails, this logs a warning and behaves as if there
 * were no record.
 */
export function keptRecords(prefix: string, { days, onDrop, ifUnused = (_id, task) => task() }: KeptOptions) {
  const enqueue = createTaskQueue();
  let isSwept = false;

  async function load(key: string) {
    const record = parseJson(await keyValueStore.getItem(key));
    if (!isRecord(record)) return null;
    const { keptBy, keptAt, ...fields } = record;
    const time = asNumber(keptAt);
    const limit = typeof days === 'number' ? days : days(fields);
    if (time !== null && Date.now() - time > limit * DAY_MS) {
      await keyValueStore.removeItem(key);
      await onDrop?.(fields);
      return null;
    }
    // Records of an earlier version have no time, so theirs starts now.
    if (time === null) await keyValueStore.setItem(key, JSON.stringify({ ...record, keptAt: Date.now() }));
    return { keptBy: asText(keptBy), fields };
  }

  const inOrder = <Result>(task: () => Promise<Result>, otherwise: Result) =>
    enqueue(task).catch((error) => {
      console.warn(`[Kept] The device failed with "${prefix}":`, error);
      return otherwise;
    });

  /** Returns the ids of all records on the device, whoever wrote them. */
  const ids = () =>
    inOrder<string[]>(async () => {
      const keys = await keyValueStore.getAllKeys();
      return keys.filter((key) => key.startsWith(prefix)).map((key) => key.slice(prefix.length));
    }, []);

  /**
   * Deletes outdated records, also those that nobody reads any more. Runs once after each start of the app.
   */
  async function sweep() {
    if (isSwept) return;
    isSwept = true;
    for (const id of await ids()) await ifUnused(id, () => inOrder(() => load(prefix + id), null));
  }

  return {
    ids,
    sweep,

    at(id: string, owner = signedInUserId() ?? '') {
      const key = prefix + id;

      async function loadOwn() {
        const record = await load(key);
        // Records of an earlier version have no owner, and belong to whoever asks.
        return record && (record.keptBy ?? owner) === owner ? record.fields : null;
      }

      return {
        read: () => inOrder(loadOwn, null),
        /** Resolves to false if the record couldn't be stored. */
        write: (fields: object) =>
          inOrder(async () => {
            await keyValueStore.setItem(
              key,
              JSON.stringify({ ...fields, keptBy: owner, keptAt: Date.now() }),
            );
            void sweep();
            return true;
          }, false),
        /** Restarts the record's time, however old it is, because what is on screen must not expire. */
        renew: () =>
          inOrder(async () => {
            const record = parseJson(await keyValueStore.getItem(key));
            if (isRecord(record))
              await keyValueStore.setItem(key, JSON.stringify({ ...record, keptAt: Date.now() }));
          }, undefined),
        remove: () =>
          inOrder(async () => {
            if (await loadOwn()) await keyValueStore.removeItem(key);
          }, undefined),
      };
    },
  };
}
