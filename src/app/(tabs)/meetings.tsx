/*
 * Shows the meetings tab, whose screen is imported on demand.
 */
import { lazyScreen } from '@/shell/lazyScreen';

export default lazyScreen(() => import('@/meetings/screens/MeetingsScreen'), 'MeetingsScreen');
