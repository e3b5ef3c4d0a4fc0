/*
 * Supplies three Spanish texts for recording a meeting: cancel, stop, and a default name.
 */
import type { Translation } from '@/i18n/copy';
import type { getNewMeetingCopy } from '@/meetings/create/newMeeting.copy';

export default {
  record: { cancel: 'Cancelar' },
  aria: { stopRecording: 'Detener la grabación' },
  defaults: { recordedMeeting: 'Reunión grabada' },
} satisfies Translation<typeof getNewMeetingCopy>;
