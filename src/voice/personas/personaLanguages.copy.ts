import { defineCopy } from '@/i18n/copy';

/**
 * By the names that personas store, in the editor's order. The phones' JavaScript engine can't translate the names of
 * languages.
 */
export const getPersonaLanguages = defineCopy('personaLanguages', {
  English: 'English',
  Spanish: 'Spanish',
  French: 'French',
  German: 'German',
  Italian: 'Italian',
  Portuguese: 'Portuguese',
  Hindi: 'Hindi',
  Nepali: 'Nepali',
  Arabic: 'Arabic',
  'Mandarin Chinese': 'Chinese',
  Japanese: 'Japanese',
  Korean: 'Korean',
  Russian: 'Russian',
  Dutch: 'Dutch',
  Turkish: 'Turkish',
  Indonesian: 'Indonesian',
  Vietnamese: 'Vietnamese',
});
