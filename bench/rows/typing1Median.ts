/*
 * Shows the median from `typeMessage`, as a percentage of the time for a bare field.
 */
import type { Row } from '../Row';
import { typeMessage } from '../typeMessage';

const row: Row = {
  name: 'key to paint against a bare field: median',
  unit: '%',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await typeMessage(app)).median,
};
export default row;
