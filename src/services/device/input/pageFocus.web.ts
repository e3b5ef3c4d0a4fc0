import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { inviteTyping } from './inviteTyping.web';

export function usePageFocus(page: string, label: string): ViewProps {
  const ref = useRef<HTMLElement>(null);
  const lastPage = useRef(page);

  useEffect(() => {
    if (lastPage.current === page) return;
    lastPage.current = page;
    // A frame later: until then nobody has the focus of an answer that went with its page.
    const frame = requestAnimationFrame(() => {
      const card = ref.current?.parentElement?.closest('[role=group]');
      // It may turn while its user writes elsewhere.
      if (!card?.contains(document.activeElement)) return;
      ref.current?.focus({ preventScroll: true });
      const field = ref.current?.querySelector<HTMLInputElement | HTMLTextAreaElement>('input, textarea');
      inviteTyping(field ?? null);
      // Behind an answer that was given before: a browser goes to the beginning of several lines.
      if (field?.matches('textarea:focus')) field.selectionStart = field.value.length;
    });
    return () => cancelAnimationFrame(frame);
  }, [page]);

  // A rule in public/index.html takes its ring away.
  const props = {
    ref,
    role: 'group',
    'aria-label': label,
    tabIndex: -1,
    dataSet: { catchesFocus: '' },
  } as const;
  return props;
}
