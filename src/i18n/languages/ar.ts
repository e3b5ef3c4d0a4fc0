/*
 * Collects the Arabic tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/ar', false, /\.ts$/));
