/*
 * Translates meeting wording into Nepali: uploads, the notetaker, participants, action items and
 * transcript filters. The English text is the key, and {{p0}} and {{p1}} mark values to be filled
 * in.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Markers may move within a sentence but must keep their names: “Jump to transcript at {{p0}}”
 * puts the position before मा. Singular and plural participants share one Nepali form, so 1 and 3
 * give “1 सहभागी” and “3 सहभागी”. Keys with a straight apostrophe are in double quotes to avoid
 * escaping, and the doubled spaces around the dot in the audio format line are part of its key.
 */
export default {
  'Room {{p0}}': 'रुम {{p0}}',
  'Meeting {{p0}}': 'मिटिङ {{p0}}',
  'Transcript – {{p0}}': 'ट्रान्सक्रिप्ट – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV वा AAC  ·  {{p0}} सम्म',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'तपाईं यो बन्द गर्न सक्नुहुन्छ — अपलोड चलिरहन्छ र तयार भएपछि मिटिङ तपाईंको सूचीमा देखिन्छ।',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Zoom, Google Meet वा Microsoft Teams को मिटिङ लिङ्क हाल्नुहोस्।',
  "Couldn't add the notetaker. Please try again.": 'नोटटेकर थप्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  "Couldn't remove the notetaker. Please try again.": 'नोटटेकर हटाउन सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'No speech was detected in this recording.': 'यो रेकर्डिङमा कुनै बोली भेटिएन।',
  'Auto-record is off for this organization': 'यो संस्थाका लागि स्वतः रेकर्ड बन्द छ',
  '{{p0}} participant': '{{p0}} सहभागी',
  '{{p0}} participants': '{{p0}} सहभागी',
  "Couldn't rename the meeting. Please try again.": 'मिटिङको नाम फेर्न सकिएन। कृपया फेरि प्रयास गर्नुहोस्।',
  'Chat: {{p0}}': 'च्याट: {{p0}}',
  'Show more': 'थप देखाउनुहोस्',
  'Show less': 'कम देखाउनुहोस्',
  'View all {{p0}}': 'सबै {{p0}} हेर्नुहोस्',
  '{{p0}} action: {{p1}}': '{{p0}} काम: {{p1}}',
  Completed: 'पूरा भएको',
  Incomplete: 'अधुरो',
  'Due {{p0}}': 'म्याद: {{p0}}',
  'Jump to transcript at {{p0}}': 'ट्रान्सक्रिप्टको {{p0}} मा जानुहोस्',
  'Evidence ·': 'प्रमाण ·',
  'Failed to update the action item.': 'काम अपडेट गर्न सकिएन।',
  'All speakers': 'सबै वक्ता',
  Unknown: 'अज्ञात',
  'Filter by speaker, currently {{p0}}': 'वक्ताअनुसार फिल्टर, हाल {{p0}}',
  'No lines match this search.': 'यो खोजसँग कुनै हरफ मिलेन।',
  'Clear filters': 'फिल्टर हटाउनुहोस्',
  'Tap a speaker name to rename or identify them.': 'नाम फेर्न वा पहिचान गर्न वक्ताको नाममा ट्याप गर्नुहोस्।',
} satisfies Translation<typeof meetingTexts>;
