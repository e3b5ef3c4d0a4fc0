let field: EventTarget | null = null;
const note = ({ type, target }: Event) => {
  field = type === 'compositionstart' ? target : null;
};
// To a keyboard on the screen the last word is never done.
if (!matchMedia('(pointer: coarse)').matches)
  for (const type of ['compositionstart', 'compositionend']) window.addEventListener(type, note, true);

// One that has gone tells of no end.
export const isComposing = () => field !== null && field === document.activeElement;
