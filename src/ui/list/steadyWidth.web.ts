import { column } from '../column';

/**
 * For a scroll view. Browsers on computers may draw the scrollbar next to the rows. Without a reserved place, it would
 * make the rows narrower and higher, disappear when they fit again, and so on forever.
 */
export const steadyWidth: object = { scrollbarGutter: 'stable' };

/** Returns 0 if the browser draws the scrollbar over the rows. */
function measureScrollbar() {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; visibility: hidden; overflow: scroll';
  document.body.append(probe);
  const width = probe.offsetWidth - probe.clientWidth;
  probe.remove();
  return width;
}

/**
 * For the column in the scroll view. Moves it by half the scrollbar's width, as far as there is space, because the
 * headings above have no scrollbar next to them.
 */
export const steadyColumn: object = {
  left: `clamp(0px, (100% - ${column.maxWidth}px) / 2, ${measureScrollbar() / 2}px)`,
};
