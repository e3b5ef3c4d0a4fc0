/** `distance` dragged down in points, `speed` downward in points per millisecond. */
export const shouldDismissSheet = (distance: number, speed: number, farEnough = 100) =>
  distance > farEnough || speed > 0.5;

/** `offset` of a list pulled down past its top, which is negative there. */
export const shouldDismissFromOverscroll = (offset: number) => offset < -56;
