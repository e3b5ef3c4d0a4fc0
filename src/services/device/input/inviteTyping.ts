type Field = { focus: () => void } | null;

/**
 * The user is likely to type next: the field takes the focus, unless that would bring up a keyboard on the screen. With
 * the control at which they were, only if they are still there.
 */
export const inviteTyping = (_field: Field, _from?: object | null) => {};

/** Whether a field may have the focus unasked: no keyboard comes up on the screen with it. */
export const typesUnasked = () => false;
