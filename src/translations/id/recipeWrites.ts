/*
 * Pairs English failure messages for saving recipes with Indonesian ones, using the full English
 * sentence as key.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'Gagal membuat resep',
  'Failed to update recipe': 'Gagal memperbarui resep',
  'Failed to update visibility': 'Gagal memperbarui visibilitas',
} satisfies Translation<typeof recipeWrites>;
