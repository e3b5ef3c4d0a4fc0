import { openPage, signInForLater } from '../openPage';
import type { Row } from '../Row';

let signedIn: ReturnType<typeof signInForLater> | undefined;

const row: Row = {
  name: 'opening to the home screen, signed in',
  unit: 'ms',
  runs: 11,
  measure: async (app) => {
    if (app.isBare) return (await openPage(app, 'home')).milliseconds;
    signedIn ??= signInForLater(app);
    return (await openPage(app, 'home', await signedIn)).milliseconds;
  },
};
export default row;
