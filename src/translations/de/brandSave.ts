/*
 * German status texts for saving a brand: in progress, failed, and blocked because the name is
 * empty.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

/**
 * nameRequired tells the user what to do, while failed reports that the changes were not kept.
 */
export default {
  saving: 'Speichert',
  failed: 'Deine Änderungen wurden nicht gespeichert.',
  nameRequired: 'Gib einen Namen ein, um deine Änderungen zu speichern.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
