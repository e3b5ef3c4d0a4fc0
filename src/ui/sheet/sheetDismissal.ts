/**
 * `distance` is how far the sheet was dragged down, in points. `speed` is in points per millisecond, also downwards.
 */
export const shouldDismissSheet = (distance: number, speed: number, farEnough = 100) =>
  distance > farEnough || speed > 0.5;

/** `offset` is the scroll position of a list, which is negative when it is pulled down beyond its top. */
export const shouldDismissFromOverscroll = (offset: number) => offset < -56;
