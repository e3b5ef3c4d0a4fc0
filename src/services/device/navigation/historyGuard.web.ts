import { layerToClose } from '../screen/backButton.web';

// What the browser's back and forward buttons do. They send a `popstate` event, which this file receives first:
// - The back button closes what `layerToClose` returns, such as a sheet.
// - Otherwise, the latest handler of `interceptBackButton` or `closeOnBackButton` is called.
// - Without a handler, the router handles the event, and a screen with `addPlaceToHistory` shows the entry's place.

type BackHandler = {
  onPopState: (event: PopStateEvent) => void;
  /** Returns what to call once the browser is back at the screen's entry. Undefined if the press stays on the screen. */
  onBackPress: (stepsBack: number) => (() => void) | undefined;
};

/** Handlers for the back button. Only the last one is called. */
let backHandlers: BackHandler[] = [];
/** Whether the app has called `history.back()`, and the browser hasn't arrived yet. */
let isGoingBack = false;
let placeListener: ((place: string, isLate: boolean) => void) | null = null;
/**
 * Set if the user has come by the browser's buttons or a reload, and the screen hasn't been told yet. `shownFirst` is the
 * place with which the screen has opened meanwhile.
 */
let arrival: { shownFirst?: string } | null = null;
/**
 * The number of the history entry that the app shows. Each entry's number is one higher than the one before, so an
 * arrival at a lower number means the back button.
 */
let shownEntry = history.state?.number ?? 0;

/** The longest wait for the browser's arrival, as there is no event if it stays at the same entry. */
const MAX_WAIT_MS = 3000;

/** After this time, the router has written the address of a screen that has just opened. */
const SETTLED_MS = 300;

/**
 * Delays the router's writes to the history until the browser has arrived at the previous entry. When a screen closes,
 * the router goes back, waits 100 ms, and writes the new address into the current entry. Firefox takes longer: the
 * address went into the entry that was being left, and the late arrival looked like a press of the back button.
 *
 * Returns a function to call on arrival. It makes the writes and returns their number, or undefined if nothing has
 * called `history.go`.
 */
function delayWritesUntilArrival(): () => number | undefined {
  let delayedWrites: (() => void)[] | undefined;
  let timer: ReturnType<typeof setTimeout>;

  function arrive() {
    clearTimeout(timer);
    const writes = delayedWrites;
    delayedWrites = undefined;
    for (const write of writes ?? []) write();
    return writes?.length;
  }

  const go = history.go.bind(history);
  history.go = (delta) => {
    delayedWrites ??= [];
    clearTimeout(timer);
    timer = setTimeout(arrive, MAX_WAIT_MS);
    go(delta);
  };
  // The router doesn't know `place`, so this keeps it in an entry that the router rewrites.
  const replace = history.replaceState.bind(history);
  history.replaceState = (state, ...rest) => replace({ place: history.state?.place, ...state }, ...rest);

  for (const name of ['pushState', 'replaceState'] as const) {
    const writeEntry = history[name].bind(history);
    const write: typeof writeEntry = (state, ...rest) => {
      shownEntry = (history.state?.number ?? 0) + (name === 'pushState' ? 1 : 0);
      writeEntry({ ...state, number: shownEntry }, ...rest);
    };
    history[name] = (...entry) =>
      delayedWrites ? void delayedWrites.push(() => write(...entry)) : write(...entry);
  }
  return arrive;
}

/**
 * The router reads the address as soon as its script runs, but listens to the browser's buttons a moment later. If the
 * user goes back from /meetings to a chat in between, the router would write "/meetings" into the chat's entry. So this
 * drops what it writes first, and repeats the event for it.
 */
