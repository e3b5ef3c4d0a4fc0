/*
 * Maps English composer phrases to Indonesian, covering attachment slots, photo sources, recipes
 * and library items. Tokens such as {{p0}} are literal text here and must survive translation
 * unchanged, since they mark where values go.
 */
import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * Word order may move a token: “{{p0}} slots left” becomes “Sisa {{p0}} slot”. The last entry
 * keeps its leading comma and space because it continues a longer phrase.
 */
export default {
  'Choose a source': 'Pilih sumber',
  'Every slot is full': 'Semua slot penuh',
  '1 photo': '1 foto',
  'Up to {{p0}}': 'Hingga {{p0}}',
  'No slots left': 'Slot habis',
  '{{p0}} MB max': 'Maks. {{p0}} MB',
  'Take a photo now, crop before it attaches': 'Ambil foto sekarang, pangkas sebelum dilampirkan',
  'Pick images already on this device': 'Pilih gambar yang ada di perangkat ini',
  'Paste a copied image straight into the message': 'Tempel gambar yang disalin langsung ke pesan',
  '{{p0}} of {{p1}} attached': '{{p0}} dari {{p1}} terlampir',
  '{{p0}} slots left': 'Sisa {{p0}} slot',
  'Remove one to add another': 'Hapus satu untuk menambah lagi',
  'Library image': 'Gambar Koleksi media',
  'Library file': 'Berkas Koleksi media',
  'No recipes found': 'Resep tidak ditemukan',
  'Try a different search or browse all recipes': 'Coba pencarian lain atau jelajahi semua resep',
  General: 'Umum',
  Projects: 'Proyek',
  'Attach existing files and apps': 'Lampirkan berkas dan aplikasi yang ada',
  ', {{p0}} meetings': ', {{p0}} rapat',
} satisfies Translation<typeof composerTexts>;
