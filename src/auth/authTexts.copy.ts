/*
 * Registers two English texts for a human check under 'authTexts'.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const authTexts = defineUiTexts('authTexts', [
  "Quick check that you're human",
  'Dismiss verification',
]);
