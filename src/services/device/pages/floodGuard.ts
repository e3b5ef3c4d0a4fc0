/** Far more than a page needs, even if it logs a lot. */
const MAX_MESSAGES_PER_SECOND = 5000;

/** Returns a function to call for each message from a page. It returns true if there are too many in a second. */
export function createFloodGuard() {
  let [count, since] = [0, 0];
  return () => {
    const now = Date.now();
    if (now - since > 1000) [count, since] = [0, now];
    return ++count > MAX_MESSAGES_PER_SECOND;
  };
}
