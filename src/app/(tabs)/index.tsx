/*
 * Shows the plain chat; its loader returns the component itself, so no export name follows.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(
  async () => (await import('@/chat/screen/screens/PlainChatScreen')).PlainChatScreen,
);
