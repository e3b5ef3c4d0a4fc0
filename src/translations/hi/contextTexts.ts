/*
 * Hindi text for context failures and instruction templates, keyed by the English source. The
 * template sentences are instructions in their own right, not just labels, so a translation must
 * keep their meaning as well as their tone. The {{p0}} marker has to stay intact in the value, as
 * it is where the instruction goes.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Failed to publish project': 'संदर्भ प्रकाशित नहीं हो सका',
  'Failed to reprocess document': 'दस्तावेज़ दोबारा प्रोसेस नहीं हो सका',
  'Failed to delete context': 'संदर्भ मिटाया नहीं जा सका',
  'Failed to save output to context': 'जवाब संदर्भ में सेव नहीं हो सका',
  'Failed to add chat to context': 'चैट संदर्भ में जुड़ नहीं सकी',
  TEMPLATES: 'टेम्प्लेट',
  'Define abbreviations': 'संक्षेपों के अर्थ',
  'Units & currency': 'इकाई और मुद्रा',
  'Tone & audience': 'लहजा और पाठक',
  'Report every price in USD.': 'हर कीमत USD में बताएँ।',
  'Write for a technical audience; keep sentences short.': 'तकनीकी पाठकों के लिए लिखें; वाक्य छोटे रखें।',
  'Add instruction: {{p0}}': 'निर्देश जोड़ें: {{p0}}',
} satisfies Translation<typeof contextTexts>;
