/*
 * Bengali question asking whether a newly listed meeting is the one whose reply was lost.
 */
import type { Translation } from '@/i18n/copy';
import type { getLostMeetingCopy } from '@/meetings/lostMeeting.copy';

export default {
  isItYours: 'এটা কি আপনার মিটিং?',
  hasAppeared: (title) => `আপনি যা পাঠিয়েছেন তার উত্তর পথে হারিয়ে গেছে। এরপর মিটিংয়ের তালিকায় “${title}” দেখা গেছে।`,
  // Unlike the plain variant, this warns that the copy kept on the device will be deleted if the
  // meeting came from this recording.
  hasAppearedForRecording: (title) =>
    `আপনার রেকর্ডিংয়ের উত্তর পথে হারিয়ে গেছে। এরপর মিটিংয়ের তালিকায় “${title}” দেখা গেছে। এটা এই রেকর্ডিং থেকে তৈরি হয়ে থাকলে এই ডিভাইসে রাখা কপিটি মুছে যাবে।`,
  yes: 'হ্যাঁ, এটাই',
  no: 'না, এটা অন্যটা',
  notSure: 'এখনও নিশ্চিত নই',
} satisfies Translation<typeof getLostMeetingCopy>;
