/*
 * Lists the texts for cover art and for images and videos that didn't load.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const mediaTexts = defineUiTexts('mediaTexts', [
  'Cover art',
  'Image didn’t load',
  'Video didn’t load',
  'The signed link may have expired. Retrying re-signs it — the file itself is still on the server.',
  'Retry',
  'Retry loading image',
  'Retry loading video',
]);
