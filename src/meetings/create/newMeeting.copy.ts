import { defineCopy } from '@/i18n/copy';

/** Despite its name, this table is for dictation and calls. */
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
