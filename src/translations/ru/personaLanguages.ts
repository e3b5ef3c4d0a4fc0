/*
 * Maps English language names to their Russian names for voice personas.
 */
import type { Translation } from '@/i18n/copy';
import type { getPersonaLanguages } from '@/voice/personas/personaLanguages.copy';

/**
 * The keys are the English names themselves, so they stay untranslated; 'Mandarin Chinese' needs
 * quotes for its space and maps to the shorter 'Китайский'.
 */
export default {
  English: 'Английский',
  Spanish: 'Испанский',
  French: 'Французский',
  German: 'Немецкий',
  Italian: 'Итальянский',
  Portuguese: 'Португальский',
  Hindi: 'Хинди',
  Nepali: 'Непальский',
  Arabic: 'Арабский',
  'Mandarin Chinese': 'Китайский',
  Japanese: 'Японский',
  Korean: 'Корейский',
  Russian: 'Русский',
  Dutch: 'Нидерландский',
  Turkish: 'Турецкий',
  Indonesian: 'Индонезийский',
  Vietnamese: 'Вьетнамский',
} satisfies Translation<typeof getPersonaLanguages>;
