/*
 * German labels for the canvas toolbar: document types, view switches, save states and closed
 * tabs. Some type labels differ from their key on purpose of display, such as mermaid, which reads
 * "Diagramm".
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Code',
    markdown: 'Markdown',
    mermaid: 'Diagramm',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Vorschau',
  splitView: 'Geteilte Ansicht',
  // Adjective and noun both change with the number, so each branch holds the whole phrase: 1 gives
  // "1 geschlossener Tab", 2 gives "2 geschlossene Tabs".
  closedTabs: (count) => `${count} ${count === 1 ? 'geschlossener Tab' : 'geschlossene Tabs'}`,
  closeCanvas: 'Canvas schließen',
  maximize: 'Maximieren',
  saving: 'Speichert…',
  saved: 'Gespeichert',
  conflict: 'Konflikt',
  offline: 'Offline',
  recentlyClosed: 'Kürzlich geschlossen',
} satisfies Translation<typeof getCanvasToolbarCopy>;
