/*
 * Hands the keyboard focus to `heir` if it is inside the view when the component unmounts.
 */
import { type RefObject, useLayoutEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { focusOnDesktop } from '@/services/device/input/focusOnDesktop.web';

export function useFocusHeir(heir: RefObject<{ focus: () => void } | null>): ViewProps {
  const ref = useRef<HTMLElement>(null);

  useLayoutEffect(() => {
    const leaving = ref.current;
    // On unmount, React runs this before it takes the view out of the page, so the focus can still
    // be found inside.
    return () => {
      if (!leaving?.contains(document.activeElement)) return;
      const isByKeys = leaving.querySelector(':focus-visible') !== null;
      requestAnimationFrame(() => (isByKeys ? heir.current?.focus() : focusOnDesktop(heir.current)));
    };
  }, [heir]);

  const props: object = { ref };
  return props;
}
