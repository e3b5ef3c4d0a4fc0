type Field = { focus: () => void } | null;

/**
 * Focuses a field in which the user is likely to type next, but only on a device with a mouse: elsewhere this
 * would open an on-screen keyboard. If `from` is given, the control that the user was at, the focus must
 * still be inside it.
 */
export const inviteTyping = (_field: Field, _from?: object | null) => {};

/**
 * Whether the device has a mouse or a trackpad, and so most likely a real keyboard. Always false in the phone
 * apps.
 */
export const typesUnasked = () => false;
