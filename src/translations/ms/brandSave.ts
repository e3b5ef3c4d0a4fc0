import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'Menyimpan',
  failed: 'Perubahan anda tidak disimpan.',
  nameRequired: 'Masukkan nama untuk menyimpan perubahan anda.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
