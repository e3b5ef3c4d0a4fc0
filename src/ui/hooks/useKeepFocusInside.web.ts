import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { isFocusLost } from '@/services/device/input/rememberFocus.web';

export function useKeepFocusInside(content?: unknown): ViewProps {
  const ref = useRef<HTMLElement>(null);

  useEffect(() => {
    if (isFocusLost()) ref.current?.focus({ preventScroll: true });
  }, [content]);

  // The view isn't a control, so a rule in public/index.html removes its focus ring.
  const props = { ref, tabIndex: -1, dataSet: { catchesFocus: '' } } as const;
  return props;
}
