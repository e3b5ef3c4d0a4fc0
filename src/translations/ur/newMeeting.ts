/*
 * Supplies Urdu text for cancelling or stopping a recording and the default title of a recorded
 * meeting.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'منسوخ کریں' },
  aria: { stopRecording: 'ریکارڈنگ روکیں' },
  defaults: { recordedMeeting: 'ریکارڈ شدہ میٹنگ' },
} satisfies Translation<typeof getNewMeetingCopy>;
