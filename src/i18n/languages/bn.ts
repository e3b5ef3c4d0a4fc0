import { collectLanguage } from '../collectLanguage';

export default collectLanguage(require.context('../../translations/bn', true, /\.ts$/));
