import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { isFocusLost } from './rememberFocus.web';

export function useSurfaceFocus(isOnTop: boolean, name?: string): ViewProps {
  const ref = useRef<HTMLElement>(null);
  const lastFocused = useRef<HTMLElement>(null);

  useEffect(() => {
    const surface = ref.current;
    if (!isOnTop || !surface) return;
    // A frame later: until then the focus still stands in what has just been covered.
    const frame = requestAnimationFrame(() => {
      if (!isFocusLost()) return;
      const before = lastFocused.current;
      (before && surface.contains(before) ? before : surface).focus({ preventScroll: true });
    });
    const note = ({ target }: FocusEvent) => {
      lastFocused.current = target as HTMLElement;
    };
    surface.addEventListener('focusin', note);
    return () => {
      cancelAnimationFrame(frame);
      surface.removeEventListener('focusin', note);
    };
  }, [isOnTop]);

  useEffect(() => {
    if (!isOnTop || !name) return;
    document.title = `${name} · Marrowtide`;
    return () => {
      document.title = 'Marrowtide';
    };
  }, [isOnTop, name]);

  // Without a name of its own, all of its text would be read out.
  const named = name ? ({ role: 'group', 'aria-label': name } as const) : null;
  // It is no control, so a rule in public/index.html takes its ring away.
  const props = { ref, tabIndex: -1, dataSet: { catchesFocus: '' }, ...named } as const;
  return props;
}

export const useLayerFocus = (_label?: string) => useSurfaceFocus(true);
