/*
 * Japanese save feedback for brand edits: in progress, failed, or name missing.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: '保存中',
  failed: '変更は保存されませんでした。',
  nameRequired: '変更を保存するには名前を入力してください。',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
