function askFirst(event: BeforeUnloadEvent) {
  event.preventDefault();
  // Without it, Chrome before version 119 doesn't ask.
  event.returnValue = true;
}

/** While it is held, the browser asks before it closes the page or loads it anew. */
export function holdPage(isHeld: boolean) {
  if (isHeld) window.addEventListener('beforeunload', askFirst);
  else window.removeEventListener('beforeunload', askFirst);
}

/** Without that question: iPhones never ask it, so whoever calls this has done so. */
export function reloadPage() {
  holdPage(false);
  window.location.reload();
}
