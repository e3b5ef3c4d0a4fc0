/**
 * Focuses the field only on a device with a mouse, and only while an element passed as `from`
 * still contains the focus.
 */
type Field = { focus: () => void } | null;

export function inviteTyping(field: Field, from?: object | null) {
  if (from instanceof Element && !from.contains(document.activeElement)) return;
  if (typesUnasked()) field?.focus();
}

export const typesUnasked = () => matchMedia('(hover: hover) and (pointer: fine)').matches;
