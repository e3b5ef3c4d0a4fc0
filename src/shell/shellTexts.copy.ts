/*
 * Registers interface texts that components look up by their English wording.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const shellTexts = defineUiTexts('shellTexts', [
  'All your AI work in one place',
  'Signing out…',
  'Couldn’t load this page',
]);
