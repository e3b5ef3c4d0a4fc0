import { useEffect, useEffectEvent, useRef } from 'react';
import type { View, ViewProps } from 'react-native';
import { moveReaderTo } from './moveReaderTo';

/**
 * Props for the view with which each page of a card begins. When `page` changes, whoever has turned it by ear or by
 * keyboard goes on there, and hears the label.
 */
export function usePageFocus(page: string, label: string): ViewProps {
  const ref = useRef<View>(null);
  const lastPage = useRef(page);
  const tell = useEffectEvent(() => moveReaderTo(ref.current, label));
  useEffect(() => {
    if (lastPage.current !== page) tell();
    lastPage.current = page;
  }, [page]);
  // Without a look of its own, the view would be left out of the phone's, and the reader find nothing there.
  const props = { ref, role: 'group', 'aria-label': label, collapsable: false } as const;
  return props;
}
