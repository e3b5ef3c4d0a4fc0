/**
 * Phones open pickers at any time. On iOS they must even wait, because a picker closes together with the sheet below
 * it.
 */
export const mustActDuringPress: boolean = false;
