/*
 * Pidgin labels for recording a new meeting, including the default name for a recorded one.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Cancel' },
  aria: { stopRecording: 'Stop recording' },
  defaults: { recordedMeeting: 'Meeting wey you record' },
} satisfies Translation<typeof getNewMeetingCopy>;
