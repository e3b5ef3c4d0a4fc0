/*
 * Spanish labels for canvas actions such as copying, sharing, editing and exporting.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Export has separate full labels for artifact, diagram and document, so no noun is spliced into a
 * sentence and article or gender problems cannot arise.
 */
export default {
  refresh: 'Actualizar',
  copy: 'Copiar',
  copied: 'Copiado',
  export: 'Exportar',
  share: 'Compartir',
  edit: 'Editar',
  done: 'Listo',
  minimizeCanvas: 'Minimizar el lienzo',
  noClosedTabs: 'Aún no hay pestañas cerradas.',
  exportFailed: 'No se pudo exportar',
  signInToExport: 'Debes iniciar sesión para exportar este documento.',
  exportArtifact: 'Exportar artefacto',
  exportDiagram: 'Exportar diagrama',
  exportDocument: 'Exportar documento',
  chooseFormat: 'Elige un formato',
  cancel: 'Cancelar',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
