import type { composerTexts } from '@/chat/composer/composerTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Choose a source': 'Pilih sumber',
  'Every slot is full': 'Semua slot penuh',
  '1 photo': '1 foto',
  'Up to {{p0}}': 'Sehingga {{p0}}',
  'No slots left': 'Tiada slot lagi',
  '{{p0}} MB max': 'Maks {{p0}} MB',
  'Take a photo now, crop before it attaches': 'Ambil foto sekarang, pangkas sebelum dilampirkan',
  'Pick images already on this device': 'Pilih imej yang ada pada peranti ini',
  'Paste a copied image straight into the message': 'Tampal imej yang disalin terus ke dalam mesej',
  '{{p0}} of {{p1}} attached': '{{p0}} daripada {{p1}} dilampirkan',
  '{{p0}} slots left': '{{p0}} slot lagi',
  'Remove one to add another': 'Alih keluar satu untuk menambah yang lain',
  'Library image': 'Imej koleksi media',
  'Library file': 'Fail koleksi media',
  'No recipes found': 'Tiada resipi ditemui',
  'Try a different search or browse all recipes': 'Cuba carian lain atau layari semua resipi',
  General: 'Umum',
  Projects: 'Projek',
  'Attach existing files and apps': 'Lampirkan fail dan aplikasi sedia ada',
  ', {{p0}} meetings': ', {{p0}} mesyuarat',
} satisfies Translation<typeof composerTexts>;
