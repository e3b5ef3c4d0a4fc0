/** Key codes, as a Cyrillic or Greek keyboard writes other letters with these keys. */
const [A, F, G] = [65, 70, 71];

export function beforeWholePage(prepare: () => void): () => void {
  function listen({ key, keyCode, ctrlKey, metaKey, target }: KeyboardEvent) {
    const isCommand = ctrlKey || metaKey;
    // In a field, Ctrl+A selects only its text.
    if (isCommand && keyCode === A && !(target as Element).matches('input, textarea')) prepare();
    // Waits until the browser has opened its search field, as letters typed before would go to the page.
    if (key === 'F3' || (isCommand && [F, G].includes(keyCode))) setTimeout(prepare);
  }
  window.addEventListener('keydown', listen, true);
  return () => window.removeEventListener('keydown', listen, true);
}
