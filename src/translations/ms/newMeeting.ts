/*
 * Holds Malay text for recording a new meeting: cancelling, stopping and the default meeting name.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Batal' },
  aria: { stopRecording: 'Hentikan rakaman' },
  defaults: { recordedMeeting: 'Mesyuarat dirakam' },
} satisfies Translation<typeof getNewMeetingCopy>;
