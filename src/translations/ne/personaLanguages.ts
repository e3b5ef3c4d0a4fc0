/*
 * Maps English language names to their Nepali names. The keys are the English names themselves, so
 * they must keep their exact spelling and capitals, including the space in Mandarin Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

export default {
  English: 'अङ्ग्रेजी',
  Spanish: 'स्पेनी',
  French: 'फ्रान्सेली',
  German: 'जर्मन',
  Italian: 'इटालियन',
  Portuguese: 'पोर्चुगिज',
  Hindi: 'हिन्दी',
  Nepali: 'नेपाली',
  Arabic: 'अरबी',
  'Mandarin Chinese': 'चिनियाँ',
  Japanese: 'जापानी',
  Korean: 'कोरियाली',
  Russian: 'रुसी',
  Dutch: 'डच',
  Turkish: 'टर्किस',
  Indonesian: 'इन्डोनेसियाली',
  Vietnamese: 'भियतनामी',
} satisfies Translation<typeof getPersonaLanguages>;
