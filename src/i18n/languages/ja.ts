/*
 * Collects the Japanese tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/ja', false, /\.ts$/));
