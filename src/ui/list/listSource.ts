/** Where a list's rows come from. The result of `useQuery` or `useInfiniteQuery` is one as it stands. */
export type ListSource = {
  /** Nothing has come yet. */
  isLoading: boolean;
  isError: boolean;
  error?: unknown;
  /** Anything is on its way, a refresh too. */
  isFetching?: boolean;
  /** What there is answers a former question, such as another search. */
  isPlaceholderData?: boolean;
  refetch: () => unknown;
  hasNextPage?: boolean;
  isFetchingNextPage?: boolean;
  isFetchNextPageError?: boolean;
  fetchNextPage?: () => unknown;
};

/** The rows of all pages. One that a newer row has pushed into the next page comes twice, and counts once. */
export function joinPages<Page, Row extends { id: string }>(
  data: { pages: Page[] } | undefined,
  rowsOf: (page: Page) => Row[],
): Row[] {
  const seen = new Set<string>();
  return (data?.pages ?? []).flatMap(rowsOf).filter(({ id }) => !seen.has(id) && seen.add(id));
}
