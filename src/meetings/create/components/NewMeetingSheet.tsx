import { lazySheet } from '@/ui/lazyPart';

/** The four ways to make a meeting. After a recording or an upload it closes, and the meeting opens, by itself. */
export const NewMeetingSheet = lazySheet(() => import('./NewMeetingFrame'), 'NewMeetingFrame');
