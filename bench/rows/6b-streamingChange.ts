/*
 * Takes the work per page change, where 0.8 ms becomes 800 µs.
 */
import type { Row } from '../Row';
import { streamReply } from '../streamReply';

const row: Row = {
  name: '… each time it is drawn',
  unit: 'µs',
  runs: 1,
  about: 'reply',
  measure: async (app) => (await streamReply(app)).change * 1000,
};
export default row;
