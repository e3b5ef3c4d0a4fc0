import type { HoldCursor } from './holdCursor.types';

/**
 * Phones don't tell where the cursor is, only that it moves. On iOS, it keeps its distance to the end of the text, and on
 * Android its share of the length.
 */
export const holdCursor: HoldCursor = () => () => {};
