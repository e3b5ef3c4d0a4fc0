type Field = { focus: () => void } | null;

export function inviteTyping(field: Field, from?: object | null) {
  if (from instanceof Element && !from.contains(document.activeElement)) return;
  if (matchMedia('(hover: hover) and (pointer: fine)').matches) field?.focus();
}
