/*
 * Supplies Nepali texts for recording a new meeting, including the default title a recorded
 * meeting gets.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: {
    cancel: 'रद्द गर्नुहोस्',
  },
  aria: {
    stopRecording: 'रेकर्डिङ रोक्नुहोस्',
  },
  defaults: {
    recordedMeeting: 'रेकर्ड गरिएको मिटिङ',
  },
} satisfies Translation<typeof getNewMeetingCopy>;
