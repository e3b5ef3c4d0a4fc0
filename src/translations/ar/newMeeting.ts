/*
 * Provides the Arabic cancel label, stop-recording label and default title for creating a meeting.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'إلغاء' },
  aria: { stopRecording: 'إيقاف التسجيل' },
  defaults: { recordedMeeting: 'اجتماع مسجّل' },
} satisfies Translation<typeof getNewMeetingCopy>;
