type Field = { focus: () => void } | null;

/**
 * Focuses a field on a device with a mouse. Elsewhere this would open an on-screen keyboard. If `lastControl` is given,
 * the focus must still be in it.
 */
export const focusOnDesktop = (_field: Field, _lastControl?: object | null) => {};

/** Whether the device has a mouse or trackpad, and so most likely a keyboard. Always false in the phone apps. */
export const hasMouse = () => false;
