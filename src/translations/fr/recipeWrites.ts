/*
 * French versions of recipe saving errors, keyed by the full English message, so a reworded
 * English text needs its key changed here too.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'Impossible de créer la recette',
  'Failed to update recipe': 'Impossible de mettre à jour la recette',
  'Failed to update visibility': 'Impossible de modifier la visibilité',
} satisfies Translation<typeof recipeWrites>;
