/*
 * Collects the Brazilian Portuguese tables; a new `.ts` file joins by itself.
 */
import { collectLanguage } from './collectLanguage';

export default collectLanguage(require.context('../../translations/pt-BR', false, /\.ts$/));
