/*
 * Nigerian Pidgin messages for saving a brand: in progress, failed, and blocked until a name is
 * entered.
 */
import type { getBrandSaveMobileCopy } from '@/brand-kit/brandSave.copy';
import type { Translation } from '@/i18n/copy';

export default {
  saving: 'E dey save',
  failed: 'Your changes no save.',
  nameRequired: 'Put name make your changes fit save.',
} satisfies Translation<typeof getBrandSaveMobileCopy>;
