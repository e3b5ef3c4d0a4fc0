/*
 * Collects the Nepali tables; the `.ts` filter leaves JSON files out.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/ne', false, /\.ts$/));
