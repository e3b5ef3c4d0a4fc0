/*
 * Holds Indonesian text for the brand kit screen: its empty state, creation, deletion, failures
 * and section summaries.
 */
import type { getBrandKitScreenCopy } from '@/brand-kit/brandKitScreen.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The total of 5 in slotsFilled is fixed text, so it must change if the number of slots does.
 * Counts such as “Warna diatur: 3” follow a colon, which reads correctly for any number. In
 * defaultName the name comes after “Merek”.
 */
export default {
  title: 'Kit merek',
  loadFailed: 'Gagal memuat kit merek',
  emptyTitle: 'Belum ada kit merek',
  emptyBody: 'Tambahkan logo, warna, huruf, dan gaya bahasa untuk diikuti AI.',
  create: 'Buat kit merek',
  defaultName: 'Merek {{name}}',
  createFailed: 'Gagal membuat kit merek',
  updateFailed: 'Gagal memperbarui kit merek',
  deleteQuestion: 'Hapus kit merek ini?',
  deleteBody: 'Logo dan pengaturannya akan hilang selamanya.',
  delete: 'Hapus',
  deleteFailed: 'Gagal menghapus kit merek',
  primaryLogo: 'Logo utama',
  overviewApplyHelp: 'Memakai logo dan warna Anda.',
  identitySummary: 'Nama dan deskripsi',
  slotsFilled: '{{count}} dari 5 ditambahkan',
  noColors: 'Belum ada warna',
  colorsConfigured: 'Warna diatur: {{count}}',
  typographySummary: 'Huruf judul dan isi',
  noTone: 'Belum ada nada',
  toneTraits: 'Ciri nada: {{count}}',
  deleteBrandKit: 'Hapus kit merek',
} satisfies Translation<typeof getBrandKitScreenCopy>;
