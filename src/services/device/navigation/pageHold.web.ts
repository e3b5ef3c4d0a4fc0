const askFirst = (event: Event) => event.preventDefault();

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
