import { useEffect, useRef } from 'react';
import type { ViewProps } from 'react-native';
import { isFocusLost } from './rememberFocus.web';

// Moves the keyboard focus to the screen or sheet ("surface") on top, and makes the scroll keys work everywhere on it.

const SCROLL_KEYS = [' ', 'PageUp', 'PageDown', 'Home', 'End', 'ArrowUp', 'ArrowDown'];

const isScroller = (element: Element) =>
  // Leaves out text areas, where these keys move the cursor.
  element.matches('div') &&
  element.scrollHeight > element.clientHeight &&
  /auto|scroll/.test(getComputedStyle(element).overflowY) &&
  !element.closest('[inert], [aria-hidden=true]');

function scrollerAround(element: Element | null) {
  let scroller = element;
  while (scroller && !isScroller(scroller)) scroller = scroller.parentElement;
  return scroller;
}

let lastPressed: Element | null = null;
const notePressed = ({ target }: PointerEvent) => {
  lastPressed = target as Element;
};
window.addEventListener('pointerdown', notePressed, true);

/** For a focused scroller, the element from which the next Tab continues. */
const focusedBefore = new WeakMap<Element, HTMLElement>();
function leaveScroller({ key }: KeyboardEvent) {
  const scroller = document.activeElement;
  if (key === 'Tab' && scroller) focusedBefore.get(scroller)?.focus({ preventScroll: true });
}
window.addEventListener('keydown', leaveScroller, true);

/**
 * A browser's scroll keys only scroll what surrounds the focus. So this first focuses the scroller that the user last
 * pressed, or else the screen's first one.
 */
function focusScroller({ key, defaultPrevented }: KeyboardEvent) {
  const focused = document.activeElement;
  if (defaultPrevented || !SCROLL_KEYS.includes(key) || !(focused instanceof HTMLElement)) return;
  // In a slider these keys change the value.
  if (focused.matches('input') || scrollerAround(focused)) return;
  const layer = focused.closest('[role=dialog], body') ?? document.body;
  const last = scrollerAround(lastPressed);
  const scroller = layer.contains(last) ? last : [...layer.querySelectorAll('div')].find(isScroller);
  if (!(scroller instanceof HTMLElement)) return;
  scroller.tabIndex = -1;
  // Without a role, a screen reader would read out all its text.
  scroller.role ??= 'group';
  // A rule in public/index.html hides the focus ring of elements with `catchesFocus`.
  scroller.dataset.catchesFocus = '';
  focusedBefore.set(scroller, focused);
  scroller.focus({ preventScroll: true });
}
document.addEventListener('keydown', focusScroller);

/** Returns props for a screen that takes the focus when it comes to the top, unless another element has it. */
export function useSurfaceFocus(isOnTop: boolean, name?: string): ViewProps {
  const ref = useRef<HTMLElement>(null);
  const lastFocused = useRef<HTMLElement>(null);

  useEffect(() => {
    const surface = ref.current;
    if (!isOnTop || !surface) return;
    // Waits a frame, because the covered screen still has the focus.
    const frame = requestAnimationFrame(() => {
      if (!isFocusLost()) return;
      const lastElement = lastFocused.current;
      (lastElement && surface.contains(lastElement) ? lastElement : surface).focus({ preventScroll: true });
    });
    const noteFocus = ({ target }: FocusEvent) => {
      lastFocused.current = target as HTMLElement;
    };
    surface.addEventListener('focusin', noteFocus);
    return () => {
      cancelAnimationFrame(frame);
      surface.removeEventListener('focusin', noteFocus);
    };
  }, [isOnTop]);

  useEffect(() => {
    if (!isOnTop || !name) return;
    document.title = `${name} · Marrowtide`;
    return () => {
      document.title = 'Marrowtide';
    };
  }, [isOnTop, name]);

  const named = name ? ({ role: 'group', 'aria-label': name } as const) : null;
  const props = { ref, tabIndex: -1, dataSet: { catchesFocus: '' }, ...named } as const;
  return props;
}

/**
 * For a part that appears within a screen, such as a sheet. Only Android uses the label, which its screen reader reads
 * out.
 */
export const useLayerFocus = (_label?: string) => useSurfaceFocus(true);
