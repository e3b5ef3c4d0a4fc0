/*
 * Gives the length of the conversation's text, to compare the growth with.
 */
import type { Row } from '../Row';
import { soak } from '../soak';

const row: Row = {
  name: '… beside its text',
  unit: 'B',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await soak(app)).text,
};
export default row;
