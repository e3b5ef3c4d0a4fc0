import { takeExclusively } from './device/storage/exclusive';
import { tabMemory } from './device/storage/tabMemory';
import { pollUntil } from './timing';

/**
 * The app's tabs share the device's storage. Each has a number until it is closed, also when it is loaded anew or comes
 * back with its browser, and writes only under that. Who can `take` another's number for a while may read what a closed
 * tab has left.
 */
export function numberTabs(name: string) {
  let own: Promise<{ tab: number; isBack: boolean }> | undefined;
  const take = (tab: number) => takeExclusively(`${name} ${tab}`);

  /** Another tab may just be looking at what this one has left. A duplicated one has the number for good. */
  const takeAgain = (tab: number) =>
    pollUntil(() => take(tab), { isDone: Boolean, intervalMs: 50, timeoutMs: 300 });

  async function takeNumber() {
    const former = tabMemory.get(name);
    if (former && (await takeAgain(Number(former)))) return { tab: Number(former), isBack: true };
    for (let tab = 0; ; tab++) {
      if (!(await take(tab))) continue;
      tabMemory.set(name, String(tab));
      return { tab, isBack: false };
    }
  }
  function find() {
    own ??= takeNumber();
    return own;
  }
  return {
    take,
    own: async () => (await find()).tab,
    /** Whether it had its number before it was loaded. The browser may then be bringing back others as well. */
    isBack: async () => (await find()).isBack,
  };
}
