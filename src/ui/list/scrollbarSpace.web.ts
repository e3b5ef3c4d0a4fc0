import { centredColumn } from '../centredColumn';

/**
 * Without reserved space, a scrollbar next to the rows would make them narrower and higher, disappear when they fit
 * again, and so on forever.
 */
export const scrollbarGutter: object = { scrollbarGutter: 'stable' };

/** 0 if the browser draws scrollbars over the content. */
function measureScrollbar() {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; visibility: hidden; overflow: scroll';
  document.body.append(probe);
  const width = probe.offsetWidth - probe.clientWidth;
  probe.remove();
  return width;
}

/** Moves the column in a scroll view by half the scrollbar's width, to align it with the header above. */
export const scrollbarOffset: object = {
  left: `clamp(0px, (100% - ${centredColumn.maxWidth}px) / 2, ${measureScrollbar() / 2}px)`,
};
