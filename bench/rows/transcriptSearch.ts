/*
 * Takes the mean keystroke from the run shared with the opening row.
 */
import type { Row } from '../Row';
import { longAgainstShort } from '../readTranscript';

const row: Row = {
  name: '… a keystroke in the search',
  unit: '%',
  runs: 1,
  measure: (app) => longAgainstShort(app, 'keystroke'),
};
export default row;
