/*
 * Holds Indonesian labels for canvas actions on mobile and for the export dialog.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

/**
 * copy and copied, like edit and done, name two states of one action. Export titles differ by
 * artifact, diagram or document.
 */
export default {
  refresh: 'Segarkan',
  copy: 'Salin',
  copied: 'Tersalin',
  export: 'Ekspor',
  share: 'Bagikan',
  edit: 'Edit',
  done: 'Selesai',
  minimizeCanvas: 'Kecilkan kanvas',
  noClosedTabs: 'Belum ada tab yang ditutup.',
  exportFailed: 'Ekspor gagal',
  signInToExport: 'Anda perlu masuk untuk mengekspor dokumen ini.',
  exportArtifact: 'Ekspor artefak',
  exportDiagram: 'Ekspor diagram',
  exportDocument: 'Ekspor dokumen',
  chooseFormat: 'Pilih format',
  cancel: 'Batal',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
