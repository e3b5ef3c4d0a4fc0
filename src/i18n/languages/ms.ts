/*
 * Collects the Malay text tables directly in their folder, skipping subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/ms', false, /\.ts$/));
