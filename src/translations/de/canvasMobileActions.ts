/*
 * German labels for the canvas actions on mobile, from copying and sharing to picking an export
 * format, plus the messages for an export that fails or needs a sign-in.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Artifact, diagram and document each have their own export title because German joins the noun
 * and verb in one phrase.
 */
export default {
  refresh: 'Aktualisieren',
  copy: 'Kopieren',
  copied: 'Kopiert',
  export: 'Exportieren',
  share: 'Teilen',
  edit: 'Bearbeiten',
  done: 'Fertig',
  minimizeCanvas: 'Canvas minimieren',
  noClosedTabs: 'Noch keine geschlossenen Tabs.',
  exportFailed: 'Export fehlgeschlagen',
  signInToExport: 'Du musst dich anmelden, um dieses Dokument zu exportieren.',
  exportArtifact: 'Artefakt exportieren',
  exportDiagram: 'Diagramm exportieren',
  exportDocument: 'Dokument exportieren',
  chooseFormat: 'Wähle ein Format',
  cancel: 'Abbrechen',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
