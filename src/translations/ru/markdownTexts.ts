/*
 * Translates the controls and progress texts around charts, diagrams and long code or text, keyed
 * by the English wording.
 */
import type { Translation } from '@/i18n/copy';
import type { markdownTexts } from '@/markdown/markdownTexts.copy';

/**
 * The line counter needs both markers, shown first and total second: 20 and 300 give «Показано
 * строк: 20 из 300».
 */
export default {
  Series: 'Ряд',
  'Show data': 'Показать данные',
  'Hide data': 'Скрыть данные',
  'Preparing chart…': 'Подготовка графика…',
  'Preparing diagram…': 'Подготовка схемы…',
  Diagram: 'Схема',
  'Showing {{p0}} of {{p1}} lines': 'Показано строк: {{p0}} из {{p1}}',
  Expand: 'Развернуть',
  Collapse: 'Свернуть',
} satisfies Translation<typeof markdownTexts>;
