/** A hidden tab gets its answers as any other. */
export function fetchWhileAway() {}
