import type { MouseEvent as ReactMouseEvent } from 'react';
import type { ScrollViewProps } from 'react-native';
import { ignoreNextClick } from './controls/ignoreNextClick';

/** A press may move the mouse this far, in points. */
const TOLERANCE = 5;

/**
 * Props for a row that scrolls sideways: the mouse can drag it. The row has no scrollbar, and an ordinary wheel only
 * scrolls the page.
 */
export const mouseDragProps = {
  onMouseDown({ currentTarget: row, button, clientX: startX }: ReactMouseEvent<HTMLElement>) {
    if (button !== 0 || row.scrollWidth <= row.clientWidth) return;
    const startLeft = row.scrollLeft;
    const dragging = new AbortController();
    const { signal } = dragging;
    let hasMoved = false;

    function drag({ buttons, clientX }: MouseEvent) {
      // The mouse was released outside of the window.
      if (!buttons) return dragging.abort();
      if (!hasMoved && Math.abs(clientX - startX) <= TOLERANCE) return;
      // When the mouse is released, the browser sends a click to the item below it.
      if (!hasMoved) ignoreNextClick();
      hasMoved = true;
      row.scrollLeft = startLeft + startX - clientX;
    }

    window.addEventListener('mousemove', drag, { signal });
    window.addEventListener('mouseup', () => dragging.abort(), { signal });
    // Otherwise, the browser would select text or drag a picture.
    for (const type of ['selectstart', 'dragstart'])
      row.addEventListener(type, (event) => event.preventDefault(), { signal });
  },
} as ScrollViewProps;
