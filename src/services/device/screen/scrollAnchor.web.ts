import { type RefObject, useLayoutEffect } from 'react';
import type { ScrollView } from 'react-native';
import type { ScrollAnchor } from './scrollAnchor.types';

/**
 * Keeps what the user is reading in its place while the height above it changes, as Safari has no scroll anchoring.
 * This remembers the position of what is at the top of the view, except the header (the list's first child), and
 * scrolls by the difference.
 * `anchor` chooses another view that stays in place. Pass the same object in each render.
 */
export function useScrollAnchor(scroller: RefObject<ScrollView | null>, anchor?: ScrollAnchor) {
  useLayoutEffect(() => {
    const list: HTMLElement | undefined = scroller.current?.getScrollableNode();
    if (list) return anchorScroll(list, anchor);
  }, [scroller, anchor]);
}

/** In pixels. A smaller shift can't be seen, but correcting it would end a smooth scroll. */
const MIN_SHIFT = 2;

function anchorScroll(list: HTMLElement, anchor?: ScrollAnchor) {
  const content = list.firstElementChild as HTMLElement;
  let topElements: { element: HTMLElement; top: number }[] = [];
  let callersView: typeof topElements = [];

  // Also runs at scroll events, which may come before the content's new size is reported.
  function correctScroll() {
    // Keeps the caller's view in place, or else the innermost element at the top. Both come last in their lists. An
    // element that was removed meanwhile is skipped.
    const anchored = (anchor?.isAnchored() ? [...topElements, ...callersView] : topElements).findLast(
      ({ element }) => element.isConnected,
    );
    const shift = anchored ? topWithin(content, anchored.element) - anchored.top : 0;
    // Scrolls by a distance and not to a position, because the user may have scrolled meanwhile.
    if (Math.abs(shift) >= MIN_SHIFT) {
      const before = list.scrollTop;
      list.scrollBy({ top: shift, behavior: 'instant' });
      anchor?.scrollCorrected(list.scrollTop - before);
    }
    const withTop = (element: HTMLElement) => ({ element, top: topWithin(content, element) });
    topElements = findElementsAtTop(list, content).map(withTop);
    const view = anchor?.anchorView.current as HTMLElement | null | undefined;
    const isInView = view && view.getBoundingClientRect().top >= list.getBoundingClientRect().top;
    callersView = isInView ? [withTop(view)] : [];
  }

  list.style.setProperty('overflow-anchor', 'none');
  list.addEventListener('scroll', correctScroll, { passive: true });
  // A `ResizeObserver` reports a change after the layout and before it is painted.
  const observer = new ResizeObserver(correctScroll);
  observer.observe(content);
  return () => {
    observer.disconnect();
    list.removeEventListener('scroll', correctScroll);
  };
}

/** Returns the row at the top of the view, the block at the top of that row, and so on. */
function findElementsAtTop(list: HTMLElement, content: HTMLElement) {
  const { top } = list.getBoundingClientRect();
  const isInView = (element: Element): element is HTMLElement =>
    element.tagName === 'DIV' && element.getBoundingClientRect().bottom > top;

  const elements: HTMLElement[] = [];
  let element = [...content.children].slice(1).find(isInView);
  while (element) {
    elements.push(element);
    element = element.getBoundingClientRect().top < top ? [...element.children].find(isInView) : undefined;
  }
  return elements;
}

/** Returns the position in the layout, which ignores an animation that slides the element in. */
function topWithin(content: HTMLElement, element: HTMLElement) {
  let top = 0;
  for (let at: Element | null = element; at instanceof HTMLElement && at !== content; at = at.offsetParent)
    top += at.offsetTop;
  return top;
}
