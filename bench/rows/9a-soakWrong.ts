/*
 * Adds up deviations on the screen and in the stored messages of `soak`.
 */
import type { Row } from '../Row';
import { soak } from '../soak';

const row: Row = {
  name: 'soak of 200 turns: lost or doubled',
  unit: '',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await soak(app)).wrong,
};
export default row;
