/*
 * Shows the onboarding conversation, whose module is imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(
  () => import('@/onboarding/screens/ConversationOnboardingScreen'),
  'ConversationOnboardingScreen',
);
