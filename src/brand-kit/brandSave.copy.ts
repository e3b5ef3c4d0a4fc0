/*
 * Texts for the saving state of a brand kit's editors.
 */
import { defineCopy } from '@/i18n/copy';

export const getBrandSaveMobileCopy = defineCopy('brandSave', {
  saving: 'Saving',
  failed: 'Your changes weren’t saved.',
  nameRequired: 'Enter a name to save your changes.',
});
