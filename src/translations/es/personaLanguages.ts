/*
 * Maps English language names to their Spanish names, with the English name as the key.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

/**
 * Keys stay in English even where the value is less specific: 'Mandarin Chinese' shows as "Chino".
 * That key is quoted because it contains a space.
 */
export default {
  English: 'Inglés',
  Spanish: 'Español',
  French: 'Francés',
  German: 'Alemán',
  Italian: 'Italiano',
  Portuguese: 'Portugués',
  Hindi: 'Hindi',
  Nepali: 'Nepalí',
  Arabic: 'Árabe',
  'Mandarin Chinese': 'Chino',
  Japanese: 'Japonés',
  Korean: 'Coreano',
  Russian: 'Ruso',
  Dutch: 'Neerlandés',
  Turkish: 'Turco',
  Indonesian: 'Indonesio',
  Vietnamese: 'Vietnamita',
} satisfies Translation<typeof getPersonaLanguages>;
