import { takeExclusively } from './device/storage/exclusive';
import { tabMemory } from './device/storage/tabMemory';
import { pollUntil } from './timing';

/**
 * The app's tabs share the device's storage. Each has a number for good, also when it is loaded anew or comes back with
 * its browser, and writes only under that. Whoever can `take` another's number for a while may take what that tab has
 * left.
 */
export function numberTabs(name: string) {
  let own: Promise<{ tab: number; isNew: boolean }> | undefined;
  const take = (tab: number) => takeExclusively(`${name} ${tab}`);

  /** Another tab may just be taking what this one has left. A duplicated one has the number for good. */
  const takeAgain = (tab: number) =>
    pollUntil(() => take(tab), { isDone: Boolean, intervalMs: 50, timeoutMs: 300 });

  async function takeNumber() {
    const former = tabMemory.get(name);
    if (former && (await takeAgain(Number(former)))) return { tab: Number(former), isNew: false };
    for (let tab = tabMemory.countTabs(name); ; tab++) {
      if (!(await take(tab))) continue;
      tabMemory.set(name, String(tab));
      return { tab, isNew: !former };
    }
  }
  function find() {
    own ??= takeNumber();
    return own;
  }

  return { take, own: async () => (await find()).tab, isNew: async () => (await find()).isNew };
}
