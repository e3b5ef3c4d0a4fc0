import { collectLanguage } from '../collectLanguage';

export default collectLanguage(require.context('../../translations/ne', true, /\.ts$/));
