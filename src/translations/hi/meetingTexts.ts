/*
 * Translates the meeting screens' messages into Hindi, keyed by the English sentence: uploads, the
 * notetaker, action items, transcripts and speaker filters. Values carry numbered markers such as
 * `{{p0}}` that remain literal text here.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Keys with contractions use a straight apostrophe and double quotes, as in "Couldn't", and must
 * keep that exact character. Both participant keys share one pattern because "प्रतिभागी" does not
 * change: "1 प्रतिभागी", "4 प्रतिभागी". Keep both entries, since singular and plural are looked up
 * under different keys. The double spaces around "·" in the file-format line are also part of the
 * key.
 */
export default {
  'Room {{p0}}': 'रूम {{p0}}',
  'Meeting {{p0}}': 'मीटिंग {{p0}}',
  'Transcript – {{p0}}': 'ट्रांसक्रिप्ट – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A, MP3, WAV या AAC  ·  {{p0}} तक',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'आप इसे बंद कर सकते हैं — अपलोड चलता रहेगा और तैयार होने पर मीटिंग आपकी सूची में दिखेगी।',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'Zoom, Google Meet या Microsoft Teams की मीटिंग का लिंक डालें।',
  "Couldn't add the notetaker. Please try again.": 'नोटटेकर जोड़ा नहीं जा सका। कृपया फिर कोशिश करें।',
  "Couldn't remove the notetaker. Please try again.": 'नोटटेकर हटाया नहीं जा सका। कृपया फिर कोशिश करें।',
  'No speech was detected in this recording.': 'इस रिकॉर्डिंग में कोई बातचीत नहीं मिली।',
  'Auto-record is off for this organization': 'इस संगठन के लिए ऑटो-रिकॉर्ड बंद है',
  '{{p0}} participant': '{{p0}} प्रतिभागी',
  '{{p0}} participants': '{{p0}} प्रतिभागी',
  "Couldn't rename the meeting. Please try again.": 'मीटिंग का नाम नहीं बदला जा सका। कृपया फिर कोशिश करें।',
  'Chat: {{p0}}': 'चैट: {{p0}}',
  'Show more': 'और दिखाएँ',
  'Show less': 'कम दिखाएँ',
  'View all {{p0}}': 'सभी {{p0}} देखें',
  '{{p0}} action: {{p1}}': '{{p0}} काम: {{p1}}',
  Completed: 'पूरा हुआ',
  Incomplete: 'अधूरा',
  'Due {{p0}}': 'समय-सीमा: {{p0}}',
  'Jump to transcript at {{p0}}': 'ट्रांसक्रिप्ट में {{p0}} पर जाएँ',
  'Evidence ·': 'प्रमाण ·',
  'Failed to update the action item.': 'काम अपडेट नहीं हो सका।',
  'All speakers': 'सभी वक्ता',
  Unknown: 'अज्ञात',
  'Filter by speaker, currently {{p0}}': 'वक्ता से फ़िल्टर करें, अभी {{p0}}',
  'No lines match this search.': 'इस खोज से कोई पंक्ति नहीं मिली।',
  'Clear filters': 'फ़िल्टर हटाएँ',
  'Tap a speaker name to rename or identify them.': 'नाम बदलने या पहचान करने के लिए वक्ता के नाम पर टैप करें।',
} satisfies Translation<typeof meetingTexts>;
