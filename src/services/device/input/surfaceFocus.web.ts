import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { isFocusLost } from './rememberFocus.web';

const SCROLL_KEYS = [' ', 'PageUp', 'PageDown', 'Home', 'End', 'ArrowUp', 'ArrowDown'];

const scrolls = (element: Element) =>
  // In a field they move the cursor.
  element.matches('div') &&
  element.scrollHeight > element.clientHeight &&
  /auto|scroll/.test(getComputedStyle(element).overflowY) &&
  !element.closest('[inert], [aria-hidden=true]');

function scrollerAround(element: Element | null) {
  let scroller = element;
  while (scroller && !scrolls(scroller)) scroller = scroller.parentElement;
  return scroller;
}

let pressed: Element | null = null;
const notePress = ({ target }: PointerEvent) => {
  pressed = target as Element;
};
window.addEventListener('pointerdown', notePress, true);

/** Whose focus has gone to what scrolls. The next Tab goes on from there, or it would scroll back to the first control. */
const focusedBefore = new WeakMap<Element, HTMLElement>();
function giveFocusBack({ key }: KeyboardEvent) {
  const scroller = document.activeElement;
  if (key === 'Tab' && scroller) focusedBefore.get(scroller)?.focus({ preventScroll: true });
}
window.addEventListener('keydown', giveFocusBack, true);

/**
 * A browser scrolls what the focus stands in. A screen's frame stands around that, and its header beside it: from there
 * the focus goes to what scrolls before the browser answers the key, where the last press was or else to the first.
 */
function focusScroller({ key, defaultPrevented }: KeyboardEvent) {
  const focused = document.activeElement;
  if (defaultPrevented || !SCROLL_KEYS.includes(key) || !(focused instanceof HTMLElement)) return;
  // A slider moves by them.
  if (focused.matches('input') || scrollerAround(focused)) return;
  const layer = focused.closest('[role=dialog], body') ?? document.body;
  const last = scrollerAround(pressed);
  const scroller = layer.contains(last) ? last : [...layer.querySelectorAll('div')].find(scrolls);
  if (!(scroller instanceof HTMLElement)) return;
  scroller.tabIndex = -1;
  // Else all of its text would be its name, and read out.
  scroller.role ??= 'group';
  scroller.dataset.catchesFocus = '';
  focusedBefore.set(scroller, focused);
  scroller.focus({ preventScroll: true });
}
document.addEventListener('keydown', focusScroller);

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
