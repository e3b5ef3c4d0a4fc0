/*
 * Turns the recipes, contexts or artifacts of the current tab into rows of one common type. All
 * three query hooks run on each render, as React requires, but only the one of the current tab is
 * enabled. The result pairs that tab's query with its rows, so a list can show the rows and load
 * more from the same source.
 */
import {
  type CommunityContext,
  flattenCommunityContexts,
  useInfiniteCommunityContexts,
} from '@/contexts/data/communityContexts';
import {
  flattenPublicArtifacts,
  type PublishedArtifact,
  useInfinitePublicArtifacts,
} from '@/library/data/publishedArtifacts';
import { flattenInfiniteRecipes, useInfiniteRecipes } from '@/recipes/data/recipePages';
import type { RecipeRecord } from '@/recipes/data/recipeRecord';
import { shorten } from '@/services/shorten';
import type { Browsing } from './browsing';

/**
 * `kind` tells which record a row holds. An id is only meant to be unique within its kind.
 */
export type MarketplaceListRow =
  | { kind: 'recipe'; id: string; recipe: RecipeRecord }
  | { kind: 'context'; id: string; context: CommunityContext }
  | { kind: 'artifact'; id: string; artifact: PublishedArtifact };

/** Longer than any card can show. Other users write these texts, and a very long one would block the app. */
const MAX_CARD_TEXT_LENGTH = 400;
const shortenForCard = (text: string) => shorten(text, MAX_CARD_TEXT_LENGTH);
/**
 * Null and an empty text pass through unchanged.
 */
const shortenIfPresent = (text: string | null) => text && shortenForCard(text);

/** Fetches only the list of the current tab. */
export function useMarketplaceList({ tab, scope, filters }: Browsing, searchTerm: string) {
  const sharedScope = scope === 'enterprise' ? ('shared_with_me' as const) : undefined;
  // Only the current tab gets the search term, so typing doesn't change the parameters of the
  // other two. An empty term becomes undefined.
  const searchTermFor = (name: Browsing['tab']) => (tab === name && searchTerm) || undefined;

  // Recipes take the scope as their visibility, except for "enterprise", which goes into the
  // separate `scope` parameter.
  const recipes = useInfiniteRecipes(
    {
      sortBy: filters.recipes.sort,
      category: filters.recipes.category,
      recipeType: filters.recipes.type,
      visibility: scope === 'enterprise' ? undefined : scope,
      scope: sharedScope,
      search: searchTermFor('recipes'),
    },
    { enabled: tab === 'recipes' },
  );
  const contexts = useInfiniteCommunityContexts(
    {
      ...filters.contexts,
      scope: sharedScope,
      favorites: scope === 'favorites' || undefined,
      search: searchTermFor('contexts'),
    },
    { enabled: tab === 'contexts' },
  );
  const artifacts = useInfinitePublicArtifacts(
    { ...filters.artifacts, scope: sharedScope, search: searchTermFor('artifacts') },
    { enabled: tab === 'artifacts' },
  );

  // These are functions so that only the current tab's rows are built and shortened.
  const rowsOf: Record<Browsing['tab'], () => MarketplaceListRow[]> = {
    // Copies each recipe, as the cached one must keep its full texts.
    recipes: () =>
      flattenInfiniteRecipes(recipes.data).map((recipe) => ({
        kind: 'recipe',
        id: recipe.id,
        recipe: {
          ...recipe,
          title: shortenForCard(recipe.title),
          description: shortenIfPresent(recipe.description),
        },
      })),
    contexts: () =>
      flattenCommunityContexts(contexts.data).map((context) => ({
        kind: 'context',
        id: context.id,
        context: {
          ...context,
          name: shortenForCard(context.name),
          tagline: shortenIfPresent(context.tagline),
          description: shortenIfPresent(context.description),
        },
      })),
    // An artifact is identified by its token.
    artifacts: () =>
      flattenPublicArtifacts(artifacts.data).map((artifact) => ({
        kind: 'artifact',
        id: artifact.token,
        artifact: { ...artifact, title: shortenForCard(artifact.title) },
      })),
  };
  return { query: { recipes, contexts, artifacts }[tab], rows: rowsOf[tab]() };
}
