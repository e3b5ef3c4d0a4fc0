/*
 * Maps three English failure messages for creating or changing a recipe to German, using the full
 * English message as the key.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'Das Rezept konnte nicht erstellt werden',
  'Failed to update recipe': 'Das Rezept konnte nicht aktualisiert werden',
  'Failed to update visibility': 'Die Sichtbarkeit konnte nicht geändert werden',
} satisfies Translation<typeof recipeWrites>;
