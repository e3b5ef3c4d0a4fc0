/*
 * Gives the canvas's toolbar its Arabic texts: document types, views and the state of saving.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ar');

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'كود',
    markdown: 'Markdown',
    mermaid: 'مخطط',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'معاينة',
  splitView: 'عرض مقسّم',
  // The feminine noun “علامة” is spelled alike after 11 and after 100, so there is no separate
  // `many` form, as masculine nouns need it.
  closedTabs: (count) =>
    plural(count, {
      one: `علامة تبويب مغلقة واحدة`,
      two: `علامتا تبويب مغلقتان`,
      few: `${count} علامات تبويب مغلقة`,
      other: `${count} علامة تبويب مغلقة`,
    }),
  closeCanvas: 'إغلاق لوحة العمل',
  maximize: 'تكبير',
  saving: 'جارٍ الحفظ…',
  saved: 'تم الحفظ',
  conflict: 'تعارض',
  offline: 'غير متصل',
  recentlyClosed: 'المغلقة مؤخرًا',
} satisfies Translation<typeof getCanvasToolbarCopy>;
