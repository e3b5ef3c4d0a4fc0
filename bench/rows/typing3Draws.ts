/*
 * Shows how often typing draws the list or the screen, not how long it takes.
 */
import type { Row } from '../Row';
import { typeMessage } from '../typeMessage';

const row: Row = {
  name: '… draws of the list or the screen',
  unit: 'times',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await typeMessage(app)).draws,
};
export default row;
