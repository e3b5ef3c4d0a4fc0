/*
 * Shows the AI consent screen, whose module is imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/auth/screens/AIConsentScreen'), 'AIConsentScreen');
