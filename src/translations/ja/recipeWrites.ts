/*
 * Translates the failure messages for creating a recipe, updating it and changing its visibility.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'レシピを作成できませんでした',
  'Failed to update recipe': 'レシピを更新できませんでした',
  'Failed to update visibility': '公開範囲を更新できませんでした',
} satisfies Translation<typeof recipeWrites>;
