/*
 * Makes the notification settings screen, loaded through `lazyScreen`, the route's component.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(
  () => import('@/notifications/preferences/screens/NotificationSettingsScreen'),
  'NotificationSettingsScreen',
);
