/** Far more than a page that logs in a loop has to say. */
const MOST_MESSAGES = 5000;

/** Call it for each message of a page: true once it sends more in a second than the app can take in. */
export function createFloodGuard() {
  let [count, since] = [0, 0];
  return () => {
    const now = Date.now();
    if (now - since > 1000) [count, since] = [0, now];
    return ++count > MOST_MESSAGES;
  };
}
