/*
 * Maps English language names to their German names for voice personas. The keys stay English, and
 * German uses the shorter "Chinesisch" for "Mandarin Chinese", so the displayed value is not a
 * word-for-word copy of the key.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

export default {
  English: 'Englisch',
  Spanish: 'Spanisch',
  French: 'Französisch',
  German: 'Deutsch',
  Italian: 'Italienisch',
  Portuguese: 'Portugiesisch',
  Hindi: 'Hindi',
  Nepali: 'Nepalesisch',
  Arabic: 'Arabisch',
  'Mandarin Chinese': 'Chinesisch',
  Japanese: 'Japanisch',
  Korean: 'Koreanisch',
  Russian: 'Russisch',
  Dutch: 'Niederländisch',
  Turkish: 'Türkisch',
  Indonesian: 'Indonesisch',
  Vietnamese: 'Vietnamesisch',
} satisfies Translation<typeof getPersonaLanguages>;
