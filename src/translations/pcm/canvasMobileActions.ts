/*
 * Nigerian Pidgin labels for canvas actions on mobile, together with the export messages.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Commands and finished states are separate entries: copy is the instruction and copied the
 * confirmation, so they should not be merged.
 */
export default {
  refresh: 'Refresh',
  copy: 'Copy',
  copied: 'E don copy',
  export: 'Export',
  share: 'Share',
  edit: 'Edit',
  done: 'E don do',
  minimizeCanvas: 'Make canvas small',
  noClosedTabs: 'You never close any tab.',
  exportFailed: 'Export no work',
  signInToExport: 'You need sign in before you fit export this document.',
  exportArtifact: 'Export artifact',
  exportDiagram: 'Export diagram',
  exportDocument: 'Export document',
  chooseFormat: 'Pick format',
  cancel: 'Cancel',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
