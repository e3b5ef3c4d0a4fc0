/*
 * Hindi messages for saving brand changes: in progress, failed, and stopped for lack of a name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'सेव हो रहा है',
  failed: 'बदलाव सेव नहीं हुए।',
  nameRequired: 'बदलाव सेव करने के लिए नाम लिखें।',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
