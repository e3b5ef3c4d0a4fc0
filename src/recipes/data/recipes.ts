/*
 * Loads recipes from the database, as lists, single recipes or short rows for a home screen, and
 * wraps most of these requests in React Query hooks. Lists start from one shared query builder, to
 * which each caller adds its own order and limit. Rows are then parsed into records, and the full
 * lists and single recipes also get missing authors from a second request. Apart from that author
 * lookup, a failed request is thrown, so that React Query sees it as a failure.
 */
import { useQuery } from '@tanstack/react-query';
import { NotAuthenticatedError } from '@/services/fetchAsUser';
import { searchFilter } from '@/services/normalizeForSearch';
import { asRecord, asRecords } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { getCurrentSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { storedCategories } from './recipeLabels';
import { RECIPE_COLUMNS, type RecipeRecord, readAuthor, readRecipe } from './recipeRecord';

/** Which recipes to load. A recipe is a stored prompt with variables that the user fills in. */
export type RecipeFilters = {
  /**
   * "mine" and "favorites" select by owner and by star, whatever the recipe's own visibility is.
   * The other two are compared with the stored visibility.
   */
  visibility?: 'mine' | 'favorites' | 'public' | 'private';
  category?: string;
  search?: string;
  /**
   * Zero counts as not set, here and for `offset`.
   */
  limit?: number;
  offset?: number;
};

type Options = { enabled?: boolean };

export const PAGE_SIZE = 20;

// React Query already retries these queries, so they set `retry(false)`, or a failure would take twenty seconds.

/** The caller adds the order and the limit. */
export function selectRecipes({ visibility, category, search = '' }: RecipeFilters, userId: string) {
  // The filter methods change the query in place, so their results can be dropped. This function
  // must not become async: a query is thenable, so returning it from an async function would send
  // it before the caller has added the order.
  const query = supabase.from('recipes').select(RECIPE_COLUMNS).retry(false);
  // "private" passes both this line and the next, which leaves the user's own private recipes.
  if (visibility === 'mine' || visibility === 'private') query.eq('user_id', userId);
  if (visibility === 'public' || visibility === 'private') query.eq('visibility', visibility);
  // For a joined table, this condition keeps only the recipes that have a matching row in it.
  if (visibility === 'favorites') query.not('recipe_favorites', 'is', null);
  // One category can be stored under several names, so this compares with a list.
  if (category) query.in('category', storedCategories(category));
  if (search.trim()) query.or(searchFilter(search.trim(), 'title', 'description'));
  return query;
}

/** Reads the second table only if the first fails. */
async function fetchAuthors(ids: string[]) {
  // A successful but empty answer from the first table also ends the search.
  for (const table of ['public_profiles', 'profiles']) {
    const { data, error } = await supabase
      .from(table)
      .select('id, display_name, avatar_url')
      .in('id', ids)
      .retry(false);
    if (data && !error) return asRecords(data, readAuthor);
  }
  // Without authors the recipes are still usable, so a failure of both tables is not thrown.
  return [];
}

/** Adds the authors of other users' recipes, which the database leaves out. Never rejects. */
export async function backfillRecipeAuthors(recipes: RecipeRecord[]): Promise<RecipeRecord[]> {
  // The set asks for each author once, however many recipes they wrote. Recipes that have an
  // author, or no user id, need no lookup.
  const ids = new Set(recipes.flatMap(({ author, user_id }) => (!author && user_id ? [user_id] : [])));
  if (ids.size === 0) return recipes;
  const authors = await fetchAuthors([...ids]);
  return recipes.map((recipe) => ({
    ...recipe,
    author: recipe.author ?? authors.find(({ id }) => id === recipe.user_id) ?? null,
  }));
}

/**
 * For requests that make no sense without a user. It throws before anything is sent.
 */
export async function requireUserId() {
  const userId = (await getCurrentSession())?.user.id;
  if (!userId) throw new NotAuthenticatedError();
  return userId;
}

export async function fetchRecipes(filters: RecipeFilters) {
  const userId = await requireUserId();
  const { limit, offset } = filters;
  const query = selectRecipes(filters, userId).order('use_count', { ascending: false });
  // Both ends of a range are included: an offset of 20 with a limit of 20 asks for rows 20 to 39.
  // An offset without a limit gets a page of `PAGE_SIZE`.
  if (offset) query.range(offset, offset + (limit || PAGE_SIZE) - 1);
  else if (limit) query.limit(limit);

  const { data, error } = await query;
  // Supabase resolves with the error instead of rejecting, so it has to be thrown here.
  if (error) throw new Error(error.message);
  return backfillRecipeAuthors(asRecords(data, readRecipe));
}

/** Returns the most used recipes first. */
export const useRecipes = (filters: RecipeFilters = {}, { enabled = true }: Options = {}) =>
  useQuery({ queryKey: queryKeys.recipes.list(filters), queryFn: () => fetchRecipes(filters), enabled });

export const useFavoriteRecipes = (options?: Options) => useRecipes({ visibility: 'favorites' }, options);

/**
 * Unlike the lists, this also sends its request without a session. `single` turns a missing recipe
 * into an error, so an unknown id rejects.
 */
export async function fetchRecipe(id: string): Promise<RecipeRecord> {
  const userId = (await getCurrentSession())?.user.id;
  const { data, error } = await supabase
    .from('recipes')
    .select(RECIPE_COLUMNS)
    .eq('id', id)
    .retry(false)
    .single();
  if (error) throw error;
  const row = asRecord(data);
  const starredBy = asRecords(row.recipe_favorites, ({ user_id }) => user_id);
  // The star counts only if this user's id is among those who starred the recipe.
  const recipe = { ...readRecipe(row), is_favorite: starredBy.includes(userId) };
  return (await backfillRecipeAuthors([recipe]))[0] ?? recipe;
}

export const useRecipe = (id: string | null | undefined) =>
  useQuery({
    queryKey: queryKeys.recipes.detail(id ?? ''),
    // `enabled` keeps the query from starting by itself while there is no id.
    queryFn: () => fetchRecipe(id ?? ''),
    enabled: !!id,
  });

/** Returns the user's newest recipe with this title and prompt, created at `earliest` or later. */
export async function findOwnRecipe({ title, prompt_template }: Record<string, unknown>, earliest: number) {
  // The prompt is compared below, among the 20 newest recipes with this title. An older match is
  // not found.
  const { data, error } = await selectRecipes({ visibility: 'mine' }, await requireUserId())
    .eq('title', title)
    .order('created_at', { ascending: false })
    .limit(20);
  if (error) throw new Error(error.message);
  // Without a creation date, `Date.parse` gives NaN, which fails the comparison, so such a recipe
  // never matches.
  return asRecords(data, readRecipe).find(
    (recipe) => recipe.prompt_template === prompt_template && Date.parse(recipe.created_at ?? '') >= earliest,
  );
}

/**
 * Needs no user id and doesn't look up authors.
 */
async function fetchHomeRecipes(limit: number, agenticOnly: boolean) {
  const query = supabase
    .from('recipes')
    .select('id, title, description, icon, color, category, use_count, cover_image_url, is_agentic')
    .eq('visibility', 'public')
    .retry(false);
  if (agenticOnly) query.eq('is_agentic', true);
  const { data, error } = await query.order('use_count', { ascending: false }).limit(limit);
  if (error) throw new Error(error.message);
  return asRecords(data, readRecipe);
}

/** The most used public recipes, with only the columns of a row. */
export const useHomeRecipes = (limit: number, agenticOnly: boolean, { enabled = true }: Options = {}) =>
  useQuery({
    queryKey: [...queryKeys.recipes.all, 'home', limit, agenticOnly],
    // Both arguments are part of the key, so each combination is cached separately.
    queryFn: () => fetchHomeRecipes(limit, agenticOnly),
    enabled,
  });

/**
 * Keeps the first recipe with each id. Duplicates go before the cut: from a, a, b, a count of 2
 * gives a and b, not just a.
 */
export const firstDistinct = (recipes: RecipeRecord[], count: number) =>
  recipes.filter(({ id }, index) => recipes.findIndex((other) => other.id === id) === index).slice(0, count);
