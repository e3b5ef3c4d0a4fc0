/*
 * Collects the Spanish tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/es', false, /\.ts$/));
