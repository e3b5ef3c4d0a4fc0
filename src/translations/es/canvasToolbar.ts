/*
 * Spanish labels for the canvas toolbar: document types, view modes, save state and closed tabs.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Código',
    markdown: 'Markdown',
    mermaid: 'Diagrama',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Vista previa',
  splitView: 'Vista dividida',
  // Noun and participle change together, so 1 gives '1 pestaña cerrada' and 2 gives '2 pestañas
  // cerradas'.
  closedTabs: (count) => `${count} ${count === 1 ? 'pestaña cerrada' : 'pestañas cerradas'}`,
  closeCanvas: 'Cerrar el lienzo',
  maximize: 'Maximizar',
  saving: 'Guardando…',
  saved: 'Guardado',
  conflict: 'Conflicto',
  offline: 'Sin conexión',
  recentlyClosed: 'Cerradas recientemente',
} satisfies Translation<typeof getCanvasToolbarCopy>;
