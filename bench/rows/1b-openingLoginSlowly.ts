/*
 * Opens the login screen like the row before, but over `SLOW_LINE`.
 */
import { openPage, SLOW_LINE } from '../openPage';
import type { Row } from '../Row';

const row: Row = {
  name: 'the same at 150 ms and 4 Mbit/s',
  unit: 'ms',
  runs: 5,
  measure: (app) => openPage(app, 'login', { line: SLOW_LINE }),
};
export default row;
