/*
 * Opens the home screen over `SLOW_LINE`, with a stored session unless the app is bare.
 */
import { openPage, SLOW_LINE, signInForLater } from '../openPage';
import type { Row } from '../Row';

let signedIn: ReturnType<typeof signInForLater> | undefined;

const row: Row = {
  name: 'the same at 150 ms and 4 Mbit/s',
  unit: 'ms',
  runs: 5,
  async measure(app) {
    if (app.isBare) return openPage(app, 'home', { line: SLOW_LINE });
    // Keeps the promise, so that all runs share one sign-in.
    signedIn ??= signInForLater(app);
    return openPage(app, 'home', { storageState: await signedIn, line: SLOW_LINE });
  },
};
export default row;
