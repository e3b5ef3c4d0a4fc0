export const TYPING_MODIFIERS = ['Shift', 'CapsLock', 'AltGraph', 'Dead'];

/**
 * Whether the key writes text. Other keys have English names, such as "Enter". A key of an Indic keyboard may
 * write several characters, and tools that fill in forms send events without a `key`.
 */
const writesText = (key = '') => [...key].length === 1 || /[^ -~]/.test(key);

/** Whether the key writes text and isn't part of a shortcut, such as Ctrl+C. */
export const isLetter = (event: KeyboardEvent) =>
  writesText(event.key) &&
  (event.getModifierState('AltGraph') || !(event.ctrlKey || event.metaKey || event.altKey));

/**
 * Collects what the user types, wherever the focus is, and calls `onChange` with all of it after each key. Ends at any
 * other key and at a press, because the user then works with what is on screen. Returns a function that ends it.
 */
export function takeLetters(onChange: (typed: string) => void): () => void {
  let typed = '';

  function take(event: KeyboardEvent) {
    const { key } = event;
    if (TYPING_MODIFIERS.includes(key)) return;
    const adds = isLetter(event);
    if (!adds && !(typed && ['Backspace', 'Enter'].includes(key))) return stop();
    event.preventDefault();
    event.stopPropagation();
    if (key === 'Enter') return;
    typed = adds ? typed + key : [...typed].slice(0, -1).join('');
    onChange(typed);
  }
  function stop() {
    window.removeEventListener('keydown', take, true);
    window.removeEventListener('pointerdown', stop, true);
  }
  window.addEventListener('keydown', take, true);
  window.addEventListener('pointerdown', stop, true);
  return stop;
}
