/*
 * Brazilian Portuguese failure messages for creating a recipe, updating it or changing its
 * visibility, keyed by the English message.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'Não foi possível criar a receita',
  'Failed to update recipe': 'Não foi possível atualizar a receita',
  'Failed to update visibility': 'Não foi possível alterar a visibilidade',
} satisfies Translation<typeof recipeWrites>;
