import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(async () => (await import('@/settings/screens/StartScreen')).StartScreen);
