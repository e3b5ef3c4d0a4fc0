/*
 * Labels the canvas toolbar in Russian, covering document types, layout, tabs and save status.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ru');

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Код',
    markdown: 'Markdown',
    mermaid: 'Схема',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Предпросмотр',
  splitView: 'Разделить экран',
  // Adjective and noun change together, so each form carries the whole phrase: 1 gives "1 закрытая
  // вкладка", 2 "2 закрытые вкладки", 5 "5 закрытых вкладок".
  closedTabs: (count) =>
    plural(count, {
      one: `${count} закрытая вкладка`,
      few: `${count} закрытые вкладки`,
      many: `${count} закрытых вкладок`,
      other: `${count} закрытой вкладки`,
    }),
  closeCanvas: 'Закрыть холст',
  maximize: 'Развернуть',
  saving: 'Сохранение…',
  saved: 'Сохранено',
  conflict: 'Конфликт',
  offline: 'Нет сети',
  recentlyClosed: 'Недавно закрытые',
} satisfies Translation<typeof getCanvasToolbarCopy>;
