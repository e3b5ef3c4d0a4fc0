type Field = { focus: () => void } | null;

/**
 * Focuses a field, unless that would open an on-screen keyboard. If `lastControl` is given, the focus must still be in
 * it.
 */
export function focusOnDesktop(field: Field, lastControl?: object | null) {
  if (lastControl instanceof Element && !lastControl.contains(document.activeElement)) return;
  if (hasMouse()) field?.focus();
}

/** Whether the device has a mouse or trackpad, and so most likely a keyboard. */
export const hasMouse = () => matchMedia('(hover: hover) and (pointer: fine)').matches;
