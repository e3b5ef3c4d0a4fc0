/*
 * Asks `manyAgainstFew` for its scrolling figure, out of what it can compare.
 */
import { manyAgainstFew } from '../browseDrawer';
import type { Row } from '../Row';

const row: Row = {
  name: 'drawer with 5,000 chats against 50: scroll',
  unit: '%',
  runs: 1,
  measure: (app) => manyAgainstFew(app, 'scrolling'),
};
export default row;
