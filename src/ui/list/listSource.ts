/** Where a list's rows come from. The result of `useQuery` or `useInfiniteQuery` fits as it is. */
export type ListSource = {
  /** Whether the first rows are still being loaded. */
  isLoading: boolean;
  isError: boolean;
  error?: unknown;
  /** Whether anything is being fetched, even for a refresh. */
  isFetching?: boolean;
  /** Whether the rows belong to an earlier query, such as another search. */
  isPlaceholderData?: boolean;
  refetch: () => unknown;
  hasNextPage?: boolean;
  isFetchingNextPage?: boolean;
  isFetchNextPageError?: boolean;
  fetchNextPage?: () => unknown;
};

/**
 * Returns the rows of all pages. If a newer row has pushed one to the next page, it comes twice, but is returned only
 * once.
 */
export function joinPages<Page, Row extends { id: string }>(
  data: { pages: Page[] } | undefined,
  rowsOf: (page: Page) => Row[],
): Row[] {
  const seen = new Set<string>();
  return (data?.pages ?? []).flatMap(rowsOf).filter(({ id }) => !seen.has(id) && seen.add(id));
}
