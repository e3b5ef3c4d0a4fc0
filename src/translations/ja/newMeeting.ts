/*
 * Supplies the few Japanese strings for creating a meeting, including the default name for a
 * recorded one.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'キャンセル' },
  aria: { stopRecording: '録音を停止' },
  defaults: { recordedMeeting: '録音した会議' },
} satisfies Translation<typeof getNewMeetingCopy>;
