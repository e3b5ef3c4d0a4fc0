/*
 * Words the Hindi question of whether a newly listed meeting came from a submission whose reply
 * was lost, with yes, no and undecided answers.
 */
import type { Translation } from '@/i18n/copy';
import type { getLostMeetingCopy } from '@/meetings/lostMeeting.copy';

export default {
  isItYours: 'क्या यह आपकी मीटिंग है?',
  hasAppeared: (title) => `आपने जो भेजा, उसका जवाब रास्ते में खो गया। उसके बाद मीटिंग की सूची में “${title}” दिखी है।`,
  // Unlike `hasAppeared`, this warns that the copy on the device will be deleted if the meeting
  // came from this recording, so the user knows the cost of confirming.
  hasAppearedForRecording: (title) =>
    `आपकी रिकॉर्डिंग का जवाब रास्ते में खो गया। उसके बाद मीटिंग की सूची में “${title}” दिखी है। अगर यह इसी रिकॉर्डिंग से बनी है, तो इस डिवाइस पर रखी कॉपी मिटा दी जाएगी।`,
  yes: 'हाँ, यही है',
  no: 'नहीं, यह दूसरी है',
  notSure: 'अभी पक्का नहीं',
} satisfies Translation<typeof getLostMeetingCopy>;
