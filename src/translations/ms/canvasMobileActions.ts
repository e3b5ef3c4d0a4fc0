import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'Segar semula',
  copy: 'Salin',
  copied: 'Disalin',
  export: 'Eksport',
  share: 'Kongsi',
  edit: 'Sunting',
  done: 'Selesai',
  minimizeCanvas: 'Kecilkan kanvas',
  noClosedTabs: 'Belum ada tab yang ditutup.',
  exportFailed: 'Eksport gagal',
  signInToExport: 'Anda perlu log masuk untuk mengeksport dokumen ini.',
  exportArtifact: 'Eksport artifak',
  exportDiagram: 'Eksport rajah',
  exportDocument: 'Eksport dokumen',
  chooseFormat: 'Pilih format',
  cancel: 'Batal',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
