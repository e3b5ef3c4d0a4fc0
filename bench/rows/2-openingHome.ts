/*
 * Opens the home screen, with a stored session unless the app is bare.
 */
import { openPage, signInForLater } from '../openPage';
import type { Row } from '../Row';

let signedIn: ReturnType<typeof signInForLater> | undefined;

const row: Row = {
  name: 'opening to the home screen, signed in',
  unit: 'ms',
  runs: 11,
  measure: async (app) => {
    if (app.isBare) return openPage(app, 'home');
    // Signs in once, and later runs reuse that session.
    signedIn ??= signInForLater(app);
    return openPage(app, 'home', { storageState: await signedIn });
  },
};
export default row;
