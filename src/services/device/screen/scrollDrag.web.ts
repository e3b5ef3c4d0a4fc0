/**
 * A browser knows no drags: "on-drag" would take the focus from a field with every scroll there, also with
 * the app's own, as while a reply is followed.
 */
export const scrollDragProps = (onDrag?: () => void) => ({ onWheel: onDrag, onTouchMove: onDrag });
