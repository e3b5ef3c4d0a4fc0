/*
 * Brazilian Portuguese toolbar texts for the canvas: document type names, view controls, save
 * state and closed tabs.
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
  preview: 'Prévia',
  splitView: 'Tela dividida',
  // Noun and adjective change together, so 1 gives "1 aba fechada" and 3 gives "3 abas fechadas".
  closedTabs: (count) => `${count} ${count === 1 ? 'aba fechada' : 'abas fechadas'}`,
  closeCanvas: 'Fechar o quadro',
  maximize: 'Maximizar',
  saving: 'Salvando…',
  saved: 'Salvo',
  conflict: 'Conflito',
  offline: 'Sem conexão',
  recentlyClosed: 'Fechadas recentemente',
} satisfies Translation<typeof getCanvasToolbarCopy>;
