/*
 * Holds Indonesian canvas toolbar labels for document types, layout and save state.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The mermaid type is shown as “Diagram”, so the label names the result and not the format.
 */
export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Kode',
    markdown: 'Markdown',
    mermaid: 'Diagram',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Pratinjau',
  splitView: 'Tampilan terbagi',
  // One form serves all numbers: 2 gives “2 tab ditutup”.
  closedTabs: (count) => `${count} tab ditutup`,
  closeCanvas: 'Tutup kanvas',
  maximize: 'Besarkan',
  saving: 'Menyimpan…',
  saved: 'Tersimpan',
  conflict: 'Konflik',
  offline: 'Luring',
  recentlyClosed: 'Baru ditutup',
} satisfies Translation<typeof getCanvasToolbarCopy>;
