let asks = true;

function askFirst(event: BeforeUnloadEvent) {
  if (!asks) return;
  event.preventDefault();
  // Chrome before version 119 only asks if this is set.
  event.returnValue = true;
}

/** Makes the browser ask the user before it closes or reloads the page, or stops that. */
export function askBeforeUnload(isOn: boolean) {
  if (isOn) window.addEventListener('beforeunload', askFirst);
  else window.removeEventListener('beforeunload', askFirst);
}

/** Reloads the page without that question. Browsers on iPhones never ask it, so the caller has already done so. */
export function reloadPage() {
  askBeforeUnload(false);
  window.location.reload();
}

/**
 * Opens a link such as "tel:" without that question. The browser takes it for leaving the page until it knows that
 * another program opens it.
 */
export function withoutAsking(openLink: () => void) {
  asks = false;
  openLink();
  setTimeout(() => {
    asks = true;
  }, 1000);
}
