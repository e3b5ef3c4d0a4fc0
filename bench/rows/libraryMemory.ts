/*
 * Asks `manyFilesAgainstFew` for its memory figure, out of what it can compare.
 */
import { manyFilesAgainstFew } from '../browseLibrary';
import type { Row } from '../Row';

const row: Row = {
  name: 'library, 5,000 files against 100: memory',
  unit: '%',
  runs: 1,
  measure: (app) => manyFilesAgainstFew(app, 'memory'),
};

export default row;
