import { column } from '../column';

/**
 * For a scroll view. A computer's browser may draw a scrollbar beside the rows. Without a place of its own it would make
 * them narrower and higher, go when they fit again, and so on without end.
 */
export const steadyWidth: object = { scrollbarGutter: 'stable' };

/** 0 where the browser draws it over the rows. */
function measureScrollbar() {
  const probe = document.createElement('div');
  probe.style.cssText = 'position: absolute; visibility: hidden; overflow: scroll';
  document.body.append(probe);
  const width = probe.offsetWidth - probe.clientWidth;
  probe.remove();
  return width;
}

/** For the column in it, as far as that has room: the headings above have no scrollbar beside them. */
export const steadyColumn: object = {
  left: `clamp(0px, (100% - ${column.maxWidth}px) / 2, ${measureScrollbar() / 2}px)`,
};
