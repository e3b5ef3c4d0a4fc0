/*
 * Maps English messages about failed recipe writes to Hindi; the English sentence itself is the
 * key.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'रेसिपी नहीं बन सकी',
  'Failed to update recipe': 'रेसिपी अपडेट नहीं हो सकी',
  'Failed to update visibility': 'दृश्यता नहीं बदली जा सकी',
} satisfies Translation<typeof recipeWrites>;
