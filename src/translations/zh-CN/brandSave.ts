/*
 * Holds Simplified Chinese save states: in progress, failed, and blocked by an empty name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: '正在保存',
  failed: '你的更改未保存。',
  nameRequired: '请输入名称以保存更改。',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
