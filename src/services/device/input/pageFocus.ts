import { useEffect, useEffectEvent, useRef } from 'react';
import type { View, ViewProps } from 'react-native';
import { moveReaderTo } from './moveReaderTo';

/**
 * Returns props for the view at the top of each page of a card, such as a quiz with one question per page. When `page`
 * changes, the focus or the screen reader moves there.
 */
export function usePageFocus(page: string, label: string): ViewProps {
  const ref = useRef<View>(null);
  const lastPage = useRef(page);
  const moveReader = useEffectEvent(() => moveReaderTo(ref.current, label));
  useEffect(() => {
    if (lastPage.current !== page) moveReader();
    lastPage.current = page;
  }, [page]);
  // Otherwise, React Native would leave out this view, which draws nothing, and the screen reader couldn't find it.
  const props = { ref, role: 'group', 'aria-label': label, collapsable: false } as const;
  return props;
}
