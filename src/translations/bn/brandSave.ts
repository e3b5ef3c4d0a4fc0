/*
 * Bengali status lines for saving brand edits: in progress, failed, or waiting for a name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'সেভ হচ্ছে',
  failed: 'পরিবর্তন সেভ হয়নি।',
  nameRequired: 'পরিবর্তন সেভ করতে নাম লিখুন।',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
