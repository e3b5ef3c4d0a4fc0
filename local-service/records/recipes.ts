// The simulated service's recipes (prompts with variables), with the users' favourites and latest runs.

import { randomUUID } from 'node:crypto';
import { memberships } from '../areas/account/organisations';
import { type Fields, readFields, readList } from '../core/read';
import { ServiceError } from '../core/ServiceError';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

/**
 * The cast widens the type. With a bare null, `Recipe` would not allow a text in these columns.
 */
const nullableText = () => null as string | null;

/**
 * A function and not a constant, so that each row gets its own id, time and `tags` array. `Recipe`
 * is derived from the result, so a column added here also appears in the type.
 */
const newRecipe = () => ({
  id: randomUUID() as string,
  user_id: '',
  title: '',
  description: nullableText(),
  prompt_template: '',
  /** Like `required_toolkits`, a list or the same list as JSON text. */
  variables: null as unknown,
  category: nullableText(),
  tags: [] as string[],
  icon: nullableText(),
  color: nullableText(),
  visibility: 'private',
  team_id: nullableText(),
  enterprise_id: nullableText(),
  mode: 'standard',
  model_id: nullableText(),
  agent_model_id: nullableText(),
  output_type: nullableText(),
  options: null as Fields | null,
  // The contexts that are built into the recipe, and attached at each run.
  baked_context_ids: null as string[] | null,
  required_toolkits: null as unknown,
  is_agentic: false,
  use_count: 0,
  uses_7d: null as number | null,
  trending_score: null as number | null,
  slug: nullableText(),
  cover_image_url: nullableText(),
  workflow_image_url: nullableText(),
  marketing_tagline: nullableText(),
  avg_rating: null as number | null,
  rating_count: 0,
  fork_count: 0,
  created_at: now(),
});

export type Recipe = ReturnType<typeof newRecipe>;

/** "Draft a reply" becomes "draft-a-reply-3f9a1c", with a random end. */
export const slugOf = (title: string) =>
  [...(title.toLowerCase().match(/[a-z\d]+/g) ?? []).slice(0, 6), randomUUID().slice(0, 6)].join('-');

export const recipes = oncePerService((service) => {
  const { tables } = service;

  /** An unlisted recipe only has a page behind its link (`/r/…`). */
  function isSharedWith(
    { visibility, enterprise_id, team_id }: Pick<Recipe, 'visibility' | 'enterprise_id' | 'team_id'>,
    userId = '',
  ) {
    // Without a user, the lookup uses the empty default id. Someone who belongs to no organisation
    // can only pass the last check, for public recipes.
    const enterprise = memberships(service).get(userId);
    if (visibility === 'enterprise') return !!enterprise && enterprise.id === enterprise_id;
    // Only teams within the user's own organisation are searched, and the recipe's `enterprise_id`
    // plays no part here.
    if (visibility === 'team')
      return readList(enterprise?.teams).some((team) => readFields(team).id === team_id);
    // Private and unlisted recipes end here with false, even for their owner. Callers that should
    // let owners in must check `user_id` themselves, as `requireRecipe` does.
    return visibility === 'public';
  }

  // The table gets the same sharing rule that `requireRecipe` applies, so a change to
  // `isSharedWith` affects both.
  const recipeTable = tables.add<Recipe>({
    name: 'recipes',
    owner: 'user_id',
    isPublic: isSharedWith,
    readOnly: [
      'id',
      'slug',
      'use_count',
      'uses_7d',
      'trending_score',
      'avg_rating',
      'rating_count',
      'fork_count',
    ],
    references: [{ column: 'user_id', table: 'profiles' }],
    newRow: newRecipe,
  });

  return {
    recipes: recipeTable,
    isSharedWith,
    favorites: tables.add({
      name: 'recipe_favorites',
      owner: 'user_id',
      unique: [['recipe_id', 'user_id']],
      references: [{ column: 'recipe_id', table: 'recipes' }],
      newRow: () => ({ recipe_id: '', user_id: '', created_at: now() }),
    }),
    runs: tables.add({
      name: 'recipe_runs',
      owner: 'user_id',
      newRow: () => ({ recipe_id: '', user_id: '', last_used_at: now() }),
    }),
    // Finds a recipe that the user owns or that is shared with them. For example, another user's
    // team recipe is found only by members of that team, while the owner finds it with any
    // visibility. An undefined `userId` equals no row's owner, so only public recipes remain.
    requireRecipe(id: unknown, userId: string | undefined) {
      const recipe = recipeTable.find(
        (row) => row.id === id && (row.user_id === userId || isSharedWith(row, userId)),
      );
      // A recipe that exists but isn't shared gets the same error as an unknown id, so the
      // response doesn't reveal that it exists.
      if (!recipe) throw new ServiceError(404, 'NOT_FOUND', 'There is no such recipe');
      return recipe;
    },
  };
});
