import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Failed to publish project': 'Gagal menerbitkan projek',
  'Failed to reprocess document': 'Gagal memproses semula dokumen',
  'Failed to delete context': 'Gagal memadam konteks',
  'Failed to save output to context': 'Gagal menyimpan output ke konteks',
  'Failed to add chat to context': 'Gagal menambah sembang ke konteks',
  TEMPLATES: 'TEMPLAT',
  'Define abbreviations': 'Takrifkan singkatan',
  'Units & currency': 'Unit & mata wang',
  'Tone & audience': 'Nada & khalayak',
  'Report every price in USD.': 'Nyatakan setiap harga dalam USD.',
  'Write for a technical audience; keep sentences short.':
    'Tulis untuk khalayak teknikal; gunakan ayat pendek.',
  'Add instruction: {{p0}}': 'Tambah arahan: {{p0}}',
} satisfies Translation<typeof contextTexts>;
