/*
 * Collects the French tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/fr', false, /\.ts$/));
