/*
 * Maps English language names to their Hindi names for voice personas.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

/**
 * The English names are lookup keys and must not be translated. 'Mandarin Chinese' needs quotes
 * for its space, and its Hindi value is simply "चीनी".
 */
export default {
  English: 'अंग्रेज़ी',
  Spanish: 'स्पैनिश',
  French: 'फ़्रेंच',
  German: 'जर्मन',
  Italian: 'इतालवी',
  Portuguese: 'पुर्तगाली',
  Hindi: 'हिन्दी',
  Nepali: 'नेपाली',
  Arabic: 'अरबी',
  'Mandarin Chinese': 'चीनी',
  Japanese: 'जापानी',
  Korean: 'कोरियाई',
  Russian: 'रूसी',
  Dutch: 'डच',
  Turkish: 'तुर्की',
  Indonesian: 'इंडोनेशियाई',
  Vietnamese: 'वियतनामी',
} satisfies Translation<typeof getPersonaLanguages>;
