import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Memuatkan pratonton…',
    jsRuntime: 'Memulakan JavaScript…',
    pythonRuntime: 'Memulakan Python…',
    diagram: 'Melukis rajah…',
  },
  rendererNames: { html: 'Halaman HTML', svg: 'Imej SVG', code: 'Penyunting kod' },
  renderError: (name) => `${name}: dokumen ini terlalu besar`,
  preview: 'Pratonton',
  openLatest: 'Buka halaman mula',
  tryAgain: 'Cuba lagi',
  unexpectedError: 'Berlaku masalah yang tidak dijangka.',
  restoreFailed: 'Tidak dapat memulihkan versi ini',
  historyLoadFailed: 'Tidak dapat memuatkan sejarah versi',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
