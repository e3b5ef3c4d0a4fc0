/*
 * Maps English interface texts to Russian, with the English sentence itself serving as the key. A
 * key must therefore match its source text character for character, punctuation included, and
 * rewording the English means changing the key here too.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The two sample instructions, on prices and on technical readers, use the informal imperative
 * («Указывай», «Пиши»), as orders to be carried out rather than messages to the user. {{p0}} is
 * literal text in an ordinary string and must survive in the value, or the instruction's name
 * would drop out.
 */
export default {
  'Failed to publish project': 'Не удалось опубликовать проект',
  'Failed to reprocess document': 'Не удалось заново обработать документ',
  'Failed to delete context': 'Не удалось удалить контекст',
  'Failed to save output to context': 'Не удалось сохранить результат в контекст',
  'Failed to add chat to context': 'Не удалось добавить чат в контекст',
  TEMPLATES: 'ШАБЛОНЫ',
  'Define abbreviations': 'Расшифровка сокращений',
  'Units & currency': 'Единицы и валюта',
  'Tone & audience': 'Тон и аудитория',
  'Report every price in USD.': 'Указывай все цены в долларах США.',
  'Write for a technical audience; keep sentences short.':
    'Пиши для технических специалистов, короткими предложениями.',
  'Add instruction: {{p0}}': 'Добавить инструкцию: {{p0}}',
} satisfies Translation<typeof contextTexts>;
