import { useEffect, useEffectEvent, useRef } from 'react';
import type { ListSource } from './listSource';

/**
 * Gives the list's `onEndReached`. The list reports its end once, and a page can't be fetched during a
 * refresh: the request is kept until it can. After any failure the user has to ask again.
 */
export function useNextPage(source: ListSource | undefined, isEmpty: boolean) {
  const isWanted = useRef(false);
  const hasAsked = useRef(false);
  const isBusy = Boolean(source?.isLoading || source?.isFetching || source?.isFetchingNextPage);
  const hasMore = Boolean(source?.hasNextPage && !source.isError);

  function ask() {
    if (!hasMore || hasAsked.current) return;
    // Until the source says so itself: a second call would start the page anew.
    hasAsked.current = true;
    Promise.resolve(source?.fetchNextPage?.()).finally(() => {
      hasAsked.current = false;
    });
  }

  const catchUp = useEffectEvent(() => {
    // A filter may have left nothing of the pages so far, and an empty list has no end to reach.
    if (isWanted.current || isEmpty) ask();
    isWanted.current = false;
  });
  useEffect(() => {
    if (!isBusy) catchUp();
  }, [isBusy, isEmpty, source]);

  return () => {
    if (!isBusy) ask();
    else if (!source?.isFetchingNextPage) isWanted.current = true;
  };
}
