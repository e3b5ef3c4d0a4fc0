/*
 * Maps the English errors for saving a recipe or its visibility to Simplified Chinese.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': '创建配方失败',
  'Failed to update recipe': '更新配方失败',
  'Failed to update visibility': '更新可见范围失败',
} satisfies Translation<typeof recipeWrites>;
