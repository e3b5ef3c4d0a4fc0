/*
 * Maps the English errors for failed recipe creation, update and visibility changes to their Malay
 * wording.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'Gagal mencipta resipi',
  'Failed to update recipe': 'Gagal mengemas kini resipi',
  'Failed to update visibility': 'Gagal mengemas kini keterlihatan',
} satisfies Translation<typeof recipeWrites>;
