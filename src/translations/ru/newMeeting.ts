/*
 * Supplies three Russian texts for creating a meeting: cancelling, stopping the recording, and a
 * default wording for a recorded meeting.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Отмена' },
  aria: { stopRecording: 'Остановить запись' },
  defaults: { recordedMeeting: 'Записанная встреча' },
} satisfies Translation<typeof getNewMeetingCopy>;
