import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(async () => (await import('@/auth/screens/AIConsentScreen')).AIConsentScreen);
