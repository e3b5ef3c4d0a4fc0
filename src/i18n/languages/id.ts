/*
 * Collects the Indonesian tables into one pack, leaving out subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/id', false, /\.ts$/));
