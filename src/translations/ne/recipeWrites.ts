/*
 * Translates failure messages for saving recipes, keyed by the full English sentence, so rewording
 * the English means changing the key here too.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'रेसिपी बनाउन सकिएन',
  'Failed to update recipe': 'रेसिपी अपडेट गर्न सकिएन',
  'Failed to update visibility': 'दृश्यता बदल्न सकिएन',
} satisfies Translation<typeof recipeWrites>;
