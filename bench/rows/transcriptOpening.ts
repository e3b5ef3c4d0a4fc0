/*
 * Takes the opening from the browser run shared with the search row.
 */
import type { Row } from '../Row';
import { longAgainstShort } from '../readTranscript';

const row: Row = {
  name: '10,000 transcript lines against 100: open',
  unit: '%',
  runs: 1,
  measure: (app) => longAgainstShort(app, 'opening'),
};
export default row;
