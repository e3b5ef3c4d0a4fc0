/*
 * Makes the start screen, loaded through `lazyScreen`, the route's component.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/settings/screens/StartScreen'), 'StartScreen');
