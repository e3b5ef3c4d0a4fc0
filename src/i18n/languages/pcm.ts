/*
 * Collects the Nigerian Pidgin tables, which the bundler finds by pattern.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/pcm', false, /\.ts$/));
