/*
 * Maps three English recipe-saving errors, for create, update and visibility, to Pidgin, keyed by
 * the exact message.
 */
import type { Translation } from '@/i18n/copy';
import type { recipeWrites } from '@/recipes/recipeWrites.copy';

export default {
  'Failed to create recipe': 'We no fit create the recipe',
  'Failed to update recipe': 'We no fit update the recipe',
  'Failed to update visibility': 'We no fit change who fit see am',
} satisfies Translation<typeof recipeWrites>;
