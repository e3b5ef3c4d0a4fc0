/**
 * Browsers report no drags. There, "on-drag" would take the focus from a field at every scroll, even when the app
 * itself scrolls to follow a reply.
 */
export const scrollDragProps = (onDrag?: () => void) => ({ onWheel: onDrag, onTouchMove: onDrag });
