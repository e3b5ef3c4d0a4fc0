/*
 * French names for the languages a voice persona can have, looked up by the English name.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

/**
 * The keys are the English names, spelled and capitalised as in the source copy, so 'Mandarin
 * Chinese' keeps its space and quotes although its label is just "Chinois".
 */
export default {
  English: 'Anglais',
  Spanish: 'Espagnol',
  French: 'Français',
  German: 'Allemand',
  Italian: 'Italien',
  Portuguese: 'Portugais',
  Hindi: 'Hindi',
  Nepali: 'Népalais',
  Arabic: 'Arabe',
  'Mandarin Chinese': 'Chinois',
  Japanese: 'Japonais',
  Korean: 'Coréen',
  Russian: 'Russe',
  Dutch: 'Néerlandais',
  Turkish: 'Turc',
  Indonesian: 'Indonésien',
  Vietnamese: 'Vietnamien',
} satisfies Translation<typeof getPersonaLanguages>;