function repeatEarlyPress(loadedAddress = '') {
  const pathOf = (address: string | URL) => new URL(address, location.href).pathname;
  let router: 'starting' | 'outdated' | 'listening' = 'starting';
  const replace = history.replaceState.bind(history);
  function repeatEvent() {
    router = 'listening';
    dispatchEvent(new PopStateEvent('popstate', { state: history.state }));
  }
  history.replaceState = (state, title, url) => {
    if (router === 'starting' && url) {
      const path = pathOf(url);
      const isOutdated = path === pathOf(loadedAddress) && path !== location.pathname;
      router = isOutdated ? 'outdated' : 'listening';
      if (isOutdated) setTimeout(repeatEvent);
    }
    if (router !== 'outdated') replace(state, title, url);
  };
}

/** Call this at start-up. Only a listener that was added before the router's can keep an event from it. */
export function installHistoryGuard() {
  const arrive = delayWritesUntilArrival();
  const [pageLoad] = performance.getEntriesByType('navigation') as PerformanceNavigationTiming[];
  repeatEarlyPress(pageLoad?.name);
  // The place of a chat that the service hasn't confirmed ends in "?".
  const isConfirmed = !history.state?.place?.endsWith('?');
  const isReturning = pageLoad?.type === 'back_forward' || (pageLoad?.type === 'reload' && isConfirmed);
  arrival = isReturning ? {} : null;
  /**
   * Closes a sheet or a document after a back press, or asks before the user leaves a form. The browser first returns to
   * the entry that the press has left. If the app added an entry instead, the forward button would have nowhere to go,
   * and Chrome's next back press would leave the app, unless the user has touched the page in between.
   */
  let closeOnReturn: (() => void) | undefined;
  let returnedAt = Number.NEGATIVE_INFINITY;
  window.addEventListener('popstate', (event) => {
    const stepsBack = shownEntry - history.state?.number;
    const writeCount = arrive();
    const close = closeOnReturn;
    closeOnReturn = undefined;
    // A second press may arrive while the browser is still returning from the first.
    const isUserPress = !isGoingBack && (writeCount === undefined || close !== undefined);
    isGoingBack = false;
    // The browser is back at the entry that the press had left.
    if (close && stepsBack === 0) {
      event.stopImmediatePropagation();
      returnedAt = performance.now();
      close();
      return;
    }
    // In Safari, the second press of a double press goes one entry too far.
    if (isUserPress && stepsBack === 2 && performance.now() - returnedAt < SETTLED_MS) {
      event.stopImmediatePropagation();
      // Arrives as if the user had pressed the button, unlike the app's own `history.go`.
      History.prototype.go.call(history, 1);
      return;
    }
    const handler = backHandlers.at(-1);
    if (isUserPress && stepsBack > 0) closeOnReturn = layerToClose() ?? handler?.onBackPress(stepsBack);
    if (closeOnReturn) {
      event.stopImmediatePropagation();
      history.go(stepsBack);
      return;
    }
    shownEntry = history.state?.number;
    // The router's delayed writes have made this event out of date.
    if (writeCount) event.stopImmediatePropagation();
    arrival = !handler && writeCount === undefined ? {} : null;
    const listener = placeListener;
    if (handler) handler.onPopState(event);
    // Runs after the router, which may unmount the screen.
    else if (listener) setTimeout(() => listener === placeListener && notifyPlaceListener());
  });
}

/** Whether the screen is about to show another place, for a moment after a reload. */
export const isPlacePending = () => arrival !== null && placeListener !== null;

function notifyPlaceListener(isLate = false) {
  if (!arrival || !placeListener) return;
  arrival = null;
  const { place } = history.state ?? {};
  if (place !== undefined) placeListener(place, isLate);
}

/**
 * Gives each `place` an entry of its own in the browser's history. A screen that shows different things at the same
 * address, such as the chat screen, needs this for the back button. If `onReturn` returns false, the user stays at the
 * current place. `isLate`: the screen has just opened, such as after a reload, and the user may have used it already.
 *
 * The place of a chat that the service hasn't confirmed yet ends in "?". A reload doesn't return to it, and the
 * confirmed chat's place replaces its entry.
 */
