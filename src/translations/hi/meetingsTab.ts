/*
 * Provides Hindi wording for the meetings tab: upcoming and past lists, deletion, repeated
 * transcription, and the reasons a list may be empty.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'आने वाली',
  past: 'पिछली',
  failedToLoad: 'मीटिंग लोड नहीं हो सकीं।',
  deleteMeeting: 'मीटिंग मिटाएँ',
  // The title is placed in curly quotes before "को", so a title of any wording stays separate from
  // the question around it.
  deleteMeetingDescription: (title) => `क्या आप वाकई “${title}” को मिटाना चाहते हैं?`,
  cancel: 'रद्द करें',
  delete: 'मिटाएँ',
  error: 'गड़बड़ी',
  failedToDelete: 'मीटिंग मिटाई नहीं जा सकी।',
  retryTranscription: 'फिर से ट्रांसक्राइब करें?',
  // Names the meeting again in the confirmation; `retryStarted` and `retryFailed` then report
  // separately on whether the new attempt began.
  retryTranscriptionDescription: (title) => `“${title}” को फिर से ट्रांसक्राइब करें?`,
  retry: 'फिर कोशिश करें',
  retryStarted: 'दोबारा कोशिश शुरू हुई',
  retryFailed: 'दोबारा कोशिश विफल रही',
  failedToRetry: 'ट्रांसक्रिप्शन दोबारा शुरू नहीं हो सका।',
  noUpcomingMeetings: 'कोई आने वाली मीटिंग नहीं',
  upcomingDescription: 'आपके कैलेंडर के आने वाले इवेंट यहाँ दिखेंगे।',
  connectCalendar: 'कैलेंडर कनेक्ट करें',
  disconnectedCalendarDescription:
    'आने वाली मीटिंग देखने और उन्हें अपने-आप रिकॉर्ड करने के लिए Google Calendar कनेक्ट करें।',
  noMatchingMeetings: 'कोई मीटिंग नहीं मिली',
  adjustSearch: 'खोज या फ़िल्टर बदलकर देखें।',
  creationDisabled: 'आपके संगठन की नीति में मीटिंग बनाना बंद है।',
} satisfies Translation<typeof getMeetingsTabCopy>;
