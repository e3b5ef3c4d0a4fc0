import { defineCopy } from '@/i18n/copy';

/** Not the new meeting's sheet: dictation and calls read it. */
export const getNewMeetingCopy = defineCopy('newMeeting', {
  record: {
    cancel: 'Cancel',
  },
  aria: {
    stopRecording: 'Stop recording',
  },
  defaults: {
    recordedMeeting: 'Recorded meeting',
  },
});
