import { tabMemory } from './device/storage/tabMemory';
import { onForegroundChange } from './device/system/foreground';
import { type KeptOptions, keptRecords } from './kept';
import { numberTabs } from './tabNumber';
import { createTaskQueue } from './taskQueue';

type Options = Pick<KeptOptions, 'days' | 'onDrop'> & {
  /** Separates a record's id from the number of its tab, as in "chat-1#2". */
  mark: string;
  /** Matches a record's id. Needed only if an id may itself end like the number of a tab. */
  id?: RegExp;
};

/**
 * Receives a record that a closed tab has left, and returns what this tab stores of it. Null leaves the record where it
 * is.
 */
type Join = (left: Record<string, unknown>) => Record<string, unknown> | null;

/** Higher than the number of any tab. Records under such a number are unclaimed, until a tab takes them over. */
const FIRST_BESIDE = 1e9;
export const numberBeside = () => Math.ceil(FIRST_BESIDE + Math.random() * 1e15);

/**
 * Stores records for each tab of the browser, so that a text is in one tab only. A tab that has no such record may take
 * over what a closed tab has left. If that tab is opened again, it no longer has the record.
 */
export function recordsOfTabs(name: string, { mark, id: idPattern = /.*/, ...options }: Options) {
  const tabs = numberTabs(name);
  const kept = keptRecords(`${name}:`, {
    ...options,
    ifUnused: (id, task) => whileClosed(parseStoredId(id).tab, task),
  });
  const inTurn = createTaskQueue();

  /** The first tab has number 0, which isn't added to the id. */
  const storedIdOf = (id: string, tab: number) => (tab > 0 ? id + mark + tab : id);
  const numbered = new RegExp(`^(${idPattern.source})${mark}(\\d+)$`);
  function parseStoredId(stored: string) {
    const [, id = stored, tab = 0] = numbered.exec(stored) ?? [];
    return { id, tab: Number(tab) };
  }

  /** Runs the task if that tab is closed. Otherwise returns null. */
  const whileClosed = <Result>(tab: number, task: () => Promise<Result>) =>
    inTurn(async () => {
      const release = await tabs.take(tab);
      return release ? task().finally(release) : null;
    });

  async function list() {
    void kept.sweep();
    return (await kept.ids()).map(parseStoredId);
  }

  let wasLookedAt = false;
  onForegroundChange((isActive) => {
    wasLookedAt ||= isActive;
  });
  /**
   * When a browser restarts, it also opens its other tabs again, and each of them needs its own records.
   * Until the user has looked at this tab, it must not take them.
   */
  const areOthersExpected = async () => !wasLookedAt && !tabMemory.isInUse() && !(await tabs.isNew());

  return {
    async ownIds() {
      const own = await tabs.own();
      return (await list()).flatMap(({ id, tab }) => (tab === own ? id : []));
    },
    /** Prevents other tabs from taking over the records with that number, until the returned function is called. */
    hold: tabs.take,
    /** The ids of the records in all tabs. */
    ids: async () => [...new Set((await list()).map(({ id }) => id))],

    /** `tab` is a number from `unclaimedNumber`. By default, it is the number of this tab. */
    at(id: string, owner: string, tab?: number) {
      const recordOf = (number: number) => kept.at(storedIdOf(id, number), owner);
      const own = async () => recordOf(tab ?? (await tabs.own()));

      const take = (other: number, join: Join) =>
        whileClosed(other, async () => {
          const theirs = recordOf(other);
          const left = await theirs.read();
          const joined = left && join(left);
          if (joined && (await (await own()).write(joined))) await theirs.remove();
          return joined;
        });

      return {
        read: async () => (await own()).read(),
        write: async (fields: object) => (await own()).write(fields),
        renew: async () => (await own()).renew(),
        remove: async () => (await own()).remove(),
        /** Takes over what one closed tab has left. Returns what this tab has stored of it, or null. */
        async takeOver(join: Join = (left) => left) {
          const first = (await areOthersExpected()) ? FIRST_BESIDE : 0;
          for (const stored of await list()) {
            const left = stored.id === id && stored.tab >= first ? await take(stored.tab, join) : null;
            if (left) return left;
          }
          return null;
        },
        /** Takes over what all other closed tabs have left. Only for records that can be merged with this tab's own. */
        async takeOverAll(join: Join) {
          const here = await tabs.own();
          for (const stored of await list())
            if (stored.id === id && stored.tab !== here) await take(stored.tab, join);
        },
      };
    },
  };
}
