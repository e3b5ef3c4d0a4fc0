/** `distance` is in points, and `speed` in points per millisecond, both downwards. */
export const shouldDismissSheet = (distance: number, speed: number, farEnough = 100) =>
  distance > farEnough || speed > 0.5;

/** `offset` is a list's scroll position, which is negative beyond its top. */
export const shouldDismissFromOverscroll = (offset: number) => offset < -56;
