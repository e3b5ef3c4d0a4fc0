/**
 * Whether pickers and tabs only open during a user's press, as in browsers. On iOS they must even wait, because a
 * picker closes together with the sheet below it.
 */
export const mustActDuringPress: boolean = false;
