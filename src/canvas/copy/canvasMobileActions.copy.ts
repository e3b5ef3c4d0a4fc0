/*
 * Holds the labels of the canvas toolbar and its export sheet. Export menus name their title by
 * key, as in `copy[menu.title]`, so renaming one affects them too.
 */
import { defineCopy } from '@/i18n/copy';

export const getCanvasMobileActionsCopy = defineCopy('canvasMobileActions', {
  refresh: 'Refresh',
  copy: 'Copy',
  copied: 'Copied',
  export: 'Export',
  share: 'Share',
  edit: 'Edit',
  done: 'Done',
  minimizeCanvas: 'Minimize canvas',
  noClosedTabs: 'No closed tabs yet.',
  exportFailed: 'Export failed',
  signInToExport: 'You need to sign in to export this document.',
  exportArtifact: 'Export artifact',
  exportDiagram: 'Export diagram',
  exportDocument: 'Export document',
  chooseFormat: 'Choose a format',
  cancel: 'Cancel',
});
