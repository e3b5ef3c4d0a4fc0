import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'Projek',
  More: 'Lagi',
  View: 'Lihat',
  'Back to document': 'Kembali ke dokumen',
  'Project files & assets': 'Fail & aset projek',
  'Local edits are not saved. Review changes': 'Suntingan setempat belum disimpan. Semak perubahan',
  'No projects attached yet.': 'Belum ada projek dilampirkan.',
  'Untitled project': 'Projek tanpa tajuk',
  'Project files could not be loaded. Please retry.': 'Fail projek tidak dapat dimuatkan. Sila cuba lagi.',
  'Network error': 'Ralat rangkaian',
} satisfies Translation<typeof canvasTexts>;
