import { randomUUID } from 'node:crypto';
import { perService } from '../core/service';
import { now } from '../core/time';

const noText = () => null as string | null;

/** The recipes of all users, and who has starred which. */
export const recipes = perService(({ tables }) => ({
  recipes: tables.add({
    name: 'recipes',
    owner: 'user_id',
    isPublic: ({ visibility }) => visibility === 'public',
    references: [{ column: 'user_id', table: 'profiles' }],
    newRow: () => ({
      id: randomUUID() as string,
      user_id: '',
      title: '',
      description: noText(),
      prompt_template: '',
      variables: [] as object[],
      category: noText(),
      tags: [] as string[],
      icon: noText(),
      color: noText(),
      visibility: 'private',
      mode: 'standard',
      is_agentic: false,
      use_count: 0,
      cover_image_url: noText(),
      created_at: now(),
    }),
  }),
  favorites: tables.add({
    name: 'recipe_favorites',
    owner: 'user_id',
    unique: [['recipe_id', 'user_id']],
    references: [{ column: 'recipe_id', table: 'recipes' }],
    newRow: () => ({ recipe_id: '', user_id: '', created_at: now() }),
  }),
}));
