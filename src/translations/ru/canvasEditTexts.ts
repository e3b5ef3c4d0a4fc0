/*
 * Translates the outcomes of canvas patches, updates and full rewrites into Russian. Each English
 * sentence doubles as its key, so the long dashes and parentheses inside keys are part of the
 * match. Patch, update and document update have their own entries for the "already applied" and
 * "did not change" outcomes, and the Russian keeps them distinct.
 */
import type { canvasEditTexts } from '@/canvas/copy/canvasEditTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Both incomplete-rewrite messages tell the user that the previous version was kept, so that
 * statement must survive any rewording.
 */
export default {
  'Canvas patch was already applied.': 'Правка холста уже применена.',
  'Canvas patch did not change the document.': 'Правка холста не изменила документ.',
  'Canvas update was already applied.': 'Обновление холста уже применено.',
  'Canvas update did not change the document.': 'Обновление холста не изменило документ.',
  'Canvas document update was already applied.': 'Обновление документа на холсте уже применено.',
  'Canvas document update did not change the document.':
    'Обновление документа на холсте ничего в нём не изменило.',
  'Canvas document update was rejected — the payload was double-escaped and would have written escape characters into the document instead of line breaks.':
    'Обновление документа на холсте отклонено: данные были экранированы дважды, и вместо переносов строк в документ попали бы escape-символы.',
  'Canvas rewrite looks incomplete — kept the previous version. Ask again to retry.':
    'Похоже, холст переписан не полностью — сохранена прежняя версия. Повторите запрос.',
  'Canvas rewrite looks cut off (the stream ended mid-rewrite) — kept the previous version. Ask again to retry.':
    'Похоже, новый текст холста обрезан (передача прервалась) — сохранена прежняя версия. Повторите запрос.',
  'Full rewrite applied.': 'Документ полностью переписан.',
} satisfies Translation<typeof canvasEditTexts>;
