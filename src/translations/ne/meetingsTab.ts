/*
 * Gives the Nepali wording for a list of meetings: the upcoming and past headings, the delete and
 * retry dialogs, the empty states and the failure messages. Fixed texts are plain strings, while
 * the two dialog questions are functions because the meeting title has to sit inside the sentence.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'आगामी',
  past: 'विगतका',
  failedToLoad: 'मिटिङ लोड गर्न सकिएन।',
  deleteMeeting: 'मिटिङ मेटाउनुहोस्',
  // Curly quotes set the title off from the Nepali words around it, so a title such as Standup
  // reads as “Standup” and does not run into the question.
  deleteMeetingDescription: (title) => `के तपाईं साँच्चै “${title}” मेटाउन चाहनुहुन्छ?`,
  cancel: 'रद्द गर्नुहोस्',
  delete: 'मेटाउनुहोस्',
  error: 'त्रुटि',
  failedToDelete: 'मिटिङ मेटाउन सकिएन।',
  retryTranscription: 'फेरि ट्रान्सक्राइब गर्ने?',
  retryTranscriptionDescription: (title) => `“${title}” फेरि ट्रान्सक्राइब गर्ने?`,
  retry: 'फेरि प्रयास',
  retryStarted: 'फेरि प्रयास सुरु भयो',
  retryFailed: 'फेरि प्रयास असफल भयो',
  failedToRetry: 'ट्रान्सक्रिप्सन फेरि सुरु गर्न सकिएन।',
  noUpcomingMeetings: 'कुनै आगामी मिटिङ छैन',
  upcomingDescription: 'तपाईंको क्यालेन्डरका आगामी कार्यक्रम यहाँ देखिनेछन्।',
  connectCalendar: 'क्यालेन्डर जोड्नुहोस्',
  disconnectedCalendarDescription: 'आगामी मिटिङ हेर्न र स्वतः रेकर्ड गर्न Google Calendar जोड्नुहोस्।',
  noMatchingMeetings: 'मिल्ने मिटिङ भेटिएन',
  adjustSearch: 'खोज वा फिल्टर बदलेर हेर्नुहोस्।',
  creationDisabled: 'तपाईंको संस्थाको नीतिले मिटिङ बनाउन रोकेको छ।',
} satisfies Translation<typeof getMeetingsTabCopy>;
