/*
 * Provides Russian text for saving brand changes, including failure and a missing name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'Сохранение',
  failed: 'Изменения не сохранены.',
  nameRequired: 'Введите название, чтобы сохранить изменения.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
