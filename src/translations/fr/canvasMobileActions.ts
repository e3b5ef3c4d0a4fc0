/*
 * French labels for the canvas action menu on mobile, including the export dialog. Copier and
 * Copié, like Modifier and Terminé, are the before and after states of an action, so keep them
 * distinct.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'Actualiser',
  copy: 'Copier',
  copied: 'Copié',
  export: 'Exporter',
  share: 'Partager',
  edit: 'Modifier',
  done: 'Terminé',
  minimizeCanvas: 'Réduire le canevas',
  noClosedTabs: 'Aucun onglet fermé.',
  exportFailed: 'Échec de l’exportation',
  signInToExport: 'Vous devez vous connecter pour exporter ce document.',
  exportArtifact: 'Exporter l’artefact',
  exportDiagram: 'Exporter le diagramme',
  exportDocument: 'Exporter le document',
  chooseFormat: 'Choisissez un format',
  cancel: 'Annuler',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
