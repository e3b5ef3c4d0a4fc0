/*
 * Tells in Arabic how saving a brand kit goes, and that it needs a name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'جارٍ الحفظ',
  failed: 'لم تُحفظ تغييراتك.',
  nameRequired: 'أدخل اسمًا لحفظ تغييراتك.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
