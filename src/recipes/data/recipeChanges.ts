/*
 * Creates, updates, deletes and stars recipes, and keeps the query cache in step with them. Writes
 * go either to the service or straight to the database table, mostly wrapped so that a lost
 * response can be followed by another try. Stars and visibility show at once and are rolled back
 * on failure, while the other changes appear after the write has succeeded. Each hook finally
 * invalidates the shared recipe key, so that lists and details are fetched again.
 */
import { type InfiniteData, useMutation } from '@tanstack/react-query';
import { currentIosUiText } from '@/i18n/uiText';
import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { cacheEdit, editOptimistically, optimistically } from '@/services/optimistic';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { showChange, showNewIn } from '@/services/showChange';
import { recipeWrites } from '../recipeWrites.copy';
import type { RecipePage } from './recipePages';
import { type RecipeRecord, type RecipeVisibility, readRecipe } from './recipeRecord';
import { findOwnRecipe, requireUserId } from './recipes';
import { type RecipeFields, sanitizeRecipeData } from './sanitizeRecipeData';

const { all: allKey, detail: detailKey } = queryKeys.recipes;

/**
 * `void` drops the promise, so a mutation doesn't stay pending until the refetch is done.
 */
const refreshRecipes = () => void queryClient.invalidateQueries({ queryKey: allKey });

/**
 * The title and prompt identify an attempt. Trying again with the same two, even with other tags,
 * continues the earlier attempt instead of adding a second recipe.
 */
async function createRecipe(fields: RecipeFields): Promise<RecipeRecord> {
  const { enterprise_id, team_id, ...recipe } = sanitizeRecipeData(fields);
  const fallbackMessage = currentIosUiText(recipeWrites, 'Failed to create recipe');
  const body = {
    ...recipe,
    enterprise_id: (recipe.visibility === 'enterprise' && enterprise_id) || undefined,
    team_id: (recipe.visibility === 'team' && team_id) || undefined,
  };

  // If a response is lost, the last function finds the recipe that was created, and updates it.
  return makeOnceAcrossRestarts(
    `recipe ${JSON.stringify([fields.title, fields.prompt_template])}`,
    async () => {
      const response = await callApi(apiPath`recipes`, { body, fallbackMessage });
      const created = readRecipe(asRecord(response.recipe));
      // Without this check, the editor would report a success and delete its draft.
      if (!created.id) throw new Error(fallbackMessage);
      return created;
    },
    async (earliest) => {
      // Without a match, the empty result is passed on. With one, the fields of this attempt are
      // written over it.
      const existing = await findOwnRecipe(body, earliest);
      // The user may have changed other fields before trying again.
      return existing && updateRecipe({ recipeId: existing.id, updates: body });
    },
  );
}

export const useCreateRecipe = () =>
  useMutation({
    mutationFn: createRecipe,
    onSuccess(recipe) {
      // Puts the recipe into the user's own list at once, before the refetch started below has
      // answered.
      showNewIn(
        queryKeys.recipes.infinite({ visibility: 'mine' }),
        (data) => ({ pages: [{ data }] }),
        recipe,
      );
      refreshRecipes();
    },
  });

const patchRecipe = (
  recipeId: string,
  body: object,
  failure: `Failed to update ${'recipe' | 'visibility'}`,
) =>
  makeSure(() =>
    callApi(apiPath`recipes/${recipeId}`, {
      method: 'PATCH',
      body,
      fallbackMessage: currentIosUiText(recipeWrites, failure),
    }),
  );

type RecipeUpdate = { recipeId: string; updates: RecipeFields };

/**
 * The service checks new prompts, and sharing with a team or an enterprise. Other changes go directly to the database.
 */
function needsService({ recipeId, updates }: RecipeUpdate) {
  const { visibility, enterprise_id, team_id, prompt_template } = updates;
  // If the recipe isn't cached, this is undefined and any prompt text counts as new, which leads
  // to the service.
  const cachedPrompt = queryClient.getQueryData<RecipeRecord>(detailKey(recipeId))?.prompt_template;
  // A title alone goes to the database, and so do two null ids. One id that isn't null is enough
  // to need the service.
  return (
    visibility === 'enterprise' ||
    visibility === 'team' ||
    (enterprise_id ?? team_id ?? null) !== null ||
    (typeof prompt_template === 'string' && prompt_template !== cachedPrompt)
  );
}

async function storeUpdate(update: RecipeUpdate) {
  const { recipeId, updates } = update;
  if (needsService(update)) {
    const response = await patchRecipe(recipeId, updates, 'Failed to update recipe');
    // Accepts the recipe wrapped in `recipe` or as the response itself.
    return asRecord(response.recipe ?? response);
  }
  const changes = sanitizeRecipeData(updates);
  // Setting the same values again gives the same row, so this write can be repeated.
  return makeSure(async () => {
    // `single` turns an update that returns no row into an error. Otherwise it would pass for a
    // success.
    const { data, error } = await supabase
      .from('recipes')
      .update(changes)
      .eq('id', recipeId)
      .select()
      .single();
    if (!error) return asRecord(data);
    console.error('[useUpdateRecipe] Supabase error:', error);
    throw error;
  });
}

