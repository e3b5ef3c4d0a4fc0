/*
 * French labels for the canvas toolbar: document types, view modes, save state and closed tabs.
 */
import type { getCanvasToolbarCopy } from '@/canvas/copy/canvasToolbar.copy';
import type { Translation } from '@/i18n/copy';
import { pluralIn } from '@/i18n/plural';

/**
 * Used by closedTabs to choose its wording.
 */
const plural = pluralIn('fr');

export default {
  typeLabels: {
    html: 'HTML',
    react: 'React',
    code: 'Code',
    markdown: 'Markdown',
    mermaid: 'Diagramme',
    svg: 'SVG',
    javascript: 'JS',
    python: 'Python',
  },
  preview: 'Aperçu',
  splitView: 'Vue partagée',
  // Noun and adjective both change in the plural, so the whole phrase is passed in each form: 3
  // gives '3 onglets fermés'.
  closedTabs: (count) => `${count} ${plural(count, { one: 'onglet fermé', other: 'onglets fermés' })}`,
  closeCanvas: 'Fermer le canevas',
  maximize: 'Agrandir',
  saving: 'Enregistrement…',
  saved: 'Enregistré',
  conflict: 'Conflit',
  offline: 'Hors ligne',
  recentlyClosed: 'Fermés récemment',
} satisfies Translation<typeof getCanvasToolbarCopy>;
