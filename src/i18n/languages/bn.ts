/*
 * Collects the Bengali tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/bn', false, /\.ts$/));
