/*
 * Makes the notifications inbox, loaded through `lazyScreen`, the route's component.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(
  () => import('@/notifications/inbox/screens/NotificationsScreen'),
  'NotificationsScreen',
);
