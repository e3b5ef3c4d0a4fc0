/*
 * French status text for saving a brand kit: in progress, failed, or held back because the name is
 * missing.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'Enregistrement',
  failed: 'Vos modifications n’ont pas été enregistrées.',
  nameRequired: 'Saisissez un nom pour enregistrer vos modifications.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
