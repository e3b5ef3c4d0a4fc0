/*
 * Averages over 2,000 words, from second 1 to second 11 of the measurement.
 */
import type { Row } from '../Row';
import { streamReply } from '../streamReply';

const row: Row = {
  name: '… work for a word near its start',
  unit: 'µs',
  runs: 1,
  about: 'reply',
  measure: async (app) => (await streamReply(app)).firstWords * 1000,
};
export default row;
