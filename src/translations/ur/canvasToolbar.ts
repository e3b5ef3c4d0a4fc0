/*
 * Urdu labels for the canvas toolbar: document type, view mode, save status and closed tabs. Type
 * names such as HTML and React remain in Latin script, while code and mermaid get Urdu words.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

const plural = pluralIn('ur');

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'کوڈ',
    markdown: 'Markdown',
    mermaid: 'خاکہ',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'پیش منظر',
  splitView: 'منقسم منظر',
  // 0 takes the plural, '0 بند ٹیبز', and 1 the singular, '1 بند ٹیب'.
  closedTabs: (count) => plural(count, { one: `${count} بند ٹیب`, other: `${count} بند ٹیبز` }),
  closeCanvas: 'کینوس بند کریں',
  maximize: 'بڑا کریں',
  saving: 'محفوظ ہو رہا ہے…',
  saved: 'محفوظ ہو گیا',
  conflict: 'تضاد',
  offline: 'آف لائن',
  recentlyClosed: 'حال ہی میں بند کیے گئے',
} satisfies Translation<typeof getCanvasToolbarCopy>;