async function updateRecipe(update: RecipeUpdate): Promise<RecipeRecord> {
  const row = await storeUpdate(update);
  // Read after the write, so that a star changed in the meantime isn't lost.
  const cached = queryClient.getQueryData<RecipeRecord>(detailKey(update.recipeId));
  // Later spreads win: the stored row replaces cached fields, and the cache fills in columns that
  // the row lacks.
  return {
    ...readRecipe({ id: update.recipeId, ...cached, ...row }),
    // The updated row lacks these.
    is_favorite: cached?.is_favorite ?? false,
    author: cached?.author ?? null,
  };
}

export const useUpdateRecipe = () =>
  useMutation({
    mutationFn: updateRecipe,
    onSuccess(recipe, { updates }) {
      // Messages that were sent with the recipe have its id too, but their `variables` are the values that were entered.
      const changes = Object.entries(recipe).filter(([name]) => name in updates && name !== 'variables');
      // Shows just the fields that were part of the update. New variables reach the detail through
      // the next line instead, which stores the whole recipe.
      showChange(recipe.id, Object.fromEntries(changes));
      queryClient.setQueryData(detailKey(recipe.id), recipe);
      refreshRecipes();
    },
  });

export const useDeleteRecipe = () =>
  useMutation({
    // Deleting a row that is already gone is no error, so a repeated deletion succeeds. The id is
    // returned because `onSuccess` needs it.
    mutationFn: (recipeId: string) =>
      makeSure(async () => {
        const { error } = await supabase.from('recipes').delete().eq('id', recipeId);
        if (error) throw error;
        return recipeId;
      }),
    onSuccess(recipeId) {
      showChange(recipeId, null);
      // Otherwise, the refresh would fetch the deleted recipe again.
      queryClient.removeQueries({ queryKey: detailKey(recipeId) });
      refreshRecipes();
    },
  });

type FavoriteChange = { recipeId: string; isFavorite: boolean };

/**
 * PostgreSQL's code for a unique violation. The star is then already stored, which is what was
 * asked for.
 */
const ROW_EXISTS = '23505';

const storeFavorite = (change: FavoriteChange) =>
  makeSure(async () => {
    // The user's id is part of the row, so that removing a star matches this user's row and not
    // those of others.
    const row = { recipe_id: change.recipeId, user_id: await requireUserId() };
    const favorites = supabase.from('recipe_favorites');
    const { error } = await (change.isFavorite ? favorites.insert(row) : favorites.delete().match(row));
    if (error && error.code !== ROW_EXISTS) throw error;
    return change;
  });

/**
 * Describes the star's change for the detail, the plain lists and the paged lists, which each nest
 * their recipes differently. Recipes with another id are returned as the same object.
 */
function favoriteEdits({ recipeId, isFavorite }: FavoriteChange) {
  const withFavorite = (recipe: RecipeRecord) =>
    recipe.id === recipeId ? { ...recipe, is_favorite: isFavorite } : recipe;
  return [
    cacheEdit(detailKey(recipeId), withFavorite),
    cacheEdit<RecipeRecord[]>(queryKeys.recipes.list(), (recipes) => recipes.map(withFavorite)),
    cacheEdit<InfiniteData<RecipePage>>(queryKeys.recipes.infinite({}), (paged) => ({
      ...paged,
      pages: paged.pages.map((page) => ({ ...page, data: page.data.map(withFavorite) })),
    })),
  ];
}

export const useToggleFavorite = () =>
  useMutation({
    mutationFn: storeFavorite,
    // What this returns is handed to `onError` as its third argument, and there serves as the
    // rollback.
    onMutate: (change) => editOptimistically(favoriteEdits(change)),
    // The edits above cover the recipe queries. This passes the stored star on by the recipe's id.
    onSuccess: ({ recipeId, isFavorite }) => showChange(recipeId, { is_favorite: isFavorite }),
    // There is no rollback if `onMutate` itself failed, hence the optional call.
    onError: (_error, _change, rollBack) => rollBack?.(),
    onSettled: refreshRecipes,
  });

export type VisibilityChange = {
  recipeId: string;
  visibility: RecipeVisibility;
  enterprise_id?: string | null;
  team_id?: string | null;
};

function storeVisibility({ recipeId, visibility, enterprise_id = null, team_id = null }: VisibilityChange) {
  // Sends just the id that belongs to the visibility: "team" with both ids given sends `team_id`
  // alone, and "private" sends neither. A missing id is sent as null.
  const audience = visibility === 'team' ? { team_id } : visibility === 'enterprise' ? { enterprise_id } : {};
  return patchRecipe(recipeId, { visibility, ...audience }, 'Failed to update visibility');
}

/**
 * The optimistic edit touches the detail alone. Lists show the new visibility after the refresh.
 */
export const useUpdateRecipeVisibility = () =>
  useMutation({
    mutationFn: storeVisibility,
    ...optimistically(({ recipeId, visibility, team_id = null }: VisibilityChange) => [
      cacheEdit<RecipeRecord>(detailKey(recipeId), (recipe) => ({ ...recipe, visibility, team_id })),
    ]),
    onSuccess: refreshRecipes,
  });
