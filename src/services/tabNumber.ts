import { takeExclusively } from './device/storage/exclusive';
import { tabMemory } from './device/storage/tabMemory';
import { pollUntil } from './timing';

/** A browser that starts again brings back its tabs one by one. */
const OTHERS_COME_BACK_MS = 10_000;
const startedAt = Date.now();

/**
 * The app's tabs share the device's storage. Each has a number until it is closed, also when it is loaded anew or comes
 * back with its browser, and writes only under that. Who can `take` another's number for a while may read what that tab
 * has left. A browser also ends tabs that it goes on listing, and loads them anew when they are looked at: with
 * `isGivenOnce` nobody gets their number meanwhile.
 */
export function numberTabs(name: string, { isGivenOnce = false } = {}) {
  let own: Promise<{ tab: number; isBack: boolean }> | undefined;
  const take = (tab: number) => takeExclusively(`${name} ${tab}`);

  /** Another tab may just be looking at what this one has left. A duplicated one has the number for good. */
  const takeAgain = (tab: number) =>
    pollUntil(() => take(tab), { isDone: Boolean, intervalMs: 50, timeoutMs: 300 });

  async function takeNumber() {
    const former = tabMemory.get(name);
    if (former && (await takeAgain(Number(former)))) return { tab: Number(former), isBack: true };
    for (let tab = isGivenOnce ? tabMemory.countTabs(name) : 0; ; tab++) {
      if (!(await take(tab))) continue;
      tabMemory.set(name, String(tab));
      return { tab, isBack: false };
    }
  }
  function find() {
    own ??= takeNumber();
    return own;
  }
  const heritage = `${name} of others`;
  const inherited = () => tabMemory.get(heritage)?.split(',') ?? [];
  const inheritedBeside = (tab: number) => inherited().filter((other) => other !== `${tab}`);

  return {
    take,
    /** Does it in the place of a tab that isn't there. Null if it is. */
    async inPlaceOf<Result>(tab: number, task: () => Promise<Result>): Promise<Result | null> {
      const release = await takeAgain(tab);
      // It is back, and shows its own.
      if (!release) tabMemory.set(heritage, inheritedBeside(tab).join());
      return release ? task().finally(release) : null;
    },
    own: async () => (await find()).tab,
    /**
     * For how long a tab may still come back to what it has left. None need be expected where this one is new: it would
     * have come back itself.
     */
    othersComeBackIn: async () =>
      (await find()).isBack ? Math.max(0, startedAt + OTHERS_COME_BACK_MS - Date.now()) : 0,
    /** This tab shows what that one has left: loaded anew, it need not wait for it. */
    inherit: (tab: number) => tabMemory.set(heritage, [...inheritedBeside(tab), tab].join()),
    hasInherited: (tab: number) => inherited().includes(`${tab}`),
  };
}
