/*
 * Shows the number of gaps from `hearSpeech` as it is, without converting it.
 */
import { hearSpeech } from '../hearSpeech';
import type { Row } from '../Row';

const row: Row = {
  name: '… gaps in 5 minutes of it',
  unit: '',
  runs: 1,
  about: 'conversation',
  measure: async (app) => (await hearSpeech(app)).gaps,
};
export default row;
