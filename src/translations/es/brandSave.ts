/*
 * Spanish status texts for saving a brand: in progress, failed, or waiting for a name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'Guardando',
  failed: 'Tus cambios no se guardaron.',
  nameRequired: 'Escribe un nombre para guardar los cambios.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
