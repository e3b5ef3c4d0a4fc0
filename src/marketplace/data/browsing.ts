/*
 * Models what the marketplace lists as one immutable value, `Browsing`: a tab, a scope and a
 * separate set of filters for each tab. The `with…` functions return changed copies, and
 * `describeFilters` turns the current tab's filters into labelled options, the chosen ones and a
 * summary. Filters count as active when they differ from `DEFAULT_BROWSING`, which is also what a
 * reset restores.
 */
import { getContextVocabulary } from '@/contexts/contextVocabulary.copy';
import { CONTEXT_CATEGORIES } from '@/contexts/data/contextRecord';
import { getMarketplaceCopy } from '@/marketplace/marketplace.copy';
import { getMarketplaceCardTexts } from '@/marketplace/marketplaceCards.copy';
import { getMarketplaceMobileCopy } from '@/marketplace/marketplaceMobile.copy';

export const MARKETPLACE_TABS = ['recipes', 'contexts', 'artifacts'] as const;
export type MarketplaceTab = (typeof MARKETPLACE_TABS)[number];
export type MarketplaceScope = 'public' | 'favorites' | 'enterprise';

const RECIPE_CATEGORIES = [
  'writing',
  'coding',
  'analysis',
  'learning',
  'business',
  'creative',
  'productivity',
  'email',
  'automation',
  'research',
] as const;

/**
 * The order is that of the options in the sheet, and the first one needn't be the default: recipes
 * start with "trending". The types of `Filters` follow from these lists, and each value needs a
 * label in the marketplace copy.
 */
const SORTS = {
  recipes: ['most_used', 'trending', 'newest'],
  contexts: ['popular', 'trending', 'newest', 'rating'],
  artifacts: ['trending', 'newest', 'popular'],
} as const;

export type FilterName = 'sort' | 'type' | 'category';

/** Without a category, all are listed. */
type Filters = {
  recipes: { sort: (typeof SORTS.recipes)[number]; category?: string; type: 'all' | 'prompt' | 'agent' };
  contexts: { sort: (typeof SORTS.contexts)[number]; category?: string };
  artifacts: { sort: (typeof SORTS.artifacts)[number] };
};

/** "enterprise" lists what the user's organisation shares. */
export type Browsing = { tab: MarketplaceTab; scope: MarketplaceScope; filters: Filters };

/**
 * Serves as the starting state, the target of a reset and the yardstick for active filters, so a
 * new default here changes all three.
 */
export const DEFAULT_BROWSING: Browsing = {
  tab: 'recipes',
  scope: 'public',
  filters: {
    recipes: { sort: 'trending', type: 'all' },
    contexts: { sort: 'popular' },
    artifacts: { sort: 'trending' },
  },
};

/** Artifacts can't be favourites, so "favorites" becomes "public" for them. */
export const withTab = (browsing: Browsing, tab: MarketplaceTab): Browsing => ({
  ...browsing,
  tab,
  scope: tab === 'artifacts' && browsing.scope === 'favorites' ? 'public' : browsing.scope,
});

/**
 * Replaces the filters of the current tab only. The other tabs keep theirs, which is why a choice
 * is still there after switching away and back.
 */
const withTabFilters = (browsing: Browsing, tabFilters: object): Browsing => ({
  ...browsing,
  filters: { ...browsing.filters, [browsing.tab]: tabFilters },
});

/**
 * `name` should be one that `describeFilters` offers for the current tab. A value of undefined
 * stays as a key, but it compares equal to a default without that key, so the filter counts as not
 * set.
 */
export const withFilter = (browsing: Browsing, name: FilterName, value: string | undefined) =>
  withTabFilters(browsing, { ...browsing.filters[browsing.tab], [name]: value });

/**
 * Tab and scope stay as they are. For recipes the sort returns to "trending", the type to "all",
 * and the category disappears.
 */
export const withoutFilters = (browsing: Browsing) =>
  withTabFilters(browsing, DEFAULT_BROWSING.filters[browsing.tab]);

type Option = { value: string | undefined; label: string };

/**
 * Each filter name gets a list, and an empty one means that the tab lacks this filter.
 * `describeFilters` relies on that to leave it out.
 */
function optionsOf(tab: MarketplaceTab, locale: string): Record<FilterName, Option[]> {
  const { sort, all } = getMarketplaceCopy(locale);
  const { allTypes, prompts, agents } = getMarketplaceMobileCopy(locale);
  // The first option has the value undefined, so it is the one found as chosen when no category is
  // set.
  const categories = <Key extends string>(keys: readonly Key[], labels: Record<Key, string>) => [
    { value: undefined, label: all },
    ...keys.map((value) => ({ value, label: labels[value] })),
  ];
  const types = [
    { value: 'all', label: allTypes },
    { value: 'prompt', label: prompts },
    { value: 'agent', label: agents },
  ];
  return {
    // "most_used" and "popular" have the same label.
    sort: SORTS[tab].map((value) => ({ value, label: sort[value === 'most_used' ? 'popular' : value] })),
    type: tab === 'recipes' ? types : [],
    category: {
      recipes: categories(RECIPE_CATEGORIES, getMarketplaceCardTexts(locale).recipeCategories),
      contexts: categories(CONTEXT_CATEGORIES, getContextVocabulary(locale).categories),
      artifacts: [],
    }[tab],
  };
}

export type ShownFilters = ReturnType<typeof describeFilters>;

/** For the filter sheet, and the summary above the list. */
export function describeFilters({ tab, filters }: Browsing, locale: string) {
  const options = optionsOf(tab, locale);
  // Widened to a common type so that any filter name can be read on any tab. Where a tab lacks a
  // filter, both sides are undefined and it never counts as set.
  const [values, defaults]: Partial<Record<FilterName, string>>[] = [
    filters[tab],
    DEFAULT_BROWSING.filters[tab],
  ];
  // `chosen` is undefined if no option has the current value, so readers have to allow for a
  // missing label.
  const describe = (name: FilterName) => ({
    name,
    options: options[name],
    chosen: options[name].find(({ value }) => value === values?.[name]),
    isSet: values?.[name] !== defaults?.[name],
  });
  const [sort, type, category] = [describe('sort'), describe('type'), describe('category')];
  // The summary starts with the sort, even the default one, and adds category and type only if
  // set. Recipes with "most_used", "agent" and "coding" give Popular, Coding, Agents; untouched
  // artifacts give just Trending and aren't active. The sheet instead offers the type before the
  // category.
  return {
    offered: [sort, type, category].filter((filter) => filter.options.length > 0),
    areActive: sort.isSet || type.isSet || category.isSet,
    summary: [sort, ...[category, type].filter(({ isSet }) => isSet)].flatMap(
      ({ chosen }) => chosen?.label ?? [],
    ),
  };
}
