import type { HoldCursor } from './holdCursor.types';

/** Phones keep the cursor's distance to the end of the text. */
export const holdCursor: HoldCursor = () => () => {};
