import { useEffect, useEffectEvent, useRef } from 'react';
import type { ListSource } from './listSource';

/**
 * Returns the list's `onEndReached`, which fetches the next page. The list calls it only once at each end, so if a
 * refresh is running or has failed, the page is fetched after the next successful one. If the page itself has failed,
 * the user has to retry.
 */
export function useNextPage(source: ListSource | undefined, isEmpty: boolean) {
  const waitsForRefresh = useRef(false);
  const isRequested = useRef(false);
  const isBusy = Boolean(source?.isLoading || source?.isFetching || source?.isFetchingNextPage);
  const hasMore = Boolean(source?.hasNextPage && !source.isError);

  function fetchNext() {
    if (!hasMore || isRequested.current) return;
    // Until the source reports that it is fetching, a second call would start the request again.
    isRequested.current = true;
    Promise.resolve(source?.fetchNextPage?.()).finally(() => {
      isRequested.current = false;
    });
  }

  const fetchIfNeeded = useEffectEvent(() => {
    if (source?.isError) return;
    // A filter may have removed all rows so far, and an empty list never reaches its end.
    if (waitsForRefresh.current || isEmpty) fetchNext();
    waitsForRefresh.current = false;
  });
  useEffect(() => {
    if (!isBusy) fetchIfNeeded();
  }, [isBusy, isEmpty, source]);

  return () => {
    if (hasMore && !isBusy) fetchNext();
    else waitsForRefresh.current = !source?.isFetchingNextPage && !source?.isFetchNextPageError;
  };
}
