/*
 * Brazilian Portuguese labels for recording a new meeting, plus the default name for a recorded
 * one.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Cancelar' },
  aria: { stopRecording: 'Parar a gravação' },
  defaults: { recordedMeeting: 'Reunião gravada' },
} satisfies Translation<typeof getNewMeetingCopy>;
