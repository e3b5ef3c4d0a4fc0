export const TYPING_MODIFIERS = ['Shift', 'CapsLock', 'AltGraph', 'Dead'];

/**
 * Other keys have long ASCII names, such as "Enter". An Indic key may write several characters, but none in ASCII.
 * Tools that fill in forms send events without a `key`.
 */
const writesText = (key = '') => [...key].length === 1 || /[^ -~]/.test(key);

/** Whether the key writes text and isn't part of a shortcut, such as Ctrl+C. */
export const isTypingKey = (event: KeyboardEvent) =>
  writesText(event.key) &&
  (event.getModifierState('AltGraph') || !(event.ctrlKey || event.metaKey || event.altKey));

/**
 * Collects what the user types, wherever the focus is, and calls `onChange` with all of it after each key. Ends at any
 * other key, at a press, or when the returned function is called.
 */
export function collectTyping(onChange: (typed: string) => void): () => void {
  let typed = '';

  function onKeyDown(event: KeyboardEvent) {
    const { key } = event;
    if (TYPING_MODIFIERS.includes(key)) return;
    const addsText = isTypingKey(event);
    if (!addsText && !(typed && ['Backspace', 'Enter'].includes(key))) return stop();
    event.preventDefault();
    event.stopPropagation();
    if (key === 'Enter') return;
    typed = addsText ? typed + key : [...typed].slice(0, -1).join('');
    onChange(typed);
  }
  function stop() {
    window.removeEventListener('keydown', onKeyDown, true);
    window.removeEventListener('pointerdown', stop, true);
  }
  window.addEventListener('keydown', onKeyDown, true);
  window.addEventListener('pointerdown', stop, true);
  return stop;
}
