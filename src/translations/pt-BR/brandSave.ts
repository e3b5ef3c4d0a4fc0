/*
 * Brazilian Portuguese status texts for saving a brand: in progress, failed, or waiting for a
 * name.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'Salvando',
  failed: 'Suas alterações não foram salvas.',
  nameRequired: 'Digite um nome para salvar suas alterações.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
