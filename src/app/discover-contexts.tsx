/*
 * Shows the screen for discovering contexts, imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(
  () => import('@/marketplace/screens/DiscoverContextsScreen'),
  'DiscoverContextsScreen',
);
