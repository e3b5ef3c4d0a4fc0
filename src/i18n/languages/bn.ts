import { collectLanguage } from '../collectLanguage';

export default collectLanguage(require.context('../..', true, /(\.copy|\/texts\/[^/]+)\.bn\.ts$/));
