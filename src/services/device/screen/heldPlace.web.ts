import { type RefObject, useLayoutEffect } from 'react';
import type { ScrollView } from 'react-native';
import type { Holding } from './heldPlace.types';

/**
 * What is read in a scroll view stays where it is while something above it grows, shrinks or joins. Safari can't
 * do that by itself, so the others leave it to this too. The first child is a head, which may be pushed away.
 * `holding` keeps its identity.
 */
export function useHeldPlace(scroller: RefObject<ScrollView | null>, holding?: Holding) {
  useLayoutEffect(() => {
    const list: HTMLElement | undefined = scroller.current?.getScrollableNode();
    if (list) return holdPlace(list, holding);
  }, [scroller, holding]);
}

/** Less isn't seen, but would end a smooth scroll. */
const UNSEEN = 2;

function holdPlace(list: HTMLElement, holding?: Holding) {
  const content = list.firstElementChild as HTMLElement;
  let read: { part: HTMLElement; top: number }[] = [];
  let chosen: typeof read = [];

  // Before a scroll is noted as well: what has grown since the last frame is laid out only now.
  function hold() {
    const held = (holding?.holdsOn() ? [...read, ...chosen] : read).findLast(({ part }) => part.isConnected);
    const shift = held ? topWithin(content, held.part) - held.top : 0;
    // A distance, not a place: the user's finger may have moved the list on.
    if (Math.abs(shift) >= UNSEEN) {
      const before = list.scrollTop;
      list.scrollBy({ top: shift, behavior: 'instant' });
      holding?.moved(list.scrollTop - before);
    }
    const withTop = (part: HTMLElement) => ({ part, top: topWithin(content, part) });
    read = partsAtTop(list, content).map(withTop);
    const place = holding?.place.current as HTMLElement | null | undefined;
    const isInView = place && place.getBoundingClientRect().top >= list.getBoundingClientRect().top;
    chosen = isInView ? [withTop(place)] : [];
  }

  list.style.setProperty('overflow-anchor', 'none');
  list.addEventListener('scroll', hold, { passive: true });
  // It tells of a change after the layout, and before anybody can see it.
  const observer = new ResizeObserver(hold);
  observer.observe(content);
  return () => {
    observer.disconnect();
    list.removeEventListener('scroll', hold);
  };
}

/** From the row that reaches into the top of the view down to its smallest block that does: a row may be long. */
function partsAtTop(list: HTMLElement, content: HTMLElement) {
  const { top } = list.getBoundingClientRect();
  const reachesIn = (part: Element): part is HTMLElement =>
    part.tagName === 'DIV' && part.getBoundingClientRect().bottom > top;

  const parts: HTMLElement[] = [];
  let part = [...content.children].slice(1).find(reachesIn);
  while (part) {
    parts.push(part);
    part = part.getBoundingClientRect().top < top ? [...part.children].find(reachesIn) : undefined;
  }
  return parts;
}

/** As it is laid out: an entrance that slides a part in doesn't count. */
function topWithin(content: HTMLElement, part: HTMLElement) {
  let top = 0;
  for (let at: Element | null = part; at instanceof HTMLElement && at !== content; at = at.offsetParent)
    top += at.offsetTop;
  return top;
}
