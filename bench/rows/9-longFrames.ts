/*
 * Counts the long frames during the measurement, without those from loading the page.
 */
import type { Row } from '../Row';
import { streamReply } from '../streamReply';

const row: Row = {
  name: '… frames over 50 ms',
  unit: '',
  runs: 1,
  about: 'reply',
  measure: async (app) => (await streamReply(app)).longFrames,
};
export default row;
