export const AROUND_LETTERS = ['Shift', 'CapsLock', 'AltGraph', 'Dead'];

/**
 * Other keys have names in plain English. One of an Indic keyboard may write several characters. What fills in forms
 * sends keys without a name.
 */
const writes = (key = '') => [...key].length === 1 || /[^ -~]/.test(key);

/** Whether a key writes, and calls nothing. */
export const isLetter = (event: KeyboardEvent) =>
  writes(event.key) &&
  (event.getModifierState('AltGraph') || !(event.ctrlKey || event.metaKey || event.altKey));

/**
 * Takes what is typed, wherever the focus is or moves to, and calls back with all of it. Any other key or a press ends
 * that: whoever has looked up uses the page as it is. Returns how to stop.
 */
export function takeLetters(onChange: (typed: string) => void): () => void {
  let typed = '';

  function take(event: KeyboardEvent) {
    const { key } = event;
    if (AROUND_LETTERS.includes(key)) return;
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
