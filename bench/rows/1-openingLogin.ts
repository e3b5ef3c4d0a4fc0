/*
 * Each run opens the login screen once through `openPage`.
 */
import { openPage } from '../openPage';
import type { Row } from '../Row';

const row: Row = {
  name: 'opening to the login screen',
  unit: 'ms',
  runs: 11,
  measure: (app) => openPage(app, 'login'),
};
export default row;
