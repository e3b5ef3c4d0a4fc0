import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { focusOnDesktop } from './focusOnDesktop.web';

/**
 * Returns props for the first view of each page of a card, such as a question of a quiz. The view or its field takes
 * the focus when `page` changes.
 */
export function usePageFocus(page: string, label: string): ViewProps {
  const ref = useRef<HTMLElement>(null);
  const lastPage = useRef(page);

  useEffect(() => {
    if (lastPage.current === page) return;
    lastPage.current = page;
    // Waits a frame, as rememberFocus.web.ts first moves the focus from a removed answer to its place in the card.
    const frame = requestAnimationFrame(() => {
      const card = ref.current?.parentElement?.closest('[role=group]');
      // The user may be typing outside the card.
      if (!card?.contains(document.activeElement)) return;
      ref.current?.focus({ preventScroll: true });
      const field = ref.current?.querySelector<HTMLInputElement | HTMLTextAreaElement>('input, textarea');
      focusOnDesktop(field ?? null);
      // Browsers put the cursor at the beginning of a text area.
      if (field?.matches('textarea:focus')) field.selectionStart = field.value.length;
    });
    return () => cancelAnimationFrame(frame);
  }, [page]);

  // A rule in public/index.html hides the focus ring of what has `catchesFocus`.
  const props = {
    ref,
    role: 'group',
    'aria-label': label,
    tabIndex: -1,
    dataSet: { catchesFocus: '' },
  } as const;
  return props;
}
