import { onForegroundChange } from './device/system/foreground';
import { type KeptOptions, keptRecords } from './kept';
import { numberTabs } from './tabNumber';
import { createTaskQueue } from './taskQueue';

/** The first tab adds no number. */
const nameOf = (id: string, tab: number) => (tab > 0 ? `${id}#${tab}` : id);
function readName(name: string) {
  const [, id = name, tab = 0] = /^(.*)#(\d+)$/s.exec(name) ?? [];
  return { id, tab: Number(tab) };
}

/**
 * Kept records of which each tab of the browser has its own, so that a text is in one tab only. Where a tab has nothing
 * that is new, or looked at again, it may take over what a closed one has left. Who comes back to that finds it gone.
 */
export function recordsOfTabs(name: string, options: Pick<KeptOptions, 'days' | 'onDrop'>) {
  const tabs = numberTabs(name);
  const kept = keptRecords(`${name}:`, {
    ...options,
    ifUnused: (id, task) => whileClosed(readName(id).tab, task),
  });
  const inTurn = createTaskQueue();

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

  /** When a browser starts again, its other tabs come back after this one, each to its own. */
  let wasLookedAt = false;
  onForegroundChange((isActive) => {
    wasLookedAt ||= isActive;
  });

  return {
    async ownIds() {
      const own = await tabs.own();
      return (await list()).flatMap(({ id, tab }) => (tab === own ? id : []));
    },
    /** Of all tabs. */
    ids: async () => [...new Set((await list()).map(({ id }) => id))],

    at(id: string, owner: string) {
      const own = async () => kept.at(nameOf(id, await tabs.own()), owner);

      const take = (tab: number, isWanted: (left: Record<string, unknown>) => boolean) =>
        whileClosed(tab, async () => {
          const theirs = kept.at(nameOf(id, tab), owner);
          const left = await theirs.read();
          if (left && !isWanted(left)) return null;
          if (left && (await (await own()).write(left))) await theirs.remove();
          return left;
        });

      return {
        read: async () => (await own()).read(),
        write: async (fields: object) => (await own()).write(fields),
        renew: async () => (await own()).renew(),
        remove: async () => (await own()).remove(),
        async takeOver(isWanted: (left: Record<string, unknown>) => boolean = () => true) {
          if (!wasLookedAt && !(await tabs.isNew())) return null;
          for (const one of await list()) {
            const left = one.id === id ? await take(one.tab, isWanted) : null;
            if (left) return left;
          }
          return null;
        },
      };
    },
  };
}
