import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Kod',
    markdown: 'Markdown',
    mermaid: 'Rajah',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Pratonton',
  splitView: 'Paparan pisah',
  closedTabs: (count) => `${count} tab ditutup`,
  closeCanvas: 'Tutup kanvas',
  maximize: 'Besarkan',
  saving: 'Menyimpan…',
  saved: 'Disimpan',
  conflict: 'Konflik',
  offline: 'Luar talian',
  recentlyClosed: 'Baru ditutup',
} satisfies Translation<typeof getCanvasToolbarCopy>;
