/*
 * Opens the login screen and keeps only its script bytes, in thousands.
 */
import { openPage } from '../openPage';
import type { Row } from '../Row';

const row: Row = {
  name: 'scripts for the login screen, compressed',
  unit: 'kB',
  runs: 1,
  measure: async (app) => (await openPage(app, 'login')).scriptBytes / 1000,
};
export default row;
