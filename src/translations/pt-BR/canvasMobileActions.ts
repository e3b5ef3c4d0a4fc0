/*
 * Brazilian Portuguese labels for the canvas actions on mobile, including the export dialog and
 * its error texts.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The export titles differ by what is exported (artifact, diagram or document), so the noun is
 * part of each string and is not inserted.
 */
export default {
  refresh: 'Atualizar',
  copy: 'Copiar',
  copied: 'Copiado',
  export: 'Exportar',
  share: 'Compartilhar',
  edit: 'Editar',
  done: 'Pronto',
  minimizeCanvas: 'Minimizar o quadro',
  noClosedTabs: 'Ainda não há abas fechadas.',
  exportFailed: 'Falha ao exportar',
  signInToExport: 'Você precisa entrar para exportar este documento.',
  exportArtifact: 'Exportar artefato',
  exportDiagram: 'Exportar diagrama',
  exportDocument: 'Exportar documento',
  chooseFormat: 'Escolha um formato',
  cancel: 'Cancelar',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
