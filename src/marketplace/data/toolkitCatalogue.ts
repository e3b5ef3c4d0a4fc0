/*
 * Loads the toolkit catalogue page by page and turns it into rows and category choices.
 * `useToolsMarketplace` holds the search text and the category, puts both into the query key, and
 * merges the fetched pages into one list. `markAsDisconnected` edits those same cached pages
 * without a request. `toolCategoryOptions` takes tabs and toolkits in the form that the hook
 * returns, and gives each category a label in the user's language.
 */
import { type InfiniteData, keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { getIosChatSurfacesCopy } from '@/i18n/chatSurfaces.copy';
import { getConnectedAppsCopy } from '@/marketplace/connectedApps.copy';
import { asOneOf, lookUp } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { useDebounced } from '@/ui/hooks/useDebounced';
import { type AgentToolkit, fetchToolkits, type ToolkitPage } from './agentConnections';

/**
 * The hook's query keys start with this, so it alone matches the cached lists of all searches and
 * categories.
 */
export const TOOLKITS_KEY = ['agent-toolkits'];
const PAGE_SIZE = 24;

/**
 * Keeps the first toolkit with each slug, since a toolkit can move to a later page between two
 * requests. `seen.add` returns the set, which is truthy, so a new slug passes: pages [a, b] and
 * [b, c] give a, b, c.
 */
function mergePages(pages: ToolkitPage[]) {
  const seen = new Set<string>();
  return pages.flatMap(({ toolkits }) => toolkits).filter(({ slug }) => !seen.has(slug) && seen.add(slug));
}

export function markAsDisconnected(slug: string) {
  const disconnect = (toolkit: AgentToolkit) =>
    toolkit.slug === slug
      ? { ...toolkit, isConnected: false, isPending: false, connectedAccountId: null }
      : toolkit;
  // A query that has no data yet yields undefined here, which leaves it as it is.
  queryClient.setQueriesData<InfiniteData<ToolkitPage>>(
    { queryKey: TOOLKITS_KEY },
    (data) =>
      data && {
        ...data,
        pages: data.pages.map((page) => ({ ...page, toolkits: page.toolkits.map(disconnect) })),
      },
  );
}

/** While another search or category loads, the previous rows stay. */
export function useToolsMarketplace() {
  const [searchQuery, setSearchQuery] = useState('');
  const [category, setCategory] = useState('all');
  // Trimmed after the delay, so a space typed at the end doesn't change the query key.
  const search = useDebounced(searchQuery, 250).trim();
  const query = useInfiniteQuery({
    queryKey: [...TOOLKITS_KEY, search, category, PAGE_SIZE],
    queryFn: ({ pageParam }) => fetchToolkits({ page: pageParam, pageSize: PAGE_SIZE, search, category }),
    initialPageParam: 1,
    // Null means that there are no more pages.
    getNextPageParam: ({ hasMore, page }) => (hasMore ? page + 1 : null),
    staleTime: 120_000,
    gcTime: 600_000,
    placeholderData: keepPreviousData,
  });

  // Lags behind the search and category while the rows are still those of the previous ones.
  const wantedKey = `${search}|${category}`;
  const [listResetKey, setListResetKey] = useState(wantedKey);
  // Sets state during rendering, so React renders again at once. The comparison prevents a loop.
  if (!query.isPlaceholderData && listResetKey !== wantedKey) setListResetKey(wantedKey);

  // Empty until the first page arrives. The tabs and the total are read from that page alone.
  const pages = query.data?.pages ?? [];
  return {
    query,
    toolkits: mergePages(pages),
    categoryTabs: pages[0]?.categoryTabs ?? [],
    totalCount: pages[0]?.total ?? 0,
    /** Changes once the rows of another search or category are on screen. The list then starts at the top. */
    listResetKey,
    searchQuery,
    setSearchQuery,
    activeCategory: category,
    setActiveCategory: setCategory,
  };
}

const DEFAULT_CATEGORIES = [
  'productivity',
  'communication',
  'developer-tools',
  'project-management',
  'storage',
  'crm',
  'social',
  'design',
  'support',
  'finance',
  'other',
];

/** `getIosChatSurfacesCopy` has the labels of these categories. */
const SHARED_CATEGORIES = [
  'other',
  'ai-automation',
  'business-commerce',
  'content-files',
  'education',
  'health',
  'it-development',
  'lifestyle',
  'marketing',
  'media-entertainment',
  'sales-support',
  'utilities',
  'web-apps',
  'data-science',
  'security',
] as const;

export function toolCategoryOptions(
  tabs: ToolkitPage['categoryTabs'],
  toolkits: Pick<AgentToolkit, 'categories'>[],
  locale: string,
) {
  // Takes the first label that isn't empty. If there is none, "developer-tools" becomes "developer
  // tools".
  function labelOf(id: string) {
    const shared = asOneOf(SHARED_CATEGORIES, id);
    return (
      lookUp(getConnectedAppsCopy(locale).marketplace.categoryLabels, id) ||
      (shared && getIosChatSurfacesCopy(locale).text(`category.${shared}`)) ||
      tabs.find((tab) => tab.id === id)?.label ||
      id.replaceAll('-', ' ')
    );
  }
  // A single tab offers no choice, so the default categories replace it.
  const offered = tabs.length > 1 ? tabs.map(({ id }) => id) : DEFAULT_CATEGORIES;
  const ids = new Set(['all', ...offered, ...toolkits.flatMap(({ categories }) => categories)]);
  return [...ids].filter(Boolean).map((value) => ({ value, label: labelOf(value) }));
}
