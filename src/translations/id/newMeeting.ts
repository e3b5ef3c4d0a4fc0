/*
 * Holds the Indonesian strings for cancelling or stopping a recording and a default meeting title.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Batal' },
  aria: { stopRecording: 'Hentikan rekaman' },
  defaults: { recordedMeeting: 'Rapat terekam' },
} satisfies Translation<typeof getNewMeetingCopy>;
