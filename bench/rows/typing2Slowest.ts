/*
 * Shows the slow end of the keystrokes, which a median would hide.
 */
import type { Row } from '../Row';
import { typeMessage } from '../typeMessage';

const row: Row = {
  name: '… 95th percentile',
  unit: '%',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await typeMessage(app)).slowest,
};
export default row;
