/*
 * Maps English failures for creating a recipe, updating it and changing its visibility to Arabic.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'تعذّر إنشاء الوصفة',
  'Failed to update recipe': 'تعذّر تحديث الوصفة',
  'Failed to update visibility': 'تعذّر تحديث الظهور',
} satisfies Translation<typeof recipeWrites>;
