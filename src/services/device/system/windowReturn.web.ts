/**
 * Calls `listener` when the user returns from another window to the app's, which may have stayed visible beside it.
 * Going from a frame within the app, such as the canvas's editor, to the app itself is no return.
 */
export function onWindowReturn(listener: () => void) {
  let wasLeft = !document.hasFocus();
  // During the event, no frame has the focus yet.
  const noteBlur = () => setTimeout(() => (wasLeft = !document.hasFocus()));
  addEventListener('blur', noteBlur);
  addEventListener('focus', () => {
    if (wasLeft) listener();
    wasLeft = false;
  });
}
