/*
 * Asks in Nepali whether a newly listed meeting came from something the user sent whose reply was
 * lost.
 */
import type { Translation } from '@/i18n/copy';
import type { getLostMeetingCopy } from '@/meetings/lostMeeting.copy';

export default {
  isItYours: 'के यो तपाईंको मिटिङ हो?',
  hasAppeared: (title) => `तपाईंले पठाएको कुराको जवाफ बाटैमा हरायो। त्यसपछि मिटिङको सूचीमा “${title}” देखिएको छ।`,
  // Unlike the message above, this one warns that the copy on the device will be deleted if the
  // meeting came from that recording.
  hasAppearedForRecording: (title) =>
    `तपाईंको रेकर्डिङको जवाफ बाटैमा हरायो। त्यसपछि मिटिङको सूचीमा “${title}” देखिएको छ। यो यही रेकर्डिङबाट बनेको हो भने, यो डिभाइसमा रहेको प्रति मेटाइनेछ।`,
  yes: 'हो, यही हो',
  no: 'होइन, यो अर्कै हो',
  notSure: 'अहिले थाहा छैन',
} satisfies Translation<typeof getLostMeetingCopy>;
