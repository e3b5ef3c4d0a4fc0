/**
 * A computer's browser may draw a scrollbar beside the rows. Without a place of its own it would make them narrower and
 * higher, go when they fit again, and so on without end.
 */
export const steadyWidth = { style: { scrollbarGutter: 'stable' } };
