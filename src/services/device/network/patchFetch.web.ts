import { wait } from '@/services/timing';

/** A page that still exists after this time stays: the user has chosen not to leave. */
const LEAVING_MS = 3000;

/**
 * Delays failures while the page is closing. Browsers abort all requests of a page that closes or reloads, and its code
 * still learns of that. It would store them as failures, and the user would see them at the next start.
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
