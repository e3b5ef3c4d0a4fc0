// Keeps the keyboard focus in its place. `rememberFocus` is for modals and for copying. The rest works by itself:
// - The focused control is removed or disabled → an invisible stand-in takes the focus. The next Tab continues there.
// - The browser's window becomes inactive → the field in use doesn't notice.
// - Shift+Tab on a modal's first control → the focus goes to its last control.

/** A control and its place in the page. The browser updates the range itself. */
type Place = { control: HTMLElement; range: Range };

const standIn = document.createElement('span');
standIn.tabIndex = -1;
// Absolute, so that it makes no gap in a row. A rule in public/index.html hides its focus ring.
standIn.style.position = 'absolute';
standIn.dataset.catchesFocus = '';

function placeOf(control: EventTarget | null): Place | undefined {
  if (!(control instanceof HTMLElement) || control === document.body) return;
  const range = new Range();
  range.selectNode(control);
  return { control, range };
}

const isUsable = (control: HTMLElement) => control.isConnected && !control.matches(':disabled');

const isVisible = (control: HTMLElement) => control.getClientRects().length > 0;

export function isFocusLost() {
  const focused = document.activeElement;
  return (
    !(focused instanceof HTMLElement) ||
    focused === document.body ||
    focused === standIn ||
    !isUsable(focused) ||
    // An element that has just been hidden keeps the focus for one more frame.
    !isVisible(focused) ||
    focused.closest('[inert], [aria-hidden=true]') !== null
  );
}

/** Focuses the control, or its place if it can't be used. */
function restoreFocus({ control, range }: Place) {
  if (!isFocusLost()) return;
  // `control` may be the stand-in itself. It may have been moved, so it is put back.
  if (control !== standIn && isUsable(control)) {
    control.focus({ preventScroll: true });
  } else {
    // The range still surrounds a disabled control. Collapsed, it is the position behind the control.
    range.collapse();
    // Firefox refuses to move the last child within the same parent.
    standIn.remove();
    range.insertNode(standIn);
    standIn.focus({ preventScroll: true });
  }
}

let focusedPlace: Place | undefined;

document.addEventListener('focusin', ({ target }) => {
  focusedPlace = placeOf(target);
});
document.addEventListener('focusout', () => {
  queueMicrotask(() => {
    if (document.activeElement !== document.body) return;
    // The user has left a control that still exists. The observer below needs the place of a removed one.
    if (focusedPlace?.control.isConnected) focusedPlace = undefined;
    // An open modal makes the page below it inert, and gives the focus back to the stand-in when it closes.
    if (!standIn.closest('[inert]')) standIn.remove();
  });
});
new MutationObserver(() => {
  const place = focusedPlace;
  if (!place || isUsable(place.control)) return;
  focusedPlace = undefined;
  restoreFocus(place);
}).observe(document, { childList: true, subtree: true, attributeFilter: ['disabled'] });

/**
 * When a click leaves an iframe, Firefox first reports a focus event on the document. An open modal would then pull the
 * focus back.
 */
addEventListener('focus', (event) => event.target === document && event.stopPropagation(), true);

/**
 * The field that had the focus when the browser's window became inactive. The user hasn't left it, so the app doesn't
 * receive its `focusout`. When the window is active again:
 * - The field still has the focus → the app doesn't receive its `focusin` either.
 * - Another element has the focus → the app receives the field's `focusout` now.
 */
let fieldOfInactiveWindow: EventTarget | null = null;
function handleWindowLeft(event: FocusEvent) {
  // If only the window has lost the focus, the field is still the active element.
  if (event.target !== document.activeElement) return;
  fieldOfInactiveWindow = event.target;
  event.stopImmediatePropagation();
}
function handleWindowReturn(event: FocusEvent) {
  if (event.target === fieldOfInactiveWindow) event.stopImmediatePropagation();
  else fieldOfInactiveWindow?.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
  fieldOfInactiveWindow = null;
}
addEventListener('focusout', handleWindowLeft, true);
addEventListener('focusin', handleWindowReturn, true);
// The browser's own page search leaves the focus on the body, without a `focusin`.
addEventListener('focus', (event) => document.activeElement === document.body && handleWindowReturn(event));

const CONTROLS = 'a[href], button, input, select, textarea, iframe, [tabindex], [contenteditable=true]';

const isInTabOrder = (control: HTMLElement) =>
  control.tabIndex >= 0 &&
  isUsable(control) &&
  isVisible(control) &&
  !control.closest('[inert], [aria-hidden=true]');

/**
 * Moves Shift+Tab from the first control of a modal to its last. The modal's own focus trap would stop at an element
 * that isn't a control.
 */
function wrapToLastControl(event: KeyboardEvent) {
  const from = document.activeElement;
  const dialog =
    event.key === 'Tab' && event.shiftKey && !event.isComposing && from?.closest('[aria-modal=true]');
  if (!from || !dialog) return;
  const controls = [...dialog.querySelectorAll<HTMLElement>(CONTROLS)].filter(isInTabOrder);
  const isBefore = (control: HTMLElement) =>
    control !== from && from.compareDocumentPosition(control) & Node.DOCUMENT_POSITION_PRECEDING;
  if (controls.some(isBefore)) return;
  event.preventDefault();
  controls.at(-1)?.focus();
}
// Listens in the capture phase, because React Native's text fields stop the propagation of keys.
document.addEventListener('keydown', wrapToLastControl, true);

/** Returns a function that gives the focus back to the element that has it now. */
export function rememberFocus() {
  const place = placeOf(document.activeElement);
  return () => {
    // Waits a frame, because the element may still be in an inert part of the page.
    if (place) requestAnimationFrame(() => restoreFocus(place));
  };
}
