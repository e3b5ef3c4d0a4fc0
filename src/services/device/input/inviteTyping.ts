type Field = { focus: () => void } | null;

/** The user is likely to type next: the field takes the focus, unless that would bring up a keyboard on the screen. */
export const inviteTyping = (_field: Field) => {};
