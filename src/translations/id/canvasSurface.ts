/*
 * Holds Indonesian text for the canvas preview: loading steps, renderer names and errors.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'Memuat pratinjau…',
    jsRuntime: 'Memulai JavaScript…',
    pythonRuntime: 'Memulai Python…',
    diagram: 'Menggambar diagram…',
  },
  rendererNames: { html: 'Halaman HTML', svg: 'Gambar SVG', code: 'Editor kode' },
  // The colon keeps the sentence correct for any name: “Editor kode” gives “Editor kode: dokumen
  // ini terlalu besar”.
  renderError: (name) => `${name}: dokumen ini terlalu besar`,
  preview: 'Pratinjau',
  openLatest: 'Buka halaman awal',
  tryAgain: 'Coba lagi',
  unexpectedError: 'Terjadi kesalahan tak terduga.',
  restoreFailed: 'Gagal memulihkan versi ini',
  historyLoadFailed: 'Gagal memuat riwayat versi',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
