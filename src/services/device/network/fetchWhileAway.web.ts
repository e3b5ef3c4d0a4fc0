import { wait } from '@/services/timing';

/** A page that lives on for so long stays after all: its user chose to. */
const LEAVING_MS = 3000;

/**
 * A page that closes or loads anew breaks its requests off, and its code still hears of that. What it noted then as a
 * failure would meet its user at the next start, so a failure waits until the page is gone.
 */
export function fetchWhileAway() {
  const { fetch } = window;
  let leaving = Promise.resolve();
  // Firefox breaks them off between these two, other browsers after both.
  for (const event of ['beforeunload', 'pagehide'])
    window.addEventListener(event, () => {
      leaving = wait(LEAVING_MS);
    });
  window.fetch = (input, options) =>
    fetch(input, options).catch(async (error) => {
      await leaving;
      throw error;
    });
}
