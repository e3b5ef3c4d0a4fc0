/*
 * Collects the Hindi tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/hi', false, /\.ts$/));
