/*
 * Maps three English failure messages about saving recipes to Spanish.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

/**
 * The English message is the key, so rewording it at the source requires the same change here.
 */
export default {
  'Failed to create recipe': 'No se pudo crear la receta',
  'Failed to update recipe': 'No se pudo actualizar la receta',
  'Failed to update visibility': 'No se pudo cambiar la visibilidad',
} satisfies Translation<typeof recipeWrites>;
