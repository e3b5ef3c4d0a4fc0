/*
 * Maps English phrases about contexts to Indonesian: failure messages, plus short names and
 * ready-made sentences for instruction templates.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The USD and technical-audience entries are whole instructions, so their translations stay
 * complete commands. In the last entry {{p0}} remains literal for a value to take its place.
 */
export default {
  'Failed to publish project': 'Gagal menerbitkan proyek',
  'Failed to reprocess document': 'Gagal memproses ulang dokumen',
  'Failed to delete context': 'Gagal menghapus konteks',
  'Failed to save output to context': 'Gagal menyimpan hasil ke konteks',
  'Failed to add chat to context': 'Gagal menambahkan obrolan ke konteks',
  TEMPLATES: 'TEMPLAT',
  'Define abbreviations': 'Jelaskan singkatan',
  'Units & currency': 'Satuan & mata uang',
  'Tone & audience': 'Nada & audiens',
  'Report every price in USD.': 'Sebutkan semua harga dalam USD.',
  'Write for a technical audience; keep sentences short.':
    'Tulis untuk pembaca teknis, dengan kalimat pendek.',
  'Add instruction: {{p0}}': 'Tambah instruksi: {{p0}}',
} satisfies Translation<typeof contextTexts>;
