/*
 * Gives the Simplified Chinese texts for recording a new meeting, including its default title.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: '取消' },
  aria: { stopRecording: '停止录音' },
  defaults: { recordedMeeting: '录制的会议' },
} satisfies Translation<typeof getNewMeetingCopy>;
