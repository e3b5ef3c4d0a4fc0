let holder: ((event: PopStateEvent) => void) | null = null;

/** At start-up: only a listener that is older than the router's can keep an event from it. */
export function installHistoryGuard() {
  window.addEventListener('popstate', (event) => holder?.(event));
}

/**
 * Holds the browser's back button and a closing of the tab, until the returned function is called. The
 * router follows that button by replacing its whole state, which asks no screen.
 */
export function guardHistory(pathname: string, onAttempt: (leave: () => void) => void): () => void {
  const askFirst = (event: Event) => event.preventDefault();
  const readEntry = () => ({ state: history.state, url: location.href });
  let entry = readEntry();

  function hold(event: PopStateEvent) {
    // The address catches up with a screen that is shown already.
    if (location.pathname === pathname) {
      entry = readEntry();
      return;
    }
    event.stopImmediatePropagation();
    history.pushState(entry.state, '', entry.url);
    onAttempt(() => {
      release();
      history.back();
    });
  }

  function release() {
    if (holder === hold) holder = null;
    window.removeEventListener('beforeunload', askFirst);
  }

  holder = hold;
  window.addEventListener('beforeunload', askFirst);
  return release;
}
