/**
 * Whether pickers and tabs only open during a user's press, as in browsers. On iOS they must wait, because a picker
 * closes with the sheet below it.
 */
export const mustActDuringPress: boolean = false;
