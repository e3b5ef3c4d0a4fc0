import { lazySheet } from '@/ui/lazyPart';

/**
 * Offers four ways to create a meeting. After a recording or an upload, the sheet closes by itself and the new meeting
 * opens.
 */
export const NewMeetingSheet = lazySheet(() => import('./NewMeetingFrame'), 'NewMeetingFrame');
