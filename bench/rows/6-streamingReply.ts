/*
 * Takes the main thread's total work from a run that `streamReply` shares.
 */
import type { Row } from '../Row';
import { streamReply } from '../streamReply';

const row: Row = {
  name: 'streaming a reply of 20,000 words',
  unit: 'ms',
  runs: 1,
  about: 'reply',
  measure: async (app) => (await streamReply(app)).work,
};
export default row;
