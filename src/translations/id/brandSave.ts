/*
 * Gives Indonesian text for saving a brand, a failed save and a missing name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'Menyimpan',
  failed: 'Perubahan Anda tidak tersimpan.',
  nameRequired: 'Masukkan nama untuk menyimpan perubahan.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
