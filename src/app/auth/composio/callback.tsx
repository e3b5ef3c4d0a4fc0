/*
 * Shows the callback screen for connecting an app, imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/shell/ComposioAuthCallbackScreen'), 'ComposioAuthCallbackScreen');
