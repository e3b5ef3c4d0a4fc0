type Field = { focus: () => void } | null;

export function focusOnDesktop(field: Field, lastControl?: object | null) {
  if (lastControl instanceof Element && !lastControl.contains(document.activeElement)) return;
  if (hasMouse()) field?.focus();
}

export const hasMouse = () => matchMedia('(hover: hover) and (pointer: fine)').matches;
