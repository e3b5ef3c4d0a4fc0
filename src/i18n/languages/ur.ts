/*
 * Collects the Urdu tables, matching files by their `.ts` ending.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/ur', false, /\.ts$/));
