/*
 * Russian text for recipe write failures, keyed by the English message itself, so a key must match
 * its source string exactly.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'Не удалось создать рецепт',
  'Failed to update recipe': 'Не удалось обновить рецепт',
  'Failed to update visibility': 'Не удалось изменить видимость',
} satisfies Translation<typeof recipeWrites>;
