import { defineUiTexts } from '@/i18n/uiText';

export const recipeWrites = defineUiTexts('recipeWrites', ['Failed to create recipe']);
