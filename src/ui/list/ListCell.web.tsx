import { type RefObject, useLayoutEffect } from 'react';
import { type LayoutChangeEvent, View, type ViewProps } from 'react-native';
import { debounce } from '@/services/timing';
import { longestRun } from './longestRun';

type ListCellProps = ViewProps & { index: number; ref: RefObject<HTMLElement & View> };

/**
 * Restores the order of the rows in the page, which the Tab key and screen readers follow. The list mixes them up when
 * it reuses the elements of rows that have scrolled away.
 */
export function ListCell({ index, ref, onLayout, ...props }: ListCellProps) {
  useLayoutEffect(() => {
    const cell = ref.current;
    rowIndexes.set(cell, index);
    if (cell.parentElement) changedLists.add(cell.parentElement);
    orderSoon();
    const control = document.activeElement;
    const isReused = focusedRow?.cell === cell && focusedRow.text !== cell.textContent;
    // The focused element now shows another row, which Enter would open by mistake.
    if (isReused && control instanceof HTMLElement && cell.contains(control)) control.blur();
  }, [index, ref]);
  return <View ref={ref} {...props} onLayout={(event) => reportSize(event, onLayout)} />;
}

/** Browsers report a size late. If the row no longer exists by then, the list throws. */
function reportSize(event: LayoutChangeEvent, onLayout: ViewProps['onLayout']) {
  try {
    onLayout?.(event);
  } catch (error) {
    if (!String(error).includes('index out of bounds')) throw error;
  }
}

const rowIndexes = new WeakMap<Element, number>();
const rowIndexOf = (cell: Element) => rowIndexes.get(cell) ?? 0;
const changedLists = new Set<Element>();

/** The row with the focus. If its text has changed, the element has been reused. */
let focusedRow: { cell: Element; text: string | null } | undefined;
document.addEventListener('focusin', ({ target }) => {
  let cell = target instanceof Element ? target : null;
  while (cell && !rowIndexes.has(cell)) cell = cell.parentElement;
  focusedRow = cell ? { cell, text: cell.textContent } : undefined;
});

/** Waits for the end of scrolling, because each move costs a new layout. */
const orderSoon = debounce(() => {
  // An element that moves while it is pressed loses the press.
  if (document.querySelector(':active')) return orderSoon();
  for (const list of changedLists) putInOrder(list);
  changedLists.clear();
}, 200);

document.addEventListener('keydown', ({ key }) => key === 'Tab' && orderSoon.flush(), true);

/** Moves as few rows as possible, and never the focused one, which would lose the focus. */
function putInOrder(list: Element) {
  const cells = [...list.children];
  const focused = cells.find((cell) => cell.contains(document.activeElement));
  // The longest series of rows that is already in order and contains the focused one.
  const staying = new Set(longestRun(cells, rowIndexOf, focused));
  // From the last row to the first.
  let next: Element | null = null;
  for (const cell of cells.sort((one, other) => rowIndexOf(other) - rowIndexOf(one))) {
    if (!staying.has(cell)) list.insertBefore(cell, next);
    next = cell;
  }
}
