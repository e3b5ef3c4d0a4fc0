/*
 * Maps English canvas project texts to Indonesian, from menu labels to load errors.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * View is translated as the noun “Tampilan”, not as a verb. Keys must keep their exact English
 * punctuation, including the ampersand.
 */
export default {
  Project: 'Proyek',
  More: 'Lainnya',
  View: 'Tampilan',
  'Back to document': 'Kembali ke dokumen',
  'Project files & assets': 'Berkas & aset proyek',
  'Local edits are not saved. Review changes': 'Editan lokal belum tersimpan. Tinjau perubahan',
  'No projects attached yet.': 'Belum ada proyek terlampir.',
  'Untitled project': 'Proyek tanpa judul',
  'Project files could not be loaded. Please retry.': 'Gagal memuat berkas proyek. Silakan coba lagi.',
  'Network error': 'Kesalahan jaringan',
} satisfies Translation<typeof canvasTexts>;
