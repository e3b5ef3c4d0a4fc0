/** Where a list's rows come from, such as the result of `useQuery` or `useInfiniteQuery`. */
export type ListSource = {
  /** Whether the first rows are being loaded. */
  isLoading: boolean;
  isError: boolean;
  error?: unknown;
  /** Whether any request is running, including a refresh. */
  isFetching?: boolean;
  /** Whether the rows belong to an earlier query. */
  isPlaceholderData?: boolean;
  refetch: () => unknown;
  hasNextPage?: boolean;
  isFetchingNextPage?: boolean;
  isFetchNextPageError?: boolean;
  fetchNextPage?: () => unknown;
};

/**
 * Joins the rows of all pages without duplicates: a new row may push another one to the next page, which then contains
 * it again.
 */
export function joinPages<Page, Row extends { id: string }>(
  data: { pages: Page[] } | undefined,
  rowsOf: (page: Page) => Row[],
): Row[] {
  const seen = new Set<string>();
  return (data?.pages ?? []).flatMap(rowsOf).filter(({ id }) => !seen.has(id) && seen.add(id));
}
