/*
 * Shows one chat through `ChatRoute`, an export of the `ChatHomeScreen` module.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/chat/screen/screens/ChatHomeScreen'), 'ChatRoute');
