/*
 * Supplies the few Hindi texts for recording a new meeting, including a default name for a
 * recorded one.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: {
    cancel: 'रद्द करें',
  },
  aria: {
    stopRecording: 'रिकॉर्डिंग रोकें',
  },
  defaults: {
    recordedMeeting: 'रिकॉर्ड की गई मीटिंग',
  },
} satisfies Translation<typeof getNewMeetingCopy>;
