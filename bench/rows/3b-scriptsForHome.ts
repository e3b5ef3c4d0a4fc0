/*
 * Hands `openHome` to `weighScripts` as the visit to weigh.
 */
import { openHome, weighScripts } from '../openPage';
import type { Row } from '../Row';

const row: Row = {
  name: 'scripts for the home screen, gzip',
  unit: 'kB',
  runs: 1,
  measure: (app) => weighScripts(app, openHome),
};
export default row;
