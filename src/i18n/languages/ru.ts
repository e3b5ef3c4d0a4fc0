/*
 * Collects the Russian tables from one folder, without its subfolders.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/ru', false, /\.ts$/));
