import { useEffect, useEffectEvent, useRef } from 'react';
import type { ListSource } from './listSource';

/**
 * Returns the list's `onEndReached`, which fetches the next page. The list calls it only once at each end, so if a
 * refresh is running, the page is fetched after that. After a failure, this fetches nothing until the user has retried.
 */
export function useNextPage(source: ListSource | undefined, isEmpty: boolean) {
  const reachedEndDuringRefresh = useRef(false);
  const isRequested = useRef(false);
  const isBusy = Boolean(source?.isLoading || source?.isFetching || source?.isFetchingNextPage);
  const hasMore = Boolean(source?.hasNextPage && !source.isError);

  function fetchNext() {
    if (!hasMore || isRequested.current) return;
    // The source reports only later that it is fetching. Until then, a second call would start the request again.
    isRequested.current = true;
    Promise.resolve(source?.fetchNextPage?.()).finally(() => {
      isRequested.current = false;
    });
  }

  const fetchIfNeeded = useEffectEvent(() => {
    // A filter may have removed all rows of the pages so far, and an empty list never reaches its end.
    if (reachedEndDuringRefresh.current || isEmpty) fetchNext();
    reachedEndDuringRefresh.current = false;
  });
  useEffect(() => {
    if (!isBusy) fetchIfNeeded();
  }, [isBusy, isEmpty, source]);

  return () => {
    if (!isBusy) fetchNext();
    // Busy with something other than the next page: a refresh.
    else if (!source?.isFetchingNextPage) reachedEndDuringRefresh.current = true;
  };
}
