import { lazySheet } from '@/ui/lazyPart';

/** The sheet in which the user creates a meeting. Its code is loaded when it first opens. */
export const NewMeetingSheet = lazySheet(() => import('./NewMeetingFrame'), 'NewMeetingFrame');
