/**
 * Phones open pickers at any time. On iOS they even have to wait, because a picker closes together with the sheet on
 * which it was opened.
 */
export const mustActDuringPress: boolean = false;
