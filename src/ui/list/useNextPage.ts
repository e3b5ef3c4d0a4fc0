import { useEffect, useEffectEvent, useRef } from 'react';
import type { ListSource } from './listSource';

/**
 * Returns the list's `onEndReached`, which fetches the next page. The list calls it only once at each end, so if a
 * refresh is running, the page is fetched afterwards. After a failure, the user has to retry first.
 */
export function useNextPage(source: ListSource | undefined, isEmpty: boolean) {
  const reachedEndDuringRefresh = useRef(false);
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
    // A filter may have removed all rows so far, and an empty list never reaches its end.
    if (reachedEndDuringRefresh.current || isEmpty) fetchNext();
    reachedEndDuringRefresh.current = false;
  });
  useEffect(() => {
    if (!isBusy) fetchIfNeeded();
  }, [isBusy, isEmpty, source]);

  return () => {
    if (!isBusy) fetchNext();
    // A refresh is running.
    else if (!source?.isFetchingNextPage) reachedEndDuringRefresh.current = true;
  };
}
