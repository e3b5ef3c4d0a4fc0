import { defineCopy } from '@/i18n/copy';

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
