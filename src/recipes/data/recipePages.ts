/*
 * Loads stored recipes from the backend page by page, for lists that fetch more as the user
 * scrolls. `fetchRecipePage` turns the filters into one ordered query and reads its rows into
 * records. The hook feeds each page's `nextCursor` back in as the next offset, and the flattening
 * helper joins the loaded pages into one list.
 */
import { keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import { asRecords, lookUp } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { getCurrentSession } from '@/services/session/session';
import { joinPages } from '@/ui/list/listSource';
import { type RecipeRecord, readRecipe } from './recipeRecord';
import { backfillRecipeAuthors, PAGE_SIZE, type RecipeFilters, selectRecipes } from './recipes';

/** Which recipes (stored prompts with variables) to load, page by page. */
export type PagedRecipeFilters = Omit<RecipeFilters, 'limit' | 'offset'> & {
  /**
   * A missing or unknown order counts as "trending".
   */
  sortBy?: 'trending' | 'newest' | 'most_used';
  /** Recipes that others have shared with the user's teams or enterprise, whatever the `visibility`. */
  scope?: 'shared_with_me';
  recipeType?: 'all' | 'prompt' | 'agent';
};

/**
 * Null stands for the start when it is the first page parameter, and for the end when a page
 * returns it.
 */
type Cursor = { offset: number } | null;

export type RecipePage = { data: RecipeRecord[]; nextCursor: Cursor; hasMore: boolean };

const ORDERS = {
  trending: ['trending_score', 'uses_7d', 'use_count'],
  newest: ['created_at'],
  most_used: ['use_count'],
};

export async function fetchRecipePage(filters: PagedRecipeFilters, offset = 0): Promise<RecipePage> {
  const { scope, sortBy, recipeType } = filters;
  const isShared = scope === 'shared_with_me';
  const userId = (await getCurrentSession())?.user.id;
  const needsUser = isShared || filters.visibility === 'mine' || filters.visibility === 'private';
  // Without a session, filters that depend on the user give an empty last page, not an error.
  if (!userId && needsUser) return { data: [], nextCursor: null, hasMore: false };

  const query = selectRecipes(isShared ? { ...filters, visibility: undefined } : filters, userId ?? '');
  // The results of these calls are dropped: the query builder changes itself, so the conditions
  // still apply.
  if (isShared) query.in('visibility', ['enterprise', 'team']).neq('user_id', userId);
  if (recipeType === 'prompt' || recipeType === 'agent') query.eq('is_agentic', recipeType === 'agent');
  // The unique `id` comes last to settle ties. Otherwise recipes with equal counts could change
  // places between two requests, and be repeated or skipped.
  for (const column of [...(lookUp(ORDERS, sortBy) ?? ORDERS.trending), 'id']) {
    query.order(column, { ascending: false, nullsFirst: false });
  }

  // Fetches one row more than a page has, to know whether there are more.
  const { data, error } = await query.range(offset, offset + PAGE_SIZE);
  if (error) throw new Error(error.message);
  const rows = asRecords(data, readRecipe);
  const hasMore = rows.length > PAGE_SIZE;
  // The extra row is cut off here and becomes the first row of the next page.
  return {
    data: await backfillRecipeAuthors(rows.slice(0, PAGE_SIZE)),
    nextCursor: hasMore ? { offset: offset + PAGE_SIZE } : null,
    hasMore,
  };
}

/** Shows the pages of the previous filters until the new ones have loaded. */
export const useInfiniteRecipes = (filters: PagedRecipeFilters = {}, { enabled = true } = {}) =>
  useInfiniteQuery({
    queryKey: queryKeys.recipes.infinite(filters),
    queryFn: ({ pageParam }) => fetchRecipePage(filters, pageParam?.offset),
    initialPageParam: null as Cursor,
    getNextPageParam: (page) => page.nextCursor,
    placeholderData: keepPreviousData,
    enabled,
  });

export const flattenInfiniteRecipes = (data: { pages: RecipePage[] } | undefined) =>
  joinPages(data, (page) => page.data);
