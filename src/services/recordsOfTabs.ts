import { tabMemory } from './device/storage/tabMemory';
import { onForegroundChange } from './device/system/foreground';
import { type KeptOptions, keptRecords } from './kept';
import { numberTabs } from './tabNumber';
import { createTaskQueue } from './taskQueue';

type Options = Pick<KeptOptions, 'days' | 'onDrop'> & {
  /** Stands between a record's id and the number of its tab. */
  mark: string;
  /** Matches a record's id, where that may end in such a number itself. */
  id?: RegExp;
};

/** Gives what is to lie here of what another tab has left, or null where that isn't wanted. */
type Join = (left: Record<string, unknown>) => Record<string, unknown> | null;

/** Beyond the numbers of tabs. What lies `beside` their own, no tab comes back to. */
const FIRST_BESIDE = 1e9;
export const numberBeside = () => Math.ceil(FIRST_BESIDE + Math.random() * 1e15);

/**
 * Kept records of which each tab of the browser has its own, so that a text is in one tab only. Where a tab has nothing
 * that is new, or looked at again, it may take over what a closed one has left. Whoever comes back to that finds it
 * gone.
 */
export function recordsOfTabs(name: string, { mark, id: anyId = /.*/, ...options }: Options) {
  const tabs = numberTabs(name);
  const kept = keptRecords(`${name}:`, {
    ...options,
    ifUnused: (id, task) => whileClosed(readName(id).tab, task),
  });
  const inTurn = createTaskQueue();

  /** The first tab adds no number. */
  const nameOf = (id: string, tab: number) => (tab > 0 ? id + mark + tab : id);
  const numbered = new RegExp(`^(${anyId.source})${mark}(\\d+)$`);
  function readName(stored: string) {
    const [, id = stored, tab = 0] = numbered.exec(stored) ?? [];
    return { id, tab: Number(tab) };
  }

  /** Null if that tab is open. */
  const whileClosed = <Result>(tab: number, task: () => Promise<Result>) =>
    inTurn(async () => {
      const release = await tabs.take(tab);
      return release ? task().finally(release) : null;
    });

  async function list() {
    void kept.sweep();
    return (await kept.ids()).map(readName);
  }

  let wasLookedAt = false;
  onForegroundChange((isActive) => {
    wasLookedAt ||= isActive;
  });
  /** When a browser starts again, its other tabs come back after this one, each to its own. */
  const areOthersExpected = async () => !wasLookedAt && !tabMemory.isInUse() && !(await tabs.isNew());

  return {
    async ownIds() {
      const own = await tabs.own();
      return (await list()).flatMap(({ id, tab }) => (tab === own ? id : []));
    },
    /** Until the returned function is called, nobody takes over what lies under that number. */
    hold: tabs.take,
    /** Of all tabs. */
    ids: async () => [...new Set((await list()).map(({ id }) => id))],

    /** `tab` is given for what lies beside this one's own, as a closed tab leaves it. */
    at(id: string, owner: string, tab?: number) {
      const recordOf = (number: number) => kept.at(nameOf(id, number), owner);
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
        async takeOver(join: Join = (left) => left) {
          const first = (await areOthersExpected()) ? FIRST_BESIDE : 0;
          for (const one of await list()) {
            const left = one.id === id && one.tab >= first ? await take(one.tab, join) : null;
            if (left) return left;
          }
          return null;
        },
        /** For what can be brought together with this tab's own, which others won't miss. */
        async takeOverAll(join: Join) {
          const here = await tabs.own();
          for (const one of await list()) if (one.id === id && one.tab !== here) await take(one.tab, join);
        },
      };
    },
  };
}
