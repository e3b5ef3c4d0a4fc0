/*
 * Counts the app's requests for a run's stream during the shared soak.
 */
import type { Row } from '../Row';
import { soak } from '../soak';

const row: Row = {
  name: '… runs joined again after a cut',
  unit: '',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await soak(app)).rejoined,
};
export default row;
