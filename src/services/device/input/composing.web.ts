let composingField: EventTarget | null = null;
const noteComposition = ({ type, target }: Event) => {
  composingField = type === 'compositionstart' ? target : null;
};
// On-screen keyboards never finish composing the last word, so they are ignored.
if (!matchMedia('(pointer: coarse)').matches)
  for (const type of ['compositionstart', 'compositionend'])
    window.addEventListener(type, noteComposition, true);

// A field that is removed while composing sends no `compositionend`, so this also checks the focus.
export const isComposing = () => composingField !== null && composingField === document.activeElement;
