/** These keys write nothing by themselves. With some of them, the user switches to another keyboard layout. */
export const TYPING_MODIFIERS = ['Shift', 'CapsLock', 'AltGraph', 'Alt', 'Control', 'Meta', 'Dead'];

/** On Apple's keyboards, Option ("Alt") writes characters such as "ł" or "@", and isn't used for shortcuts. */
const altWritesText = navigator.userAgent.includes('Mac OS');

/**
 * Other keys have long ASCII names, such as "Enter". An Indic key may write several characters, but none in ASCII.
 * Tools that fill in forms send events without a `key`.
 */
const writesText = (key = '') => [...key].length === 1 || /[^ -~]/.test(key);

/** Whether the key writes text and isn't part of a shortcut, such as Ctrl+C. */
export const isTypingKey = (event: KeyboardEvent) =>
  writesText(event.key) &&
  (event.getModifierState('AltGraph') ||
    !(event.ctrlKey || event.metaKey || (event.altKey && !altWritesText)));

/**
 * Collects what the user types, wherever the focus is, and calls `onChange` with all of it after each key. Ends at keys
 * such as Escape, at a press, or when the returned function is called.
 */
export function collectTyping(onChange: (typed: string) => void): () => void {
  let typed = '';

  function onKeyDown(event: KeyboardEvent) {
    const { key } = event;
    if (TYPING_MODIFIERS.includes(key)) return;
    // 229: an input method handles this key, and the focused field gets its text. On a Mac, `key` is still a letter.
    if (event.keyCode === 229) return stop();
    const addsText = isTypingKey(event);
    if (!addsText && !(typed && ['Backspace', 'Enter'].includes(key))) return stop();
    event.preventDefault();
    event.stopPropagation();
    if (key === 'Enter') return;
    const erasesWord = event.ctrlKey || event.altKey || event.metaKey;
    typed = addsText ? typed + key : typed.replace(erasesWord ? /\S*\s*$/ : /.$/u, '');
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
