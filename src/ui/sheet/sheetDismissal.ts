/** `distance` dragged down in points, `speed` downward in points per millisecond. */
export const shouldDismissSheet = (distance: number, speed: number) => distance > 100 || speed > 0.5;

/** `offset` of a list pulled down past its top, which is negative there. */
export const shouldDismissFromOverscroll = (offset: number) => offset < -56;
