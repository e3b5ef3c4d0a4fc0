import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';

export function useFocusHeir(heir: RefObject<{ focus: () => void } | null>): ViewProps {
  const ref = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const leaving = ref.current;
    return () => {
      // Not after a finger's tap, which would open the keyboard on the screen.
      if (leaving?.querySelector(':focus-visible')) requestAnimationFrame(() => heir.current?.focus());
    };
  }, [heir]);

  const props: object = { ref };
  return props;
}
