/*
 * Shows the library tab, whose screen is imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/library/screens/LibraryScreen'), 'LibraryScreen');
