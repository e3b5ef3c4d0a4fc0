import { wait } from '@/services/timing';

/** If the page still exists after this time, the user has chosen not to leave it. */
const LEAVING_MS = 3000;

/**
 * Delays errors while the page is closing. Browsers then abort all requests, which the page's code would store as
 * failures and show at the next start.
 */
export function patchFetch() {
  const { fetch } = window;
  let leaving = Promise.resolve();
  // Firefox aborts requests between these two events, and other browsers after both.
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
