import { type RefObject, useLayoutEffect } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';
import { debounce } from '@/services/timing';
import { longestRun } from './longestRun';

type ListCellProps = ViewProps & { index: number; ref: RefObject<HTMLElement & View> };

/**
 * The list reuses the elements of rows that have scrolled away, so that they stand in any order. The Tab key and
 * screen readers go by that order: it is made the one that is seen.
 */
export function ListCell({ index, ref, onLayout, ...props }: ListCellProps) {
  useLayoutEffect(() => {
    const cell = ref.current;
    places.set(cell, index);
    if (cell.parentElement) changedLists.add(cell.parentElement);
    orderSoon();
    const control = document.activeElement;
    const isReused = focusedRow?.cell === cell && focusedRow.words !== cell.textContent;
    // Enter would open a row that nobody has chosen.
    if (isReused && control instanceof HTMLElement && cell.contains(control)) control.blur();
  }, [index, ref]);
  return <View ref={ref} {...props} onLayout={(event) => tellSize(event, onLayout)} />;
}

/** A browser tells a size late: the list may be shorter by then, and throws as it looks for the row's place. */
function tellSize(event: LayoutChangeEvent, onLayout: ViewProps['onLayout']) {
  try {
    onLayout?.(event);
  } catch (error) {
    if (!String(error).includes('index out of bounds')) throw error;
  }
}

const places = new WeakMap<Element, number>();
const placeOf = (cell: Element) => places.get(cell) ?? 0;
const changedLists = new Set<Element>();

/** The row in which the focus is, known by its words. */
let focusedRow: { cell: Element; words: string | null } | undefined;
document.addEventListener('focusin', ({ target }) => {
  let cell = target instanceof Element ? target : null;
  while (cell && !places.has(cell)) cell = cell.parentElement;
  focusedRow = cell ? { cell, words: cell.textContent } : undefined;
});

/** Each move costs the browser a layout, so it waits for the scroll's end; but the Tab key doesn't wait. */
const orderSoon = debounce(() => {
  // A press on an element that moves is lost.
  if (document.querySelector(':active')) return orderSoon();
  for (const list of changedLists) putInOrder(list);
  changedLists.clear();
}, 200);

document.addEventListener('keydown', ({ key }) => key === 'Tab' && orderSoon.flush(), true);

/** Moves as few rows as can be, and never the one with the focus, which would lose it. */
function putInOrder(list: Element) {
  const cells = [...list.children];
  const focused = cells.find((cell) => cell.contains(document.activeElement));
  const staying = new Set(longestRun(cells, placeOf, focused));
  let next: Element | null = null;
  for (const cell of cells.sort((one, other) => placeOf(other) - placeOf(one))) {
    if (!staying.has(cell)) list.insertBefore(cell, next);
    next = cell;
  }
}
