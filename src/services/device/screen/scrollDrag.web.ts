/**
 * Browsers report no drags, and "on-drag" would take the focus from a field even when the app itself scrolls to follow
 * a reply.
 */
export const scrollDragProps = (onDrag?: () => void) => ({ onWheel: onDrag, onTouchMove: onDrag });
