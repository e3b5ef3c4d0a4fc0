/*
 * English texts for attaching photos, files and other sources, and for the recipe search. Numbers
 * are filled in at {{p0}} and {{p1}}, as in "2 of 5 attached".
 */
import { defineUiTexts } from '@/i18n/uiText';

export const composerTexts = defineUiTexts('composerTexts', [
  'Choose a source',
  'Every slot is full',
  '1 photo',
  'Up to {{p0}}',
  'No slots left',
  '{{p0}} MB max',
  'Take a photo now, crop before it attaches',
  'Pick images already on this device',
  'Paste a copied image straight into the message',
  '{{p0}} of {{p1}} attached',
  '{{p0}} slots left',
  'Remove one to add another',
  'Library image',
  'Library file',
  'No recipes found',
  'Try a different search or browse all recipes',
  'General',
  'Projects',
  'Attach existing files and apps',
  ', {{p0}} meetings',
]);
