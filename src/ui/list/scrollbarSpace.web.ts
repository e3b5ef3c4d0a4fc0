import { column } from '../column';

/**
 * The style of a scroll view. Reserves space for the scrollbar, which browsers on computers may draw next to the rows.
 * Otherwise, it would make the rows narrower and higher, disappear when they fit again, and so on forever.
 */
export const scrollbarGutter: object = { scrollbarGutter: 'stable' };

/** Returns the width of a scrollbar, or 0 if the browser draws it over the content. */
function measureScrollbar() {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; visibility: hidden; overflow: scroll';
  document.body.append(probe);
  const width = probe.offsetWidth - probe.clientWidth;
  probe.remove();
  return width;
}

/**
 * The style of the column in the scroll view. Moves the column by half the scrollbar's width, so that it is aligned
 * with the header above, which has no scrollbar.
 */
export const scrollbarOffset: object = {
  left: `clamp(0px, (100% - ${column.maxWidth}px) / 2, ${measureScrollbar() / 2}px)`,
};
