import { defineCopy } from '@/i18n/copy';

/** Asks whether a new meeting is the one that was created although the response was lost. */
export const getLostMeetingCopy = defineCopy('lostMeeting', {
  isItYours: 'Is this your meeting?',
  hasAppeared: (title: string) =>
    `The answer to what you sent got lost on the way. Since then “${title}” has appeared in Meetings.`,
  hasAppearedForRecording: (title: string) =>
    `The answer to your recording got lost on the way. Since then “${title}” has appeared in Meetings. If it was made from this recording, the copy on this device is deleted.`,
  yes: 'Yes, it is',
  no: 'No, it’s another one',
  notSure: 'Not sure yet',
});
