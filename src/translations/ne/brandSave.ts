/*
 * Gives the Nepali save states for brand edits, including the missing-name message.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'सेभ हुँदै छ',
  failed: 'परिवर्तन सेभ भएनन्।',
  nameRequired: 'परिवर्तन सेभ गर्न नाम लेख्नुहोस्।',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
