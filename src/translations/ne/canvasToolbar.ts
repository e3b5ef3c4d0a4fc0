/*
 * Provides Nepali toolbar labels for canvas types, views, tabs and save status. Most type names
 * stay in Latin script, while code and mermaid get Nepali words.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'कोड',
    markdown: 'Markdown',
    mermaid: 'रेखाचित्र',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'झलक',
  splitView: 'विभाजित दृश्य',
  // Two closed tabs read "2 बन्द ट्याब".
  closedTabs: (count) => `${count} बन्द ट्याब`,
  // The title comes first, followed by the word for new.
  newTab: (title) => `${title}, नयाँ`,
  closeCanvas: 'क्यानभास बन्द गर्नुहोस्',
  maximize: 'ठूलो बनाउनुहोस्',
  saving: 'सेभ हुँदै छ…',
  saved: 'सेभ भयो',
  conflict: 'बाझियो',
  offline: 'अफलाइन',
  recentlyClosed: 'हालै बन्द गरिएका',
} satisfies Translation<typeof getCanvasToolbarCopy>;
