/*
 * Collects the Simplified Chinese tables into this module's default export.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/zh-CN', false, /\.ts$/));
