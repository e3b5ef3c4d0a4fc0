/*
 * Averages over 2,000 words as well, from second 89 to second 99.
 */
import type { Row } from '../Row';
import { streamReply } from '../streamReply';

const row: Row = {
  name: '… and for one at its end',
  unit: 'µs',
  runs: 1,
  about: 'reply',
  measure: async (app) => (await streamReply(app)).lastWords * 1000,
};
export default row;
