/*
 * Defines the texts for failed recipe writes, under one name.
 */
import { defineUiTexts } from '@/i18n/uiText';

export const recipeWrites = defineUiTexts('recipeWrites', [
  'Failed to create recipe',
  'Failed to update recipe',
  'Failed to update visibility',
]);
