/*
 * Supplies the German texts for recording a new meeting, including the default title
 * "Aufgenommenes Meeting".
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Abbrechen' },
  aria: { stopRecording: 'Aufnahme beenden' },
  defaults: { recordedMeeting: 'Aufgenommenes Meeting' },
} satisfies Translation<typeof getNewMeetingCopy>;
