import { tabMemory } from './device/storage/tabMemory';
import { onForegroundChange } from './device/system/foreground';
import { deviceRecords, type RecordOptions } from './deviceRecords';
import { numberTabs } from './tabNumber';
import { createTaskQueue } from './taskQueue';

type Options = Pick<RecordOptions, 'days' | 'onExpiry'> & {
  /** Separates a record's id from the number of its tab, as in "chat-1#2". */
  mark: string;
  /** Matches a record's id. Needed only if an id may itself end like the number of a tab. */
  id?: RegExp;
};

/**
 * Receives what a closed tab has left, and returns what this tab should store of it. Null leaves the record where it
 * is.
 */
type Merge = (left: Record<string, unknown>) => Record<string, unknown> | null;

/** Higher than the number of any tab. Records under such a number are unclaimed, until a tab takes them over. */
const FIRST_UNCLAIMED = 1e9;
export const unclaimedNumber = () => Math.ceil(FIRST_UNCLAIMED + Math.random() * 1e15);

/**
 * Stores records for each tab of the browser, so that a text that the user is writing appears in one tab only. A tab
 * without a record may take over the one that a closed tab has left.
 */
export function recordsOfTabs(name: string, { mark, id: idPattern = /.*/, ...options }: Options) {
  const tabs = numberTabs(name);
  const records = deviceRecords(`${name}:`, {
    ...options,
    ifUnused: (id, task) => ifTabClosed(parseStoredId(id).tab, task),
  });
  const enqueue = createTaskQueue();

  /** The first tab has number 0, which isn't added to the id. */
  const storedIdOf = (id: string, tab: number) => (tab > 0 ? id + mark + tab : id);
  const numbered = new RegExp(`^(${idPattern.source})${mark}(\\d+)$`);
  function parseStoredId(stored: string) {
    const [, id = stored, tab = 0] = numbered.exec(stored) ?? [];
    return { id, tab: Number(tab) };
  }

  /** Runs the task if that tab is closed. Otherwise returns null. */
  const ifTabClosed = <Result>(tab: number, task: () => Promise<Result>) =>
    enqueue(async () => {
      const release = await tabs.take(tab);
      return release ? task().finally(release) : null;
    });

  async function listStored() {
    void records.sweep();
    return (await records.ids()).map(parseStoredId);
  }

  let wasInForeground = false;
  onForegroundChange((isActive) => {
    wasInForeground ||= isActive;
  });
  /**
   * When a browser restarts, it also opens its other tabs again, and each of them needs its own records. So this tab
   * must not take them before the user has looked at it.
   */
  const mayOtherTabsReopen = async () => !wasInForeground && !tabMemory.isInUse() && !(await tabs.isNew());

  return {
    /** The ids of this tab's records. */
    async ownIds() {
      const ownTab = await tabs.own();
      return (await listStored()).flatMap(({ id, tab }) => (tab === ownTab ? id : []));
    },
    /** Prevents other tabs from taking over these records, until the returned function is called. */
    reserve: tabs.take,
    /** The ids of the records in all tabs. */
    ids: async () => [...new Set((await listStored()).map(({ id }) => id))],

    /** `tab` is a number from `unclaimedNumber`. By default, it is the number of this tab. */
    at(id: string, owner: string, tab?: number) {
      const recordOf = (number: number) => records.at(storedIdOf(id, number), owner);
      const ownRecord = async () => recordOf(tab ?? (await tabs.own()));

      const takeFromTab = (other: number, merge: Merge) =>
        ifTabClosed(other, async () => {
          const theirs = recordOf(other);
          const leftRecord = await theirs.read();
          const merged = leftRecord && merge(leftRecord);
          if (merged && (await (await ownRecord()).write(merged))) await theirs.remove();
          return merged;
        });

      return {
        read: async () => (await ownRecord()).read(),
        write: async (fields: object) => (await ownRecord()).write(fields),
        renew: async () => (await ownRecord()).renew(),
        remove: async () => (await ownRecord()).remove(),
        /** Takes over what one closed tab has left. Returns what this tab has stored of it, or null. */
        async takeOver(merge: Merge = (left) => left) {
          // If other tabs may still reopen, only unclaimed records can be taken.
          const lowestTab = (await mayOtherTabsReopen()) ? FIRST_UNCLAIMED : 0;
          for (const stored of await listStored()) {
            const left =
              stored.id === id && stored.tab >= lowestTab ? await takeFromTab(stored.tab, merge) : null;
            if (left) return left;
          }
          return null;
        },
        /** Takes over what all closed tabs have left. Only for records that can be merged with this tab's own. */
        async takeOverAll(merge: Merge) {
          const ownTab = await tabs.own();
          for (const stored of await listStored())
            if (stored.id === id && stored.tab !== ownTab) await takeFromTab(stored.tab, merge);
        },
      };
    },
  };
}
