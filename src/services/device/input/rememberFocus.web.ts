/** A control, and where it stands: the browser moves a range as the page changes around it. */
type Place = { control: HTMLElement; range: Range };

/**
 * Has the focus in place of a control that went with it, or was switched off, by its own press. The browser would give
 * it to the page as a whole; from here the next Tab goes on where the control stood.
 */
const standIn = document.createElement('span');
standIn.tabIndex = -1;
// It makes no gap in a row, and a rule in public/index.html takes its ring away.
standIn.style.position = 'absolute';
standIn.dataset.catchesFocus = '';

function placeOf(control: EventTarget | null): Place | undefined {
  if (!(control instanceof HTMLElement) || control === document.body) return;
  const range = new Range();
  range.selectNode(control);
  return { control, range };
}

const isUsable = (control: HTMLElement) => control.isConnected && !control.matches(':disabled');

const isDrawn = (control: HTMLElement) => control.getClientRects().length > 0;

/** Nowhere, where a control was, or in something that is out of reach. */
export function isFocusLost() {
  const now = document.activeElement;
  return (
    !(now instanceof HTMLElement) ||
    now === document.body ||
    now === standIn ||
    !isUsable(now) ||
    // The browser takes it from what has just been hidden a frame later.
    !isDrawn(now) ||
    now.closest('[inert], [aria-hidden=true]') !== null
  );
}

/** Unless somebody else has taken it. */
function giveBack({ control, range }: Place) {
  if (!isFocusLost()) return;
  if (control !== standIn && isUsable(control)) {
    control.focus({ preventScroll: true });
  } else {
    range.collapse();
    // Firefox refuses to move what stands last within the same parent already.
    standIn.remove();
    range.insertNode(standIn);
    standIn.focus({ preventScroll: true });
  }
}

let focused: Place | undefined;

document.addEventListener('focusin', ({ target }) => {
  focused = placeOf(target);
});
document.addEventListener('focusout', () => {
  queueMicrotask(() => {
    if (document.activeElement !== document.body) return;
    // What is still here has been left by its user.
    if (focused?.control.isConnected) focused = undefined;
    // Below a window it waits: that gives the focus back.
    if (!standIn.closest('[inert]')) standIn.remove();
  });
});
new MutationObserver(() => {
  const place = focused;
  if (!place || isUsable(place.control)) return;
  focused = undefined;
  giveBack(place);
}).observe(document, { childList: true, subtree: true, attributeFilter: ['disabled'] });

/**
 * A click that leads out of a frame gives the focus to the document first, and Firefox says so. An open window would
 * take that for the focus leaving it and fetch it back, before what was clicked has it.
 */
addEventListener('focus', (event) => event.target === document && event.stopPropagation(), true);

/**
 * With its window, a field loses the focus and gets it back. Its user hasn't left it: it hears of that only once they
 * have come back to something else.
 */
let waiting: EventTarget | null = null;
function keepFromField(event: FocusEvent) {
  if (event.target !== document.activeElement) return;
  waiting = event.target;
  event.stopImmediatePropagation();
}
function returnToField(event: FocusEvent) {
  if (event.target === waiting) event.stopImmediatePropagation();
  else waiting?.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
  waiting = null;
}
addEventListener('focusout', keepFromField, true);
addEventListener('focusin', returnToField, true);
// The browser's own search leaves the focus nowhere.
addEventListener('focus', (event) => document.activeElement === document.body && returnToField(event));

const CONTROLS = 'a[href], button, input, select, textarea, iframe, [tabindex], [contenteditable=true]';

const isInTabOrder = (control: HTMLElement) =>
  control.tabIndex >= 0 &&
  isUsable(control) &&
  isDrawn(control) &&
  !control.closest('[inert], [aria-hidden=true]');

/**
 * Backwards from a window's first control leads to its last. The window's own trap would stop at whatever takes the
 * focus first, and that may be no control.
 */
function leadRound(event: KeyboardEvent) {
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
// On its way down: React Native's text fields let no key out.
document.addEventListener('keydown', leadRound, true);

/** Call the answer to give the keyboard's focus back to who has it now, or to its place. */
export function rememberFocus() {
  const place = placeOf(document.activeElement);
  return () => {
    // A frame later: until then the element may still stand in a part of the page that is shut off.
    if (place) requestAnimationFrame(() => giveBack(place));
  };
}
