import { useEffect, useEffectEvent, useRef } from 'react';
import type { ListSource } from './listSource';

/**
 * Returns the list's `onEndReached`, which fetches the next page. The list calls it only once, and no page can be
 * fetched during a refresh, so the request waits until it can. After a failure, the user must ask again.
 */
export function useNextPage(source: ListSource | undefined, isEmpty: boolean) {
  const isWanted = useRef(false);
  const hasAsked = useRef(false);
  const isBusy = Boolean(source?.isLoading || source?.isFetching || source?.isFetchingNextPage);
  const hasMore = Boolean(source?.hasNextPage && !source.isError);

  function fetchNext() {
    if (!hasMore || hasAsked.current) return;
    // Set until the source reports that it is fetching, because a second call would start the page again.
    hasAsked.current = true;
    Promise.resolve(source?.fetchNextPage?.()).finally(() => {
      hasAsked.current = false;
    });
  }

  const fetchIfWanted = useEffectEvent(() => {
    // A filter may have removed all rows of the pages so far, and an empty list never reaches its end.
    if (isWanted.current || isEmpty) fetchNext();
    isWanted.current = false;
  });
  useEffect(() => {
    if (!isBusy) fetchIfWanted();
  }, [isBusy, isEmpty, source]);

  return () => {
    if (!isBusy) fetchNext();
    else if (!source?.isFetchingNextPage) isWanted.current = true;
  };
}
