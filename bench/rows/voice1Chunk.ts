/*
 * Converts the slow chunk's time from milliseconds, so that 0.25 ms shows as 250 µs.
 */
import { hearSpeech } from '../hearSpeech';
import type { Row } from '../Row';

const row: Row = {
  name: 'speech: arrival to scheduled, 99th in 100',
  unit: 'µs',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await hearSpeech(app)).slowChunkMs * 1000,
};
export default row;
