import { tryLock } from './device/storage/exclusive';
import { tabMemory } from './device/storage/tabMemory';
import { pollUntil } from './timing';

/** Numbers the browser's tabs, which share the device's storage. A tab keeps its number after a reload or a restart. */
export function numberTabs(name: string) {
  let ownNumber: Promise<{ tab: number; isNew: boolean }> | undefined;
  const reserve = (tab: number) => tryLock(`${name} ${tab}`);

  /**
   * Retries for a moment, because another tab may briefly reserve the number to look for a closed tab's records. Fails
   * if this tab is a duplicate of an open one.
   */
  const reserveAgain = (tab: number) =>
    pollUntil(() => reserve(tab), { isDone: Boolean, intervalMs: 50, timeoutMs: 300 });

  async function reserveNumber() {
    const previousNumber = tabMemory.get(name);
    if (previousNumber && (await reserveAgain(Number(previousNumber))))
      return { tab: Number(previousNumber), isNew: false };
    // Begins after all earlier tabs, because a closed tab may be reopened with its old number.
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
