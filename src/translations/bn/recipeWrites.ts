/*
 * Maps the English failure messages for creating, updating and sharing recipes to Bengali, with
 * the English sentence as key.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'রেসিপি তৈরি করা যায়নি',
  'Failed to update recipe': 'রেসিপি আপডেট করা যায়নি',
  'Failed to update visibility': 'দৃশ্যমানতা বদলানো যায়নি',
} satisfies Translation<typeof recipeWrites>;
