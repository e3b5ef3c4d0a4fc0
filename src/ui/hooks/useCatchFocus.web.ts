import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { isFocusLost } from '@/services/device/input/rememberFocus.web';

export function useCatchFocus(content?: unknown): ViewProps {
  const ref = useRef<HTMLElement>(null);

  useEffect(() => {
    if (isFocusLost()) ref.current?.focus({ preventScroll: true });
  }, [content]);

  // It is no control, so a rule in public/index.html takes its ring away.
  const props = { ref, tabIndex: -1, dataSet: { catchesFocus: '' } } as const;
  return props;
}
