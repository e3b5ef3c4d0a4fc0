import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default { 'Failed to create recipe': 'रेसिपी बनाउन सकिएन' } satisfies Translation<typeof recipeWrites>;