export function addPlaceToHistory(
  place: string,
  pathname: string,
  onReturn: (place: string, isLate: boolean) => boolean,
): () => void {
  function addEntry() {
    const { state } = history;
    if (location.pathname !== pathname) return;
    // The first place uses the screen's own entry.
    const usesCurrentEntry = state?.place === undefined || state.place === `${place}?`;
    if (usesCurrentEntry) history.replaceState({ ...state, place }, '');
    else if (state.place !== place) history.pushState({ ...state, place }, '');
  }
  function settle() {
    if (!arrival) return addEntry();
    // By now, a screen that has just opened has restored the user's unsent text, which is taken along to that place.
    notifyPlaceListener(true);
    // If the user presses the back button in the meantime, a new entry would cost them those of the forward button.
    timer = setTimeout(settle, SETTLED_MS);
  }
  if (arrival) arrival.shownFirst ??= place;
  // The user has already gone on, such as to the new chat of a message that they sent right after a reload.
  if (arrival?.shownFirst !== place) arrival = null;
  let timer = setTimeout(settle, SETTLED_MS);
  placeListener = (returnedTo, isLate) => {
    if (!onReturn(returnedTo, isLate)) history.pushState({ ...history.state, place }, '');
  };
  return () => {
    clearTimeout(timer);
    placeListener = null;
  };
}

/**
 * Intercepts the browser's back and forward buttons until the returned function is called. Otherwise the router would
 * replace its whole state without asking the screen. `onAttempt` receives a function that leaves the screen after all.
 */
export function interceptBackButton(
  onAttempt: (leave: () => void) => void,
  pathname = location.pathname,
): () => void {
  const readEntry = () => ({ state: history.state, url: location.href });
  let entry = readEntry();
  const isOnScreen = () => location.pathname === pathname && history.state?.place === entry.state?.place;

  const attempt = (stepsBack: number) =>
    onAttempt(() => {
      release();
      isGoingBack = true;
      History.prototype.go.call(history, -stepsBack);
    });

  function onPopState(event: PopStateEvent) {
    if (isOnScreen()) {
      // The user has gone back from the spare entry that `closeOnBackButton` adds.
      if (entry.state?.isSpare && !history.state?.isSpare) {
        event.stopImmediatePropagation();
        entry = readEntry();
        onAttempt(() => {});
        return;
      }
      // The address has only caught up with a screen that is already shown.
      entry = readEntry();
      return;
    }
    event.stopImmediatePropagation();
    // Stays at the screen's entry until the screen may be left.
    history.pushState(entry.state, '', entry.url);
    attempt(1);
  }

  const handler: BackHandler = {
    onPopState,
    onBackPress: (stepsBack) => (isOnScreen() ? undefined : () => attempt(stepsBack)),
  };
  function release() {
    backHandlers = backHandlers.filter((other) => other !== handler);
  }

  backHandlers.push(handler);
  return release;
}

/**
 * Lets the back button close something that covers a screen. If the page was opened by its address, the app has no
 * earlier entry, and the browser would leave without an event. So this adds a spare entry to go back from.
 */
export function closeOnBackButton(onBack: () => void, pathname?: string) {
  // Older browsers have no `navigation`.
  const { navigation } = window as Partial<Window>;
  const before = navigation?.entries()[(navigation.currentEntry?.index ?? 0) - 1];
  if (navigation && !before?.sameDocument) history.pushState({ ...history.state, isSpare: true }, '');
  return interceptBackButton(onBack, pathname);
}

/**
 * Closes such a cover by its ✕ button. Goes back from the spare entry, which would later cost the user a press without
 * effect. Returns false if there is none.
 */
export function goBackToClose(): boolean {
  if (!history.state?.isSpare) return false;
  // The second press of a double press would leave the screen.
  if (!isGoingBack) history.back();
  isGoingBack = true;
  return true;
}
