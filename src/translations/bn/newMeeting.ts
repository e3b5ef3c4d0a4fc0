/*
 * Holds the Bengali labels for recording a new meeting: the cancel button, the screen-reader label
 * for stopping, and a default meeting title.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: {
    cancel: 'বাতিল করুন',
  },
  aria: {
    stopRecording: 'রেকর্ডিং থামান',
  },
  defaults: {
    recordedMeeting: 'রেকর্ড করা মিটিং',
  },
} satisfies Translation<typeof getNewMeetingCopy>;
