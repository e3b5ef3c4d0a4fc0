/*
 * Maps English language names to their Indonesian names.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

/**
 * The English names are the lookup keys, so only the right-hand side may be reworded; 'Mandarin
 * Chinese' needs quotes because of its space.
 */
export default {
  English: 'Inggris',
  Spanish: 'Spanyol',
  French: 'Prancis',
  German: 'Jerman',
  Italian: 'Italia',
  Portuguese: 'Portugis',
  Hindi: 'Hindi',
  Nepali: 'Nepal',
  Arabic: 'Arab',
  'Mandarin Chinese': 'Mandarin',
  Japanese: 'Jepang',
  Korean: 'Korea',
  Russian: 'Rusia',
  Dutch: 'Belanda',
  Turkish: 'Turki',
  Indonesian: 'Indonesia',
  Vietnamese: 'Vietnam',
} satisfies Translation<typeof getPersonaLanguages>;
