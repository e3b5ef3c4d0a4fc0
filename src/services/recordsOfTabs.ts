/**
 * Stores records for each tab of the browser, so that an unsent text appears in one tab only. A tab without a record
 * may take over the one that a closed tab has left.
 */

import { tabMemory } from './device/storage/tabMemory';
import { onForegroundChange } from './device/system/foreground';
import { deviceRecords, type RecordOptions } from './deviceRecords';
import { numberTabs } from './tabNumber';
import { createTaskQueue } from './taskQueue';

type Options = Pick<RecordOptions, 'days' | 'onExpiry'> & {
  /** For "#", the record "chat-1" of tab 2 is stored as "chat-1#2". */
  separator: string;
  /** Matches a record's id. Needed if an id may end like a tab's number, as in "chat#1". */
  idPattern?: RegExp;
};

/** Receives what a closed tab has left, and returns what replaces this tab's record. Null leaves both as they are. */
type Merge = (leftRecord: Record<string, unknown>) => Record<string, unknown> | null;

/** Higher than any tab's number. Records with such numbers are unclaimed: they have no tab yet. */
const FIRST_UNCLAIMED = 1e9;
export const unclaimedNumber = () => Math.ceil(FIRST_UNCLAIMED + Math.random() * 1e15);

export function recordsOfTabs(name: string, { separator, idPattern = /.*/, ...options }: Options) {
  const tabs = numberTabs(name);
  const records = deviceRecords(`${name}:`, {
    ...options,
    // The sweep keeps an expired record while its tab is open.
    ifUnused: (id, task) => runIfTabClosed(parseStoredId(id).tab, task),
  });
  const enqueue = createTaskQueue();

  /** The first tab has number 0, which isn't added to the id. */
  const storedIdOf = (id: string, tab: number) => (tab > 0 ? id + separator + tab : id);
  const storedIdPattern = new RegExp(`^(${idPattern.source})${separator}(\\d+)$`);
  function parseStoredId(stored: string) {
    const [, id = stored, tab = 0] = storedIdPattern.exec(stored) ?? [];
    return { id, tab: Number(tab) };
  }

  /** Returns null if the tab is open. */
  const runIfTabClosed = <Result>(tab: number, task: () => Promise<Result>) =>
    enqueue(async () => {
      const release = await tabs.reserve(tab);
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
   * A restarted browser reopens its tabs one after another. So in a restored tab, `takeOver` leaves other tabs' records
   * alone until the user comes to the tab or presses something in it.
   */
  const mayOtherTabsReopen = async () => !wasInForeground && !tabMemory.isInUse() && !(await tabs.isNew());

  return {
    async ownIds() {
      const ownTab = await tabs.own();
      return (await listStored()).flatMap(({ id, tab }) => (tab === ownTab ? id : []));
    },
    /** Keeps other tabs from taking over this number's records, until the returned function is called. */
    reserve: tabs.reserve,
    ids: async () => [...new Set((await listStored()).map(({ id }) => id))],

    /** Returns this tab's record, or the unclaimed one with `givenNumber`. */
    at(id: string, owner: string, givenNumber?: number) {
      const recordOf = (number: number) => records.at(storedIdOf(id, number), owner);
      const ownRecord = async () => recordOf(givenNumber ?? (await tabs.own()));

      const takeFromTab = (otherTab: number, merge: Merge) =>
        runIfTabClosed(otherTab, async () => {
          const otherRecord = recordOf(otherTab);
          const leftRecord = await otherRecord.read();
          const merged = leftRecord && merge(leftRecord);
          if (merged && (await (await ownRecord()).write(merged))) await otherRecord.remove();
          return merged;
        });

      return {
        read: async () => (await ownRecord()).read(),
        write: async (fields: object) => (await ownRecord()).write(fields),
        renew: async () => (await ownRecord()).renew(),
        remove: async () => (await ownRecord()).remove(),
        /** Takes over one record of a closed tab, or an unclaimed one. Returns the result of `merge`, or null. */
        async takeOver(merge: Merge = (leftRecord) => leftRecord) {
          // While other tabs may reopen, only unclaimed records can be taken.
          const lowestTab = (await mayOtherTabsReopen()) ? FIRST_UNCLAIMED : 0;
          for (const stored of await listStored()) {
            const taken =
              stored.id === id && stored.tab >= lowestTab ? await takeFromTab(stored.tab, merge) : null;
            if (taken) return taken;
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
