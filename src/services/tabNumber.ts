import { tryLock } from './device/storage/exclusive';
import { tabMemory } from './device/storage/tabMemory';
import { pollUntil } from './timing';

/**
 * Numbers the tabs of the browser, which share the device's storage. A tab keeps its number after a reload or a restart
 * of the browser.
 */
export function numberTabs(name: string) {
  let ownNumber: Promise<{ tab: number; isNew: boolean }> | undefined;
  const reserve = (tab: number) => tryLock(`${name} ${tab}`);

  /**
   * Retries for a moment, because another tab may be looking for records that closed tabs have left, and has reserved
   * the number. Fails if this tab is a duplicate, because the original keeps the number.
   */
  const reserveAgain = (tab: number) =>
    pollUntil(() => reserve(tab), { isDone: Boolean, intervalMs: 50, timeoutMs: 300 });

  async function reserveNumber() {
    const previousNumber = tabMemory.get(name);
    if (previousNumber && (await reserveAgain(Number(previousNumber))))
      return { tab: Number(previousNumber), isNew: false };
    // Begins with the count of all tabs that there ever were, because a closed tab may be reopened with its old number.
    for (let tab = tabMemory.countTabs(name); ; tab++) {
      if (!(await reserve(tab))) continue;
      tabMemory.set(name, String(tab));
      return { tab, isNew: !previousNumber };
    }
  }
  function findNumber() {
    ownNumber ??= reserveNumber();
    return ownNumber;
  }

  return {
    /** Resolves to a function that releases the number, or to null if an open tab has it. */
    reserve,
    own: async () => (await findNumber()).tab,
    /** False in a tab that was reloaded, restored or duplicated. */
    isNew: async () => (await findNumber()).isNew,
  };
}
