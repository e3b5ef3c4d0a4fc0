import { keyValueStore } from './device/storage/keyValueStore';
import { asNumber, asText, isRecord, parseJson } from './parse';
import { signedInUserId } from './session/userChange';
import { createTaskQueue } from './taskQueue';

const DAY_MS = 86_400_000;

export type KeptOptions = {
  days: number | ((fields: Record<string, unknown>) => number);
  /** What else goes with a record that is too old. */
  onDrop?: (fields: Record<string, unknown>) => Promise<void>;
  /** Does it, unless the record is in use. */
  ifUnused?: (id: string, task: () => Promise<unknown>) => Promise<unknown>;
};

/**
 * Records that the device keeps beyond a restart, under keys that begin with `prefix`. Each belongs to whoever was
 * signed in when it was asked for, and nobody else gets it. One that isn't written to for so many days is dropped.
 * Their steps are taken in order. A storage that fails is logged, and reads as empty.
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
    // An earlier version noted no time: it begins now.
    if (time === null) await keyValueStore.setItem(key, JSON.stringify({ ...record, keptAt: Date.now() }));
    return { keptBy: asText(keptBy), fields };
  }

  const inOrder = <Result>(task: () => Promise<Result>, otherwise: Result) =>
    enqueue(task).catch((error) => {
      console.warn(`[Kept] The device failed with "${prefix}":`, error);
      return otherwise;
    });

  /** Those that the device has, whoever wrote them. */
  const ids = () =>
    inOrder<string[]>(async () => {
      const keys = await keyValueStore.getAllKeys();
      return keys.filter((key) => key.startsWith(prefix)).map((key) => key.slice(prefix.length));
    }, []);

  /** Once in a run: those that nobody asks for any more. */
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
        // An earlier version noted no owner.
        return record && (record.keptBy ?? owner) === owner ? record.fields : null;
      }

      return {
        read: () => inOrder(loadOwn, null),
        /** False when it couldn't be stored. */
        write: (fields: object) =>
          inOrder(async () => {
            await keyValueStore.setItem(
              key,
              JSON.stringify({ ...fields, keptBy: owner, keptAt: Date.now() }),
            );
            void sweep();
            return true;
          }, false),
        /** Its time begins anew, however old it is: what is on screen doesn't age. */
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
