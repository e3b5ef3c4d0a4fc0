/*
 * French wording for creating a meeting: a cancel button, an accessibility label and a default
 * title for recorded meetings.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Annuler' },
  aria: { stopRecording: 'Arrêter l’enregistrement' },
  defaults: { recordedMeeting: 'Réunion enregistrée' },
} satisfies Translation<typeof getNewMeetingCopy>;
