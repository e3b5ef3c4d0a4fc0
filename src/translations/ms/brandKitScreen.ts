import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

export default {
  title: 'Kit jenama',
  loadFailed: 'Tidak dapat memuatkan kit jenama',
  emptyTitle: 'Belum ada kit jenama',
  emptyBody: 'Tambah logo, warna, fon dan suara untuk diikuti oleh AI.',
  create: 'Cipta kit jenama',
  defaultName: 'Jenama {{name}}',
  createFailed: 'Tidak dapat mencipta kit jenama',
  updateFailed: 'Tidak dapat mengemas kini kit jenama',
  deleteQuestion: 'Padam kit jenama ini?',
  deleteBody: 'Logo dan tetapannya akan hilang selama-lamanya.',
  delete: 'Padam',
  deleteFailed: 'Tidak dapat memadam kit jenama',
  primaryLogo: 'Logo utama',
  overviewApplyHelp: 'Menggunakan logo dan warna anda.',
  identitySummary: 'Nama dan penerangan',
  slotsFilled: '{{count}} daripada 5 ditambah',
  noColors: 'Belum ada warna',
  colorsConfigured: 'Warna ditetapkan: {{count}}',
  typographySummary: 'Fon tajuk dan isi',
  noTone: 'Belum ada nada',
  toneTraits: 'Ciri nada: {{count}}',
  deleteBrandKit: 'Padam kit jenama',
} satisfies Translation<typeof getBrandKitScreenCopy>;
