/*
 * Spreads the memory growth after turn 20 over the 180 turns that follow.
 */
import type { Row } from '../Row';
import { soak } from '../soak';

const row: Row = {
  name: '… data that stays, for each turn',
  unit: 'B',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await soak(app)).growth,
};
export default row;
