type Field = { focus: () => void } | null;

export function inviteTyping(field: Field) {
  if (matchMedia('(hover: hover) and (pointer: fine)').matches) field?.focus();
}
